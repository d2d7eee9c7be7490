import { expect, test } from 'vitest'
import { quantityText } from './quantity'

const counted = { num: 76, numUnit: '件', weight: 12.5, weightUnit: '吨' }
const unlimited = { num: 0, numUnit: '不限量', weight: 0, weightUnit: '不限量' }

test.each([
  [counted, {}, '76件/12.5吨'],
  [counted, { places: 3 }, '76件/12.500吨'],
  [{ ...counted, numNull: true }, { places: 4 }, '12.5000吨'],
  [{ ...counted, numUnit: '不限量' }, { places: 4 }, '不限量/12.5000吨'],
  [unlimited, {}, '不限量/不限量'],
  [{ ...unlimited, numNull: true }, {}, '不限量'],
  [{ ...unlimited, numNull: true }, { unlimitedFirst: true }, '不限量/不限量'],
])('%j in the style %j reads %s', (listing, style, expected) => expect(quantityText(listing, style)).toBe(expected))
