/*
 * Checks that late, failed or unwanted answers don't disturb the choice of a place or the search
 * for one. The map service and the feedback are mocked, and `told` collects the messages. The
 * composables run in an effect scope that stands for the page, so stopping it means leaving the
 * page, and fake timers drive the delay of the search.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type EffectScope, effectScope } from 'vue'
import type { Located, Place } from '@/api/mapService'

/**
 * Hoisted, because `vi.mock` is moved to the top and its factory needs the array.
 */
const told = vi.hoisted(() => [] as string[])
vi.mock('@/shell/feedback', () => ({
  tell: async (message: string, { title = '' } = {}) => {
    told.push(title || message)
  },
  toast: () => {},
}))
vi.mock('@/api/mapService', () => ({ reverseGeocode: vi.fn(), searchPlaces: vi.fn() }))
const { reverseGeocode, searchPlaces } = await import('@/api/mapService')
const { usePlaceChoice, usePlaceSearch } = await import('./placeChoice')

const place = (id: string): Place => ({ id, name: id, address: '', location: `${id},0` })
const located = (id: string) => ({ name: id, address: id, location: `${id},0` }) as Located

/** the page's life */
let scope: EffectScope

beforeEach(() => {
  scope = effectScope()
  vi.useFakeTimers()
  vi.resetAllMocks()
  told.length = 0
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('the latest choice wins over a slower answer to an earlier one', async () => {
  const { choose, chosen, point, activeId, locating } = scope.run(usePlaceChoice)!
  const answers: ((answer: Located) => void)[] = []
  vi.mocked(reverseGeocode).mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const both = [choose(place('1')), choose(place('2'))]
  expect([point.value, activeId.value, locating.value]).toEqual(['2,0', '2', true])
  // The answers come in reverse order. Question 1 is no longer the latest, so its answer may
  // change neither the place nor `locating`.
  answers[1](located('2'))
  await both[1]
  answers[0](located('1'))
  await both[0]
  expect([chosen.value?.name, point.value, activeId.value, locating.value]).toEqual(['2', '2,0', '2', false])
})

test('a place whose address is not found leaves the last one chosen', async () => {
  const { choose, chosen, point, own } = scope.run(usePlaceChoice)!
  vi.mocked(reverseGeocode).mockResolvedValueOnce(located('1')).mockRejectedValueOnce('没有信号')
  await choose()
  await choose(place('2'))
  expect(told).toEqual(['没有信号'])
  expect([chosen.value?.name, point.value, own.value]).toEqual(['1', '1,0', '1,0'])
})

test('searches once when the confirm key has come to rest, and not for nothing', async () => {
  const { key, confirm, results, close } = scope.run(() => usePlaceSearch(() => '1,0'))!
  vi.mocked(searchPlaces)
    .mockResolvedValueOnce([place('3')])
    .mockResolvedValueOnce([])
    .mockRejectedValueOnce('没有信号')
  key.value = '码头'
  // Each press comes 100 ms after the last and restarts the 500 ms timer. After the loop 100 ms
  // have passed since the fifth press, so 400 more start the one search.
  for (let i = 0; i < 5; i++) {
    confirm()
    await vi.advanceTimersByTimeAsync(100)
  }
  expect(searchPlaces).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(400)
  expect(searchPlaces).toHaveBeenCalledExactlyOnceWith('码头', '1,0')

  // The empty answer is told and the refused one is not. Both leave the earlier results in place.
  for (let i = 0; i < 2; i++) {
    confirm()
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(told).toEqual(['没有搜索到结果'])
  expect(results.value).toEqual([place('3')])

  // Closing clears the waiting timer, so the count stays at the three searches made before.
  confirm()
  close()
  await vi.advanceTimersByTimeAsync(500)
  expect(searchPlaces).toHaveBeenCalledTimes(3)
  expect(results.value).toEqual([])
})

test('a page that has been left says nothing more', async () => {
  const { choose } = scope.run(usePlaceChoice)!
  let refuse = (_: string) => {}
  vi.mocked(reverseGeocode).mockImplementation(
    () =>
      new Promise((_, reject) => {
        refuse = reject
      }),
  )
  const choosing = choose()
  // Stopping the scope raises the question number, so the refusal that follows no longer counts as
  // the latest.
  scope.stop()
  refuse('没有信号')
  await choosing
  expect(told).toEqual([])
})
