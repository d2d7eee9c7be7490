/*
 * Compares two versions of some data and checks the sentences that tell the difference. The first
 * test hands plain records to `changesIn`, the second groups rows with `byRow` first.
 */
import { expect, test } from 'vitest'
import { byRow, changesIn } from './changes'

/**
 * The keys are paths joined with dots. Two rows have different names for their price, which shows
 * that a row keeps its place.
 */
const NAMES: Record<string, string> = {
  总额: '总额',
  'rows.0.price': '单价',
  'rows.1.price': '税率',
  colour: '车牌颜色',
  files: '附件',
}

test.each([
  ['a figure', { 总额: '100.00', id: 1 }, { 总额: '120.00', id: 1 }, ['总额由100.00改为120.00']],
  ['the same figure in another form', { 总额: '100.00' }, { 总额: 100 }, []],
  ['a field of a row', { rows: [{ price: '5' }] }, { rows: [{ price: '' }] }, ['单价由5改为无']],
  ['a code', { colour: 1 }, { colour: 2 }, ['车牌颜色已更新']],
  ['a whole list', { files: null }, { files: ['1'] }, ['新增附件']],
  ['a part of a list', { files: ['1'] }, { files: ['2'] }, ['附件已更新']],
  [
    'a field of the second row',
    { rows: [{ price: 5 }, { price: '5' }] },
    { rows: [{ price: 5 }, { price: '6' }] },
    ['税率由5改为6'],
  ],
  ['what has no name', { status: 1 }, { status: 2 }, []],
])('%s', (_, before, now, words) => {
  expect(changesIn(before, now, path => NAMES[path.join('.')])).toEqual(words)
})

test('rows are told by their names, also two of the same name and with new ids', () => {
  // The ids differ between the lists, but `tell` passes on only the weight, so they can't count as
  // changes.
  const truck = (id: number, plate: string, weight: string) => ({ id, plate, weight })
  const [before, now] = [
    [
      truck(1, '皖A1', '20'),
      truck(2, '皖A2', '30'),
      truck(3, '皖A2', '31'),
      truck(4, '皖A3', '39'),
      truck(9, '皖A3', '40'),
    ],
    [truck(5, '皖A4', '10'), truck(6, '皖A3', '40'), truck(7, '皖A2', '30'), truck(8, '皖A2', '32')],
  ].map(trucks =>
    byRow(
      trucks,
      ({ plate }) => plate,
      ({ weight }) => ({ weight }),
    ),
  )
  // 皖A2 has two rows in both lists, so they are compared by place: 30 with 30, 31 with 32. 皖A3 has
  // two and then one: 40 is in both and left out, so 39 is what has gone.
  expect(changesIn(before, now, ([plate]) => plate)).toEqual(['移除皖A1', '皖A2由31改为32', '移除皖A3', '新增皖A4'])
})
