import type { Commands } from './commandName'
import type { AuctionHallMessage } from './records/auction'
import type { TodoMessage } from './records/message'
import { isWhole } from '@/util/sameFacts'
import type { RecognisedText, SysAttachment } from './upload'

/**
 * The border to the platform. It is older than the app and has habits of its own: a status comes as 1 or as "1", a time
 * as milliseconds or as "2027-01-31 08:00:00", an empty field as null, as "" or not at all. Here every answer gets the
 * form that its types in `commands/` and `records/` declare. So pages compare plainly, and need no `Number(…)`. What
 * comes back with a command goes as it came, but for what a page has changed: the platform may refuse another form.
 *
 * The build makes the forms from these types (`tools/answerForms.ts`), so whoever declares a field has nothing more to do.
 */

/** All that comes from the platform, by name: the answers to commands and uploads, and what it sends by itself. */
export type Answers = Commands & { [Type in keyof RecognisedText]: { answer: RecognisedText[Type] } } & {
  attachment: { answer: SysAttachment[] }
  /** by the socket of an auction */
  hallMessage: { answer: AuctionHallMessage }
  /** in a notification */
  todoMessage: { answer: TodoMessage }
}

/** A list has the form of its entries in it. A number is the place of a record in `Forms`. */
export type Form = 'number' | 'text' | 'flag' | 'any' | number | [Form]
/**
 * The forms of the fields by their names. Behind a name, "?" says that the field may be missing, and "!" that it is
 * always there: what the platform leaves out is an empty text or list then. "*" stands for all names.
 */
export type RecordForm = Record<string, Form>
export interface Forms {
  answers: Partial<Record<string, Form>>
  /** each a `RecordForm` as JSON, because most of them are never needed */
  records: string[]
}

let forms: Forms
let loading: Promise<void> | undefined
/** The first answer waits for this. The login page opens without it. */
export const loadForms = (): Promise<void> =>
  (loading ??= import('virtual:answer-forms').then(loaded => {
    forms = loaded.default
  }))

const parsed: RecordForm[] = []
const recordAt = (at: number): RecordForm => (parsed[at] ??= JSON.parse(forms.records[at]) as RecordForm)

/** Brings the data of an answer into its form. Fields without a type stay as they are. */
export async function inForm<Answer extends { data?: unknown }>(
  name: keyof Answers,
  answering: Answer | Promise<Answer>,
): Promise<Answer> {
  const [answer] = await Promise.all([answering, loadForms()])
  return { ...answer, data: shape(answer.data, forms.answers[name] ?? 'any') }
}

/**
 * Under this name a record keeps how it came, and what the app got for it. A copy by `{ ...record }` or `Object.assign`
 * keeps it, too. JSON leaves it out.
 */
const ORIGIN = Symbol('as it came')
type Fields = Record<string, unknown>
interface Shaped extends Fields {
  [ORIGIN]?: { came: Fields; given: Fields }
}

/**
 * Whether a field on the screen has only turned a value into its text: 54.8, which came as "54.80", into "54.8", or a missing
 * value into "". A number that came may go as its text: so does what is typed. And if no type mentions a field that came as
 * null, "" is what its command wants.
 */
const showsSame = (part: unknown, given: unknown, came: unknown) =>
  ![typeof part, typeof given].includes('object') && typeof came !== 'number' && String(part) === String(given ?? '')

/**
 * For data that goes back to the platform: each field that still says what it was given goes as it came. What a page
 * has written goes as it is, and what it has left out stays out.
 */
export function asItCame<Value>(value: Value): Value
export function asItCame(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(part => asItCame(part))
  if (!value || typeof value !== 'object') return value
  if (isWhole(value)) return asItCame(value.toJSON())
  const { came, given = {} } = (value as Shaped)[ORIGIN] ?? {}
  return Object.fromEntries(
    Object.entries(value).map(([name, part]) => [
      name,
      came && name in given && (part === given[name] || showsSame(part, given[name], came[name]))
        ? came[name]
        : asItCame(part),
    ]),
  )
}

/** One field as it came: to show an amount with its places, or for a command that has another name for it. */
export const fieldAsItCame = <Whole extends object, Name extends keyof Whole>(record: Whole, name: Name): Whole[Name] =>
  asItCame(record)[name]

/** For a form that takes single fields of a record: with this they still go back as they came. */
export function partOf<Part extends object>(record: object | undefined, part: Part): Part {
  const origin = (record as Shaped | undefined)?.[ORIGIN]
  return origin ? { ...part, [ORIGIN]: origin } : part
}

const isNothing = (value: unknown) => value === null || value === undefined || value === ''

function shape(value: unknown, form: Form): unknown {
  if (isNothing(value)) return value === '' && typeof form !== 'string' ? null : value
  if (form === 'any') return value
  if (form === 'text') return shapeText(value)
  if (form === 'number') return typeof value === 'string' ? numberIn(value.trim()) : value
  if (form === 'flag') return !/^(0|false)$/.test(String(value))
  // Some commands send a single entry without its list, or a list of one in place of its entry, or null among the rows.
  if (typeof form === 'object')
    return [value]
      .flat()
      .filter(entry => entry !== null)
      .map(entry => shape(entry, form[0]))
  if (Array.isArray(value)) return shape(value[0] ?? null, form)
  return typeof value === 'object' ? shapeFields(value as Fields, recordAt(form)) : value
}

function shapeText(value: unknown): unknown {
  if (Array.isArray(value)) return value.join('/') // Some places are lists of names.
  if (typeof value === 'object') return JSON.stringify(value) // A shop's tax rates are JSON as a text, or JSON itself.
  return typeof value === 'number' ? String(value) : value
}

function shapeFields(came: Fields, form: RecordForm): Shaped {
  const given = { ...came }
  for (const [declared, fieldForm] of Object.entries(form)) {
    const name = declared.replace(/[?!]$/, '')
    const isMissing = isNothing(came[name])
    if (name === '*') for (const each of Object.keys(came)) given[each] = shape(came[each] ?? '', fieldForm)
    else if (isMissing && declared.endsWith('!')) given[name] = fieldForm === 'text' ? '' : []
    // Its name stays, so that it also empties the field of a record over which this one is laid.
    else if (name in came) given[name] = isMissing && declared.endsWith('?') ? undefined : shape(came[name], fieldForm)
  }
  return { ...given, [ORIGIN]: { came, given } }
}

const NUMBER = /^-?(0|[1-9]\d*)(\.\d+)?(E[+-]?\d+)?$/
const TIME = /^(\d{4})-(\d\d)-(\d\d)(?:[ T](\d\d):(\d\d)(?::(\d\d)(?:\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/

/**
 * Leaves a text that isn't a number, such as "长期" or "007", and one whose last digits would be lost, as those of a long
 * id. Types call these numbers, too: so don't use `Number(id)`.
 */
export function numberIn(text: string): number {
  if (NUMBER.test(text) && Math.abs(Number(text)) <= Number.MAX_SAFE_INTEGER) return Number(text)
  const [, year, month, day, hour = 0, minute = 0, second = 0, zone] = TIME.exec(text) ?? []
  if (zone) return Date.parse(text.replace(' ', 'T').replace(/(\d\d)(\d\d)$/, '$1:$2'))
  return year ? new Date(+year, +month - 1, +day, +hour, +minute, +second).getTime() : (text as never)
}
