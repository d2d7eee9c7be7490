import { Hono } from 'hono'
import type { CommandName } from '../src/api/commandName.ts'
import { answerAtOnce, changeNext, type UploadName } from './answering.ts'
import { keepHabits } from './habits.ts'
import { moveSession } from './world/auctions.ts'
import { addManyOrders } from './world/firstOrders.ts'
import { askDeposit } from './world/listings.ts'
import { findPerson, type Person } from './world/people.ts'
import { endSessions, openSession } from './world/sessions.ts'
import { lastPuzzle } from './world/slider.ts'

/** How `next` changes the coming answers of a command. */
export interface Change {
  command: CommandName | UploadName
  /** answer so many milliseconds later, or as soon as `hurry` is called */
  slow?: number
  /** refuse with this code and message */
  code?: number
  mess?: string
  /** answer with this HTTP status */
  status?: number
  /** cut the connection */
  silent?: boolean
  /** carry the command out before it fails */
  after?: boolean
  /** how many answers; 1 when left out, and with 0 it answers as usual again */
  times?: number
}

function personWith(phone: string): Person {
  const person = findPerson(phone)
  if (!person) throw new Error(`Nobody has the phone number ${phone}.`)
  return person
}

/**
 * What journeys and developers can make happen, each at `/sandbox/<name>`: failures, waiting, the time. What users and
 * other companies do needs no switch: log in as them and do it in the app.
 */
const switches = {
  /** changes the next answers of a command */
  next: changeNext,
  /** logs this person in without a password */
  'log-in': ({ phone }: { phone: string }) => openSession(personWith(phone)),
  'end-session': ({ phone }: { phone: string }) => endSessions(personWith(phone)),
  /** ends all waiting: slow answers come, and the platform and other companies act at once */
  hurry: answerAtOnce,
  /** answers with these habits from now on: `HABITS` lists them */
  habits: keepHabits,
  /** adds so many orders in force, for a long list */
  orders: ({ count }: { count: number }) => addManyOrders(count),
  /** asks for a deposit of `amt` fen when the next listing is saved or traded against */
  deposit: askDeposit,
  /** lets an auction session begin or end so many seconds from now */
  auction: moveSession,
  /** the solution of the latest slider puzzle */
  slider: lastPuzzle,
}

export type Switches = typeof switches

/** The fields that each switch takes. */
const FIELDS: { [Name in keyof Switches]: (keyof Parameters<Switches[Name]>[0])[] } = {
  next: ['command', 'slow', 'code', 'mess', 'status', 'silent', 'after', 'times'],
  'log-in': ['phone'],
  'end-session': ['phone'],
  hurry: [],
  habits: ['as'],
  orders: ['count'],
  deposit: ['amt'],
  auction: ['name', 'begin', 'end'],
  slider: [],
}

/** Refuses unknown names and fields, so that no journey misspells one without noticing. */
function turn(name: string, record: object): unknown {
  const fields: string[] | undefined = FIELDS[name as keyof Switches]
  if (!fields) throw new Error(`There is no switch ${name}, only ${Object.keys(FIELDS).join(', ')}.`)
  const unknown = Object.keys(record).filter(field => !fields.includes(field))
  if (unknown.length)
    throw new Error(`${name} takes no ${unknown.join(', ')}, only ${fields.join(', ') || 'an empty record'}.`)
  return (switches[name as keyof Switches] as (record: object) => unknown)(record)
}

export const switchboard = new Hono().all('/:name', async ({ req, json, text }) => {
  try {
    return json(turn(req.param('name'), req.method === 'POST' ? await req.json() : {}) ?? null)
  } catch (failure) {
    return text((failure as Error).message, 400)
  }
})
