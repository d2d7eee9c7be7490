import { Hono } from 'hono'
import type { CommandName } from '../src/api/commandName.ts'
import { changeNext, type UploadName } from './answering.ts'
import { moveSession } from './world/auctions.ts'
import { addManyOrders } from './world/firstOrders.ts'
import { hurry } from './world/later.ts'
import { askDeposit } from './world/listings.ts'
import { findPerson, type Person } from './world/people.ts'
import { endSessions, openSession } from './world/sessions.ts'
import { lastPuzzle } from './world/slider.ts'

/** How the next answers of a command shall differ. */
export interface Change {
  command: CommandName | UploadName
  /** answer this many milliseconds later, or when `hurry` is asked for */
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
  /** how many answers; 1 when left out */
  times?: number
}

function personWith(phone: string): Person {
  const person = findPerson(phone)
  if (!person) throw new Error(`Nobody has the phone number ${phone}.`)
  return person
}

/**
 * For journeys, each at `/sandbox/<name>`: what happens by itself in life. Few, because what a user or another company
 * does is done in the app.
 */
const switches = {
  /** changes the next answers of a command */
  next: changeNext,
  /** begins a session of this person, without a password */
  'log-in': ({ phone }: { phone: string }) => openSession(personWith(phone)),
  'end-session': ({ phone }: { phone: string }) => endSessions(personWith(phone)),
  /** lets the platform and others do at once what they would take their time for, and slow answers come */
  hurry,
  /** more orders in force than anybody reads */
  orders: ({ count }: { count: number }) => addManyOrders(count),
  /** so many fen are due for the next listing that is saved, or for the next trade against one */
  deposit: askDeposit,
  /** lets an auction session begin or end so many seconds from now */
  auction: moveSession,
  /** where the gap of the latest slider puzzle is, which only eyes can see */
  slider: lastPuzzle,
}

export type Switches = typeof switches

/** The fields that each takes. */
const FIELDS: { [Name in keyof Switches]: (keyof Parameters<Switches[Name]>[0])[] } = {
  next: ['command', 'slow', 'code', 'mess', 'status', 'silent', 'after', 'times'],
  'log-in': ['phone'],
  'end-session': ['phone'],
  hurry: [],
  orders: ['count'],
  deposit: ['amt'],
  auction: ['name', 'begin', 'end'],
  slider: [],
}

/** Refuses what it doesn't know: else a journey would rest on a misspelt word. */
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
