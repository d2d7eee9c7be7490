import type { Answer } from './answer'
import { httpRequest } from './httpRequest'

/**
 * One command: what it takes and what stands in `data` of its answer. Without `data` it is sent without any;
 * an optional one may be left out.
 */
export interface Command {
  data?: unknown
  answer: unknown
}

/** Commands whose types come with the screens that send them. */
export type Untyped<Names extends string> = { [Name in Names]: Command }

type CommandFunction<C> = C extends { data: infer D; answer: infer A }
  ? (data: D) => Promise<Answer<A>>
  : C extends { data?: infer D; answer: infer A }
    ? (data?: D) => Promise<Answer<A>>
    : never

export type CommandFunctions<Commands> = { readonly [Name in keyof Commands]: CommandFunction<Commands[Name]> }

const QUIET = Symbol('in the background')

/**
 * The functions of a command module. Each is named as its command, hands its parameter on as it is and returns
 * the request's promise; `named` tells the commands of those that are called otherwise.
 */
export function commandModule<Commands>(named: { [Name in keyof Commands]?: string } = {}): CommandFunctions<Commands> {
  const module = (...inBackground: [true?]): CommandFunctions<Commands> =>
    new Proxy({} as CommandFunctions<Commands>, {
      get: (_, name) =>
        name === QUIET
          ? module(true)
          : (data?: unknown) =>
              httpRequest(
                (named as Record<string, string>)[name as string] ?? String(name),
                data,
                'POST',
                ...inBackground,
              ),
    })
  return module()
}

/**
 * For what the app asks by itself, such as counts, pollers and lists that come with the start. A missing right or a
 * lost network then takes no page away, and is not complained of again and again: `quietly(portalApi).count_un_read()`.
 */
export const quietly = <Module extends object>(module: Module): Module => (module as { [QUIET]: Module })[QUIET]
