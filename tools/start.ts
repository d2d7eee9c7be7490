/*
 * Builds the app before loading the sandbox's start module; a static import would run that first.
 */
import { buildApp } from './build.ts'

buildApp()
await import('../sandbox/start.ts')
