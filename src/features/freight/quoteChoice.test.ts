/*
 * Replays taps on quotes and vehicles and compares what stays ticked at the end.
 */
import { expect, test } from 'vitest'
import type { DlvyQuote } from '@/api/records/freight'
import { useQuoteChoice } from './quoteChoice'

/** One with two vehicles, and one that brings none. */
const quotes: DlvyQuote[] = [
  { id: 1, vehicleList: [{ id: 11 }, { id: 12 }] },
  { id: 2, vehicleList: null },
]

test.each<[string, (1 | 2 | 11 | 12)[], Record<number, number[]>]>([
  ['a quote brings its vehicles', [2, 1], { 1: [11, 12], 2: [] }],
  ['and takes them with it', [1, 1], {}],
  ['a vehicle brings its quote, but not the others', [12], { 1: [12] }],
  ['a quote may go with some of them', [1, 11], { 1: [12] }],
  ['but not without any', [1, 11, 12], {}],
  ['vehicles stand in their own order', [12, 11], { 1: [11, 12] }],
])('%s', (_, taps, chosen) => {
  const choice = useQuoteChoice(() => quotes)
  for (const tap of taps) {
    // Ids above 10 are vehicles, all of the first quote; 1 and 2 are quotes.
    if (tap > 10) choice.toggleVehicle(quotes[0], tap)
    else choice.toggleQuote(quotes[tap - 1])
  }
  // `Object.entries` gives the ids as text in ascending order, which is also the order of
  // `quotes`, so tapping 2 before 1 still yields 1, 2.
  expect(choice.quotes.value.map(quote => [quote.id, choice.vehiclesOf(quote)])).toEqual(
    Object.entries(chosen).map(([id, ids]) => [Number(id), ids]),
  )
})
