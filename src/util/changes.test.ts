import { expect, test } from 'vitest'
import { changesIn } from './changes'

const NAMES: Record<string, string> = { 总额: '总额', 'rows.0.price': '单价', colour: '车牌颜色', files: '附件' }

test.each([
  ['a figure', { 总额: '100.00', id: 1 }, { 总额: '120.00', id: 1 }, ['总额由100.00改为120.00']],
  ['the same figure in another form', { 总额: '100.00' }, { 总额: 100 }, []],
  ['a field of a row', { rows: [{ price: '5' }] }, { rows: [{ price: '' }] }, ['单价由5改为无']],
  ['a code', { colour: 1 }, { colour: 2 }, ['车牌颜色已更新']],
  ['a whole list', { files: null }, { files: ['1'] }, ['附件已更新']],
  ['a part of a list', { files: ['1'] }, { files: ['2'] }, ['附件已更新']],
  ['what has no name', { status: 1 }, { status: 2 }, []],
])('%s', (_, before, now, words) => {
  expect(changesIn(before, now, path => NAMES[path.join('.')])).toEqual(words)
})
