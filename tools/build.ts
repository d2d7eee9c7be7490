import { execFileSync } from 'node:child_process'
import { existsSync, globSync, renameSync, rmSync, statSync, utimesSync } from 'node:fs'
import { resolve } from 'node:path'

const SOURCES = ['src/**', 'public/**', 'index.html', '.env*', 'vite.config.ts', 'package-lock.json']

/** Builds the app that the sandbox serves into `dist`, unless it stands there and nothing has changed since. */
export function buildApp(): void {
  const newest = Math.max(...globSync(SOURCES).map(file => statSync(file).mtimeMs))
  if (existsSync('dist/index.html') && statSync('dist/index.html').mtimeMs > newest) return

  const started = new Date()
  const folder = `.cache/build-${process.pid}`
  buildInto(folder)
  // What is changed during the build is in the next one.
  utimesSync(`${folder}/index.html`, started, started)
  rmSync('dist', { recursive: true, force: true })
  renameSync(folder, 'dist')
}

/** Builds the app as the sandbox serves it. */
export function buildInto(folder: string): void {
  // Settings in the environment are for releases: here those of .env.sandbox hold.
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITE')))
  runVite('sandbox', folder, env)
}

/** A process of its own: the caller may be a test run, whose NODE_ENV would make a development build. */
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
