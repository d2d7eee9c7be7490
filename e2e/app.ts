import { cpSync, rmSync } from 'node:fs'
import type { TestProject } from 'vitest/node'
import { buildApp } from '../tools/build.ts'

declare module 'vitest' {
  export interface ProvidedContext {
    dist: string
  }
}

/** Builds the app, and copies it for the journeys, because another build at the same time would delete its files. */
export default function setup(project: TestProject): () => void {
  buildApp()
  const dist = `.cache/app-${process.pid}`
  cpSync('dist', dist, { recursive: true })
  project.provide('dist', dist)
  return () => rmSync(dist, { recursive: true, force: true })
}
