import type { Person } from './world/people.ts'

/**
 * The sandbox's answers to the commands of a module. How to add a trade area:
 *
 * 1. `world/<area>.ts` holds the records, also the first ones. A record that two companies share is a `Deal`:
 *    `world/deals.ts` finds it, writes its log and sends a message to the other side.
 * 2. `commands/<area>.ts` answers each command in a few lines. `world/basics.ts` helps with pages, filters, records by
 *    id, sums and dates, `filesOf` with the files of a form.
 *
 *        export const pickUps = {
 *          page_pick_up: (query, user) => pageOf(dealsOf(allPickUps, user), query),
 *        } satisfies Handlers<Commands>
 *
 *    Use `later` for what other companies do after a while. A journey can make it happen at once by `hurry`.
 * 3. `commands/index.ts` exports them.
 */
export type Handlers<Commands> = { [Name in keyof Commands]?: Handler<Name, Commands[Name]> }

/**
 * A plain function from what the app sends to the `data` of the answer. Without `data` in the request it gets an empty
 * record.
 */
type Handler<Name, Command> = Command extends { data?: infer Data; answer: infer Answer }
  ? Name extends (typeof OPEN_COMMANDS)[number]
    ? (data: Data) => Answered<Answer>
    : (data: Data, user: Person) => Answered<Answer>
  : never

type Answered<Data> = Data | Reply<Data> | (null extends Data ? void : never)

/** Commands that need no login. */
export const OPEN_COMMANDS = [
  'user_login',
  'user_register',
  'user_forget_password',
  'send_mobile_verification_code',
  'check_mobile_code',
  'get_image_code',
  'auth_image_code',
  'query_article_detail',
  'query_article_channel_detail',
] as const

/** An answer with a `mess` or `result` of its own. */
export class Reply<Data> {
  readonly data: Data
  readonly mess: string
  readonly result: string

  constructor(data: Data, { mess = '操作成功', result = 'success' }) {
    this.data = data
    this.mess = mess
    this.result = result
  }
}

export class Refusal extends Error {
  readonly code: number

  constructor(mess: string, code: number) {
    super(mess)
    this.code = code
  }
}

/** `throw refuse('短信验证码错误')` refuses a command with this text for the user. */
export const refuse = (mess: string, code = 500): Refusal => new Refusal(mess, code)

/** `found(people.find(…), '用户不存在')` returns what was found, or refuses with this text. */
export function found<Wanted>(wanted: Wanted | undefined, mess: string): Wanted {
  if (wanted === undefined) throw refuse(mess)
  return wanted
}

/** Fails when the app has left out one of the fields, or left it empty. */
export function need<Data extends object, Field extends keyof Data>(
  data: Data,
  ...fields: Field[]
): asserts data is Data & { [Name in Field]-?: NonNullable<Data[Name]> } {
  const missing = fields.filter(field => data[field] == null || data[field] === '')
  if (missing.length) throw new Error(`缺少参数 ${missing.join('、')}`)
}
