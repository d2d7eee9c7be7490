/*
 * Checks that `webAddress` accepts only http and https, returns the address as `URL` writes it,
 * and answers undefined where parsing fails.
 */
import { expect, test } from 'vitest'
import { webAddress } from './webPage'

test.each([
  ['https://example.com/a?b=1', 'https://example.com/a?b=1'],
  ['HTTP://example.com', 'http://example.com/'],
  ['javascript:alert(1)', undefined],
  ['intent://pay#Intent;scheme=bank;end', undefined],
  ['file:///data/data', undefined],
  ['example.com', undefined],
  ['', undefined],
])('the web address in "%s"', (text, address) => {
  expect(webAddress(text)).toBe(address)
})
