/*
 * Checks that a status reads as the label of its group, and as empty text if it has none, is
 * undefined or is text.
 */
import { expect, test } from 'vitest'
import { orderStatus } from '@/config/orderTables'
import { orderStatusText } from './status'

test.each([
  [orderStatus.partlyPickedUp, '执行中'],
  [orderStatus.failed, '交易失败'],
  [orderStatus.waitsForContract, ''],
  [undefined, ''],
  [`${orderStatus.inForce}`, ''],
])('status %j reads "%s"', (status, text) => {
  expect(orderStatusText(status as number)).toBe(text)
})
