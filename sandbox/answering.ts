import { setTimeout as wait } from 'node:timers/promises'
import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context } from 'hono'
import * as areas from './commands/index.ts'
import { OPEN_COMMANDS, refuse, Refusal, Reply } from './contract.ts'
import { now } from './world/basics.ts'
import type { Person } from './world/people.ts'
import { userOf } from './world/sessions.ts'

export type SandboxContext = Context<{ Bindings: HttpBindings }>

/** How the next answers of a command shall differ, for a test. */
export interface Change {
  /** a command, or the last word of an upload's address */
  command: string
  /** answer this many milliseconds later */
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

const changes: Change[] = []

export function changeNext(change: Change): void {
  changes.push(...Array<Change>(change.times ?? 1).fill(change))
}

function takeChange(command: string): Change | undefined {
  const index = changes.findIndex(change => change.command === command)
  return index < 0 ? undefined : changes.splice(index, 1)[0]
}

/** Commands whose function in the app is called otherwise. */
const COMMANDS: Record<string, string> = { getBankList: 'get_all_lf_bank_code_list', getIpArea: 'get_ip_area' }

const handlers = new Map(Object.values(areas).flatMap(area => Object.entries(area))
  .map(([name, handler]) => [COMMANDS[name] ?? name, handler as (data: unknown, user?: Person) => unknown]))

const open = new Set<string>(OPEN_COMMANDS)

export function userWith(token: string | undefined): Person {
  const user = userOf(token)
  if (!user) throw refuse('登录过期，请重新登录', 401)
  return user
}

export function carryOut(command: string, data: unknown, token: string | undefined): unknown {
  const handler = handlers.get(command)
  if (!handler) throw new Error('沙盒还不认识这个命令')
  return handler(data ?? {}, open.has(command) ? undefined : userWith(token))
}

function settle(name: string, run: () => unknown): object {
  try {
    const answer = run()
    return { code: 200, ...answer instanceof Reply ? answer : new Reply(answer ?? null, {}) }
  }
  catch (failure) {
    if (failure instanceof Refusal) return { code: failure.code, mess: failure.message, data: null }
    // Not what the platform would say, but a fault of the app or of the sandbox: name the command and the place.
    const { message, stack = '' } = failure as Error
    console.error(`${name}: ${stack.split('\n', 2).join('')}`)
    return { code: 500, mess: `${name}：${message}`, data: null }
  }
}

/** Answers in the platform's envelope, or as a test wants it. */
export async function respond(context: SandboxContext, name: string, run: () => unknown): Promise<Response> {
  const { slow = 0, code, mess = '', status, silent, after } = takeChange(name) ?? {}
  const fails = code || status || silent
  let answer = fails && !after ? {} : settle(name, run)
  await wait(slow)
  if (silent) return cut(context)
  if (status) return new Response(mess, { status })
  if (code) answer = { code, mess, data: null }

  // Addresses in the world name the host "sandbox"; the app gets the one that it has called.
  const text = JSON.stringify({ ...answer, timeStamp: now() }).replaceAll('//sandbox/', `//${new URL(context.req.url).host}/`)
  return new Response(text, { headers: { 'content-type': 'application/json' } })
}

/** A browser sends a request again by itself when a used connection closes without a word; half an answer it takes as one. */
function cut({ env: { outgoing } }: SandboxContext): Response {
  outgoing.writeHead(200, { 'content-length': 1000 }).flushHeaders()
  outgoing.socket?.destroySoon()
  return RESPONSE_ALREADY_SENT
}
