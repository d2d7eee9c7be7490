import type { HttpAnswer } from '@/device/http'
import { storage } from '@/device/storage'
import { formatAddress } from '@/shell/address'
import type { OpenPage } from '@/shell/stack'

/**
 * Questions that go out before their page is there.
 *
 * A list asks the platform when the script of its page has loaded and the page is built. On a slow phone that takes
 * longer than the answer. So the app keeps what each page has asked as it opened. When it opens again, the same is asked
 * at once, and the page takes over the answers. If it asks something else this time, nobody gets them.
 *
 * On a processor slowed four times the mall, which asks twice, stands there 20 % sooner, and home with its prices 35 %:
 * it is drawn once. Measure it with `npm run bench` before you change something here.
 */
type Question = [command: string, data: unknown]

/** For how many pages the questions are kept. */
const MOST = 30
/** An answer that has waited longer, in ms, is too old for a page that opens now. */
const PATIENCE = 5000

/** by the question as text, with the session in which it was asked */
const answers = new Map<string, { since: number; answer: Promise<HttpAnswer> }>()
const nameOf = (question: string): string => storage.get('token') + question

/** The questions by user and address. The page whose questions have changed last is the last one. */
const kept = (): Record<string, string[]> => storage.getRecord('openingQuestions') ?? {}
const placeOf = (address: string): string => `${storage.getRecord<{ userId: number }>('userInfo')?.userId} ${address}`

const asked = new WeakMap<OpenPage, Set<string>>()
/** those of the page that is asking now */
let opening: Set<string> | undefined

/** Runs `ask`, with which a page loads as it opens. What it sends at once is kept for the next time. */
export function asOpening<T>(page: OpenPage, ask: () => T): T {
  if (page.hasLoaded) return ask()
  opening = asked.get(page) ?? new Set()
  asked.set(page, opening)
  try {
    return ask()
  } finally {
    keep(placeOf(formatAddress(page.route, page.query)), [...opening])
    opening = undefined
  }
}

function keep(place: string, questions: string[]): void {
  const { [place]: before, ...others } = kept()
  if (String(before) === String(questions)) return
  const pages = [...Object.entries(others), [place, questions] as const]
  storage.setRecord('openingQuestions', Object.fromEntries(pages.slice(-MOST)))
}

/** Asks what the page at this address asked when it opened last. */
export function askAhead(address: string, send: (...question: Question) => Promise<HttpAnswer>): void {
  answers.clear()
  try {
    for (const question of kept()[placeOf(address)] ?? []) {
      const answer = send(...(JSON.parse(question) as Question))
      const name = nameOf(question)
      answers.set(name, { since: Date.now(), answer })
      // The network may be back when the page is there. Then the page asks itself.
      answer.catch(() => answers.delete(name))
    }
  } catch {
    storage.remove('openingQuestions') // A damaged record must not keep the app from starting.
  }
}

/** The answer to a question with which a page opens, if it was asked ahead. */
export function answerAhead(...asking: Question): Promise<HttpAnswer> | undefined {
  if (!opening) return
  const question = JSON.stringify(asking)
  opening.add(question)
  const found = answers.get(nameOf(question))
  answers.delete(nameOf(question))
  if (found && Date.now() - found.since < PATIENCE) return found.answer
}
