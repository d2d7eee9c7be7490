import { cpSync, rmSync } from 'node:fs'
import type { TestProject } from 'vitest/node'
import { buildApp } from '../tools/build.ts'

declare module 'vitest' {
  export interface ProvidedContext {
    dist: string
  }
}

/** Gives the journeys an app of their own: a build beside them would take its files away. */
export default function setup(project: TestProject): () => void {
  buildApp()
  const dist = `.cache/app-${process.pid}`
  cpSync('dist', dist, { recursive: true })
  project.provide('dist', dist)
  return () => rmSync(dist, { recursive: true, force: true })
}
