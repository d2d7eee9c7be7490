import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context } from 'hono'
import type { CommandName } from '../src/api/commandName.ts'
import * as areas from './commands/index.ts'
import { OPEN_COMMANDS, Refusal, refuse, Reply } from './contract.ts'
import { asKept, asMeant, hasHabit } from './habits.ts'
import { changedForms, noteGiven } from './keeping.ts'
import type { Change } from './switches.ts'
import { now } from './world/basics.ts'
import { hurry, slowly } from './world/later.ts'
import type { Person } from './world/people.ts'
import { userOf } from './world/sessions.ts'

export type SandboxContext = Context<{ Bindings: HttpBindings }>

/** Uploads by the last part of their address. */
const UPLOADS = ['attachment', 'idCardOcr', 'businessLicenseOcr'] as const
export type UploadName = (typeof UPLOADS)[number]

/** Functions of the app whose command has another name. */
const COMMANDS: { [Name in CommandName]?: string } = {
  getBankList: 'get_all_lf_bank_code_list',
  getIpArea: 'get_ip_area',
}

const commandOf = (name: string): string => COMMANDS[name as CommandName] ?? name

type AnyHandler = (data: unknown, user?: Person) => unknown

/** All commands with the functions that answer them. Throws when two areas answer the same command. */
export function handlersOf(areas: Record<string, object>): Map<string, AnyHandler> {
  const all = Object.values(areas).flatMap(area => Object.entries(area as Record<string, AnyHandler>))
  const names = all.map(([name]) => commandOf(name))
  const twice = names.filter((name, index) => names.indexOf(name) < index)
  if (twice.length) throw new Error(`Answered in two places: ${twice.join(', ')}`)
  return new Map(all.map(([, handler], index) => [names[index], handler]))
}

const handlers = handlersOf(areas)

const changes: { name: string; change: Change }[] = []

export function changeNext(change: Change): void {
  const name = commandOf(change.command)
  if (!handlers.has(name) && !UPLOADS.some(upload => upload === name))
    throw new Error(`The sandbox doesn't know the command ${name}.`)
  const { times = 1 } = change
  if (times) changes.push(...Array(times).fill({ name, change }))
  else while (changes.some(each => each.name === name)) takeChange(name)
}

/** What was to be answered late comes at once, also if it isn't asked for yet: it may be on its way. */
export function answerAtOnce(): void {
  for (const each of changes) each.change = { ...each.change, slow: 0 }
  hurry()
}

function takeChange(name: string): Partial<Change> {
  const index = changes.findIndex(each => each.name === name)
  return index < 0 ? {} : changes.splice(index, 1)[0].change
}

const faults: string[] = []

/** Faults so far. A journey fails for them even if the screen looks right. */
export const faultsSoFar = (): string[] => [
  ...faults,
  ...changes.map(({ name }) => `${name} was changed by "next", but not sent again`),
]

/** Everything that was refused. It may be intended, but can explain why a journey failed. */
export const refusals: string[] = []

const open = new Set<string>(OPEN_COMMANDS)

export function userWith(token: string | undefined): Person {
  const user = userOf(token)
  if (!user) throw refuse('登录过期，请重新登录', 401)
  return user
}

export function carryOut(command: string, data: unknown, token: string | undefined): unknown {
  const handler = handlers.get(command)
  if (!handler) throw new Error('沙盒还不认识这个命令')
  if (hasHabit('keeps')) faults.push(...changedForms(data).map(field => `${command} has sent ${field}`))
  return handler(JSON.parse(JSON.stringify(data ?? {}), asMeant), open.has(command) ? undefined : userWith(token))
}

/** Commands that ask for a record. */
const QUESTION = /^(query|get)_|detail/

function settle(name: string, run: () => unknown): object {
  try {
    const answer = run() ?? null
    if (answer === null && QUESTION.test(name) && hasHabit('refuses')) throw refuse('未查询到记录')
    return { code: 200, ...(answer instanceof Reply ? answer : new Reply(answer, {})) }
  } catch (failure) {
    if (failure instanceof Refusal) return { code: failure.code, mess: failure.message, data: null }
    // Not a refusal but a fault of the app or the sandbox: tell the command and the line.
    const { message, stack = '' } = failure as Error
    const fault = `${name}: ${stack.split('\n', 2).join('')}`
    faults.push(fault)
    console.error(fault)
    return { code: 500, mess: `${name}：${message}`, data: null }
  }
}

/** Answers as the platform does, or as `changeNext` has been told. */
export async function respond(context: SandboxContext, name: string, run: () => unknown): Promise<Response> {
  const { slow = 0, code, mess = '', status, silent, after } = takeChange(name)
  const fails = code || status || silent
  let answer: { code?: number; mess?: string; data?: unknown } = fails && !after ? {} : settle(name, run)
  const outcome = silent ? 'without an answer' : (status ?? code ?? answer.code)
  if (outcome !== 200) refusals.push(`The platform refused ${name}: ${outcome} ${mess || answer.mess || ''}`)
  const timeStamp = now() // from before the delay
  if (slow) await slowly(slow)
  if (silent) return cut(context)
  if (status) return new Response(mess, { status })
  if (code) answer = { code, mess, data: null }

  // The records' addresses have the host "sandbox". The app needs the one that it has called.
  const text = JSON.stringify({ ...answer, timeStamp }, asKept).replaceAll(
    '//sandbox/',
    `//${new URL(context.req.url).host}/`,
  )
  if (hasHabit('keeps')) noteGiven(JSON.parse(text))
  return new Response(text, { headers: { 'content-type': 'application/json' } })
}

/** Breaks off in the middle of an answer. Without the beginning of one, a browser repeats the request by itself. */
function cut({ env: { outgoing } }: SandboxContext): Response {
  outgoing.writeHead(200, { 'content-length': 1000 }).flushHeaders()
  outgoing.socket?.destroySoon()
  return RESPONSE_ALREADY_SENT
}
