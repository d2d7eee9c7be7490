/*
 * Checks who is sent on to be certified: a `proveType` of 0 or '' counts as not certified, but a
 * missing one opens no page.
 */
import { expect, test } from 'vitest'
import { certificationPage } from './afterLogin'

test.each([
  [1, 0, '/pages/Home/PersonAuth'],
  [3, 0, '/pages/Home/PersonAuth'],
  [3, '' as const, '/pages/Home/PersonAuth'],
  [2, 1, '/pages/Home/BusinessAuth'],
  [2, 2, undefined],
  [3, 1, undefined],
  [undefined, 0, undefined],
  [1, undefined, undefined],
])('registered as %s, certified %s: %s', (registerProveType, proveType, page) => {
  expect(certificationPage({ registerProveType, proveType })).toBe(page)
})
