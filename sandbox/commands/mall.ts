import type { MallCommands } from '../../src/api/commands/mall.ts'
import type { Handlers } from '../contract.ts'

export const mall: Handlers<MallCommands> = {}
