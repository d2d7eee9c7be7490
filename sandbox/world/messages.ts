import type { TodoMessage } from '../../src/api/records/message.ts'
import { newId, now } from './basics.ts'
import type { Company } from './companies.ts'
import { people, type Person } from './people.ts'

/** To-do messages: the only way into many a page. */
export interface Message extends TodoMessage { to: Person }

export const messages: Message[] = []

type Note = Pick<TodoMessage, 'msgType' | 'simpleContent' | 'appJumpUrl'>

export function sendMessage(to: Person, note: Note): void {
  messages.unshift({ id: newId(), to, readerStatus: 0, updateTime: now(), ...note })
}

/** Tells everybody who works for the company. */
export function tellCompany(company: Company, note: Note): void {
  for (const person of people) if (person.company === company) sendMessage(person, note)
}
