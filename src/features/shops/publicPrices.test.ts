/*
 * Checks that a price range becomes the texts and the booking price as expected, and that taxes
 * are withheld at rate 1 alone.
 */
import { expect, test } from 'vitest'
import { bookingPrice, handText, priceText } from './publicPrices'

const GENERAL = { addTax: 1, personalTax: 0.5, vatSurcharge: 5 }

test.each([
  [{ minPrice: 1000, maxPrice: 1200 }, '1000.00 - 1200.00', '984.65 - 1181.58', 1100],
  [{ minPrice: 1000.5, maxPrice: 1001 }, '1000.50 - 1001.00', '985.15 - 985.64', 1000.75],
  [{ maxPrice: 1000 }, '1000.00', '984.65', 1000],
  [{ minPrice: 1000, maxPrice: 0 }, '1000.00', '984.65', 1000],
  [{}, '', '', 0],
])('prices %o: %s, to hand %s, booked at %s', (range, price, hand, booked) => {
  expect(priceText(range)).toBe(price)
  expect(handText({ ...range, taxRate: 1 }, GENERAL)).toBe(hand)
  expect(handText({ ...range, taxRate: 13 }, GENERAL)).toBe(price)
  expect(bookingPrice(range)).toBe(booked)
})

test('what is withheld follows the rates of the shop, and is unknown without them', () => {
  const row = { minPrice: 1000, taxRate: 1 }
  // The share is 0.02 + 0.01 + 2 × 10 / 10000 = 0.032, so 1000 / 1.01 × 0.032 = 31.68 is withheld.
  // The rates are texts here, which shareOf converts.
  expect(handText(row, { addTax: '2', personalTax: '1', vatSurcharge: '10' })).toBe('968.32')
  expect(handText(row)).toBe('')
})
