import type { AddressBookCommands } from '../../src/api/commands/addressBook.ts'
import type { Handlers } from '../contract.ts'

export const addressBook: Handlers<AddressBookCommands> = {}
