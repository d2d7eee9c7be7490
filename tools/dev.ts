import { spawn } from 'node:child_process'

const sandboxPort = Number(process.env.PORT ?? 8787) + 1

/**
 * The app with hot reload, and a sandbox that restarts when its code changes. `vite.config.ts` sends the app's requests
 * there.
 */
const parts = [
  spawn(process.execPath, ['--watch', 'sandbox/start.ts', '--without-app'], {
    stdio: 'inherit',
    env: { ...process.env, PORT: `${sandboxPort}` },
  }),
  spawn(process.execPath, ['node_modules/vite/bin/vite.js'], { stdio: 'inherit' }),
]

function stop(): void {
  for (const part of parts) part.kill()
}
for (const part of parts) part.on('exit', stop)
process.on('SIGTERM', stop)
process.on('SIGINT', stop)
