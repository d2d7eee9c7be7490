import { rmSync } from 'node:fs'
import type { TestProject } from 'vitest/node'
import { buildInto } from '../tools/build.ts'

declare module 'vitest' {
  export interface ProvidedContext { dist: string }
}

/** Builds the app for the journeys, in a place of its own: a build beside them would take its files away. */
export default function setup(project: TestProject): () => void {
  const dist = `.cache/app-${process.pid}`
  buildInto(dist)
  project.provide('dist', dist)
  return () => rmSync(dist, { recursive: true, force: true })
}
