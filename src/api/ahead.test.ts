/*
 * Tests that what a page asks as it opens is remembered, and sent ahead the next time. Most tests
 * follow one cycle: a first `open` records the question, askAhead sends it through a fake `send`,
 * and a second `open` may pick up the answer. The record lies in storage and the answers in the
 * tested module, so both are cleared after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { NoAnswer } from '@/device/http'
import { storage } from '@/device/storage'
import type { OpenPage } from '@/shell/stack'
import { answerAhead, askAhead, asOpening } from './ahead'

const ORDERS = '/pages/sellerCenter/orderManage/index'
/**
 * A page's route has no leading slash, unlike the address given to askAhead.
 */
const pageAt = (route = ORDERS) => ({ route: route.slice(1), query: {} }) as unknown as OpenPage
const today = { from: '2027-01-01' }

function logIn(userId: number): void {
  storage.set('token', `token of ${userId}`)
  storage.setRecord('userInfo', { userId })
}

const sent: string[] = []
/**
 * Numbers the answers by the questions sent so far, so "answer 1" belongs to the first.
 */
const send = async (command: string) => {
  sent.push(command)
  return { status: 200, body: `answer ${sent.length}` }
}

/** What a page gets for its question, as it opens. */
const open = async (data: object = today, page = pageAt()) =>
  (await asOpening(page, () => answerAhead('page_order', data)))?.body

afterEach(() => {
  storage.remove('openingQuestions')
  askAhead('/', send) // drops the answers that are left
  sent.length = 0
  vi.useRealTimers()
})

test.each<[string, answer: string | undefined, between?: () => unknown, data?: object]>([
  ['asks the same', 'answer 1'],
  ['asks something else', undefined, undefined, { from: '2027-01-02' }],
  ['takes too long to open', undefined, () => vi.useFakeTimers({ now: Date.now() + 6000 })],
  ['opens in another session', undefined, () => storage.set('token', 'new')],
  ['opens after another one', undefined, () => askAhead('/pages/Home/index', send)],
])('a page that %s gets %s', async (_, answer, between, data) => {
  logIn(1)
  // Nothing was asked ahead yet, so this only leaves the record.
  expect(await open()).toBeUndefined()
  askAhead(ORDERS, send)
  between?.()
  expect(sent).toEqual(['page_order'])
  expect(await open(data)).toBe(answer)
  expect(await open(data)).toBeUndefined() // each answer is for one question
})

test('only what a page sends as it opens is asked ahead, once, and only for the same user', async () => {
  logIn(1)
  const page = pageAt()
  await open(today, page)
  await open(today, page) // the first try has failed
  // From here on the page no longer counts as opening, so its next question is not recorded.
  page.hasLoaded = true
  await open({ orderCode: 'XS1' }, page)
  answerAhead('close_order', { id: 1 })
  // Records belong to a user, so the second one causes no questions.
  logIn(2)
  askAhead(ORDERS, send)
  expect(sent).toEqual([])
  logIn(1)
  askAhead(ORDERS, send)
  expect(sent).toEqual(['page_order'])
})

test('a page asks itself if its question found no network ahead', async () => {
  logIn(1)
  await open()
  askAhead(ORDERS, () => Promise.reject(new NoAnswer(false)))
  await null // the page opens later
  expect(await open()).toBeUndefined()
})

test.each(['text', ['no JSON'], ['null']])('a damaged record (%j) stops no page, and is dropped', async damaged => {
  logIn(1)
  // The key is the user's id, a space and the route.
  storage.setRecord('openingQuestions', { [`1 ${ORDERS}`]: damaged })
  askAhead(ORDERS, send)
  expect(storage.get('openingQuestions')).toBe('')
})

test('pages that were opened long ago are forgotten', async () => {
  logIn(1)
  // Opens ids 0 to 39. Only the latest 30 are kept, so 9 is the last one forgotten and 10 the
  // first one still known.
  for (let id = 0; id < 40; id++) await open(today, { ...pageAt(), query: { id } } as OpenPage)
  askAhead(`${ORDERS}?id=9`, send)
  expect(sent).toEqual([])
  askAhead(`${ORDERS}?id=10`, send)
  expect(sent).toEqual(['page_order'])
})
