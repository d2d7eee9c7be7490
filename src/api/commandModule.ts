import type { Answer } from './answer'
import { httpRequest } from './httpRequest'
import { type Answers, asItCame, inForm } from './inForm'

/** One command: `data` is what it sends (none if it is missing), `answer` what comes back in `data` of the answer. */
export interface Command {
  data?: unknown
  answer: unknown
}

/** Commands that no page sends yet. To use one, give it its types in the interface. */
export type Untyped<Names extends string> = { [Name in Names]: Command }

type CommandFunction<C> = C extends { data: infer D; answer: infer A }
  ? (data: D) => Promise<Answer<A>>
  : C extends { data?: infer D; answer: infer A }
    ? (data?: D) => Promise<Answer<A>>
    : never

export type CommandFunctions<Commands> = { readonly [Name in keyof Commands]: CommandFunction<Commands[Name]> }

const QUIET = Symbol('in the background')
let isInBackground = false

/**
 * Makes the functions of a command module: `tradeApi.page_order(data)` sends the command "page_order" with `data`.
 * `named` lists those functions whose command has another name.
 */
export function commandModule<Commands>(named: { [Name in keyof Commands]?: string } = {}): CommandFunctions<Commands> {
  const module = (...quiet: [true?]): CommandFunctions<Commands> =>
    new Proxy({} as CommandFunctions<Commands>, {
      get: (_, name) =>
        name === QUIET
          ? module(true)
          : (data?: unknown) =>
              inForm(
                name as keyof Answers,
                httpRequest(
                  (named as Record<string, string>)[name as string] ?? String(name),
                  asItCame(data),
                  'POST',
                  ...(isInBackground ? [true] : quiet),
                ),
              ),
    })
  return module()
}

/**
 * For requests that the user hasn't asked for, such as counts and pollers: `quietly(portalApi).count_un_read()`. They
 * say nothing of a missing right, and show the same failure only once.
 */
export const quietly = <Module extends object>(module: Module): Module => (module as { [QUIET]: Module })[QUIET]

/** The same for all commands that `ask` sends at once. */
export function inBackground<T>(ask: () => T): T {
  isInBackground = true
  try {
    return ask()
  } finally {
    isInBackground = false
  }
}
