import type { HomeCommands } from '../../src/api/commands/home.ts'
import type { Handlers } from '../contract.ts'

export const home: Handlers<HomeCommands> = {}
