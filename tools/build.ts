import { execFileSync } from 'node:child_process'
import { existsSync, globSync, renameSync, rmSync, statSync, utimesSync } from 'node:fs'
import { resolve } from 'node:path'

const SOURCES = [
  'src/**',
  'public/**',
  'index.html',
  '.env*',
  'vite.config.ts',
  'tools/answerForms.ts',
  'package-lock.json',
]

/** Builds the app for the sandbox into `dist`, unless nothing has changed since the last time. */
export function buildApp(): void {
  const newest = Math.max(...globSync(SOURCES).map(file => statSync(file).mtimeMs))
  if (existsSync('dist/index.html') && statSync('dist/index.html').mtimeMs > newest) return

  const started = new Date()
  const folder = `.cache/build-${process.pid}`
  buildInto(folder)
  // Dated back to the beginning, so that a file that was changed during the build causes another one.
  utimesSync(`${folder}/index.html`, started, started)
  rmSync('dist', { recursive: true, force: true })
  renameSync(folder, 'dist')
}

/** Builds the app for the sandbox. */
export function buildInto(folder: string): void {
  // Settings in the environment are for releases. The sandbox uses those in .env.sandbox.
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITE')))
  runVite('sandbox', folder, env)
}

/** Runs in a process of its own, because the NODE_ENV of a test run would make a development build. */
export function runVite(mode: string, outDir: string, env: NodeJS.ProcessEnv, root = '.'): void {
  execFileSync(
    process.execPath,
    [
      'node_modules/vite/bin/vite.js',
      'build',
      root,
      '--config',
      'vite.config.ts',
      '--mode',
      mode,
      '--outDir',
      resolve(outDir),
      '--emptyOutDir',
      '--logLevel',
      'warn',
      '--bypass-lock', // each builds into a folder of its own
    ],
    { stdio: 'inherit', env: { ...env, NODE_ENV: 'production' } },
  )
}

if (import.meta.main) buildApp()
