/*
 * Checks what a module's functions hand to `httpRequest`, which is mocked so that nothing goes
 * out: the command's name, its data, the method and, after `quietly`, the mark for the background.
 */
import { expect, test, vi } from 'vitest'
import { quietly } from './commandModule'
import { httpRequest } from './httpRequest'
import { portalApi } from './portalApi'

vi.mock('./httpRequest', () => ({ httpRequest: vi.fn(async () => ({ code: 200, mess: '', data: null })) }))

test('a function sends its command, some under another name, and in the background when asked to', () => {
  void portalApi.shopping_cart_num()
  void portalApi.getIpArea()
  void quietly(portalApi).getIpArea()
  expect(vi.mocked(httpRequest).mock.calls).toEqual([
    ['shopping_cart_num', undefined, 'POST'],
    ['get_ip_area', undefined, 'POST'],
    ['get_ip_area', undefined, 'POST', true],
  ])
})
