import { expect, test } from 'vitest'
import { orderStatusText } from './status'

test.each([[31, '执行中'], [99, '交易失败'], [32, ''], [undefined, ''], ['3', '']])('status %j reads "%s"', (status, text) => {
  expect(orderStatusText(status as number)).toBe(text)
})
