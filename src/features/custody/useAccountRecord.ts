import { onScopeDispose, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { inBackground } from '@/api/commandModule'
import { ignoreRefusal, LostAnswer, reasonText } from '@/api/httpRequest'
import type { CustodyAccount } from '@/api/records/custodyAccount'
import { isOffline } from '@/device/network'
import { filled } from '@/util/filled'

type Question = () => Promise<Answer<CustodyAccount | null>>

/**
 * Lays each answer over those before it. What it leaves empty takes nothing away. If all have come, and none with a
 * balance, there is no money.
 */
const joined = (answers: readonly (CustodyAccount | undefined)[]): CustodyAccount => ({
  ...(answers.every(Boolean) && { usableamount: 0 }),
  ...Object.assign({}, ...answers.map(answer => filled(answer ?? {}))),
})

/**
 * The user's account, put together from the answers of several commands, of which a later one counts for more. `reload`
 * sends them all at once. If one fails, its last answer stays.
 */
export function useAccountRecord(questions: readonly Question[]) {
  const data = shallowRef<CustodyAccount>({})
  /** the last answer of each command */
  const parts: (CustodyAccount | undefined)[] = questions.map(() => undefined)
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  /** why it has failed, in the platform's words */
  const reason = ref('')
  /** Whether all commands have been answered or refused. What is still missing then doesn't exist. */
  const isAnswered = ref(false)
  let latest = 0
  let newest: Promise<void> | undefined

  async function ask(question: Question, mine: number): Promise<'answered' | 'refused' | 'lost'> {
    const wasOffline = isOffline()
    try {
      const part = await question()
      if (mine === latest) {
        parts[questions.indexOf(question)] = part.data ?? undefined
        data.value = joined(parts)
      }
      return 'answered'
    } catch (failure) {
      if (mine === latest) reason.value = reasonText(failure)
      ignoreRefusal(failure)
      return wasOffline || failure instanceof LostAnswer ? 'lost' : 'refused'
    }
  }

  /** If another load overtakes this one, it ends with that: only then `state` says how it ended. */
  const reload = (): Promise<void> => (newest = load())

  async function load(): Promise<void> {
    const mine = ++latest
    state.value = 'loading'
    const outcomes = await Promise.all(questions.map(question => ask(question, mine)))
    if (mine !== latest) return newest
    isAnswered.value = !outcomes.includes('lost')
    state.value = outcomes.every(outcome => outcome === 'answered') ? 'loaded' : 'failed'
  }

  /** The account as it is now, to compare it. */
  async function again(): Promise<CustodyAccount> {
    const now = await Promise.all(questions.map(question => inBackground(question).catch(ignoreRefusal)))
    return joined(now.map((answer, at) => answer?.data ?? parts[at]))
  }

  onScopeDispose(() => {
    latest++
    newest = undefined
  })

  return { data, state, reason, isAnswered, reload, again }
}
