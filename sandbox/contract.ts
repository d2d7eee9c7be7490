import type { Person } from './world/people.ts'

/** Commands that need no login. */
export const OPEN_COMMANDS = [
  'user_login', 'user_register', 'user_forget_password', 'send_mobile_verification_code', 'check_mobile_code',
  'get_image_code', 'auth_image_code', 'query_article_detail', 'query_article_channel_detail',
] as const

/** An answer that says more than its data. */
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

type Answered<Data> = Data | Reply<Data> | (null extends Data ? void : never)

type Handler<Name, Command> = Command extends { data?: infer Data; answer: infer Answer }
  ? Name extends typeof OPEN_COMMANDS[number] ? (data: Data) => Answered<Answer>
    : (data: Data, user: Person) => Answered<Answer>
  : never

/**
 * The sandbox's side of a command module: for each command a plain function from what the app sends to the `data`
 * of the answer. Without `data` in the request it gets an empty record.
 *
 *     export const orders: Handlers<OrderCommands> = {
 *       page_order: ({ pageNo }, user) => …
 *     }
 */
export type Handlers<Commands> = { [Name in keyof Commands]?: Handler<Name, Commands[Name]> }

export class Refusal extends Error {
  readonly code: number

  constructor(mess: string, code: number) {
    super(mess)
    this.code = code
  }
}

/** `throw refuse('短信验证码错误')`: what the platform would tell the user. */
export const refuse = (mess: string, code = 500): Refusal => new Refusal(mess, code)

/** Fails when the app has left out one of the fields, or left it empty. */
export function need<Data extends object, Field extends keyof Data>(
  data: Data, ...fields: Field[]
): asserts data is Data & { [Name in Field]-?: NonNullable<Data[Name]> } {
  const missing = fields.filter(field => data[field] == null || data[field] === '')
  if (missing.length) throw new Error(`缺少参数 ${missing.join('、')}`)
}
