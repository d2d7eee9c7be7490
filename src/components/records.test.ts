/*
 * Checks the rules by which facts and buttons of a record are laid out, highlighted and copied.
 * All of them are pure functions, so plain labels and values go in and the result is compared
 * directly, without rendering a component.
 */
import { expect, test } from 'vitest'
import { copiedText, fact, inGroups, isNothing, labelWidth, placesOf, strongestOfSteps } from './records'

// An empty value or a dash wins over `copy`: the last two rows have a `copy` and still give
// nothing.
test.each([
  ['a value with its unit', { value: '86.216', unit: '吨' }, '86.216吨'],
  ['another text than it shows', { value: 13, unit: '%', copy: 13 }, '13'],
  ['zero', { value: 0 }, '0'],
  ['only the value if the platform sent null as its unit', { value: '12.000', unit: null as never }, '12.000'],
  ['nothing where nothing stands', { value: '', unit: '吨', copy: '吨' }, undefined],
  ['nothing where a dash stands', { value: '-', copy: '-' }, undefined],
])('a long press copies %s', (_, entry, copied) => {
  expect(copiedText(entry)).toBe(copied)
})

// 交货日期： has 5 characters and the next label 3, a lead of more than one, so 3em counts; 5 against 4
// stays 5em. Each narrow bracket counts half: 评估价(元)： is 7 - 1 = 6.
test.each([
  ['the longest label', ['品名：', '提货方式：', '收货地：'], '5em'],
  ['the others, if one is longer by far', ['品名：', '规格：', '交货日期：'], '3em'],
  ['half of the row at most', ['结算重量(变更前)：'], '7em'],
  ['a label whose brackets are narrow', ['评估价(元)：', '起拍价(元)：'], '6em'],
])('the values stand behind %s', (_, labels, width) => {
  expect(labelWidth(labels.map(label => ({ label })))).toBe(width)
})

// Each letter is a button, a capital one can't be undone.
test.each([
  ['D', ['  D']],
  ['aD', ['a D']],
  ['aDb', ['a b', 'D  ']],
  ['abcD', ['abc', 'D  ']],
  ['abDcd', ['abc', 'D d']],
  ['aDE', ['a  ', 'D E']],
])('the buttons %s stand apart where they must', (actions, rows) => {
  // Capitals sort before 'a', which makes them `grave`. For `abDcd`, four steps fill row 1 and
  // leave d alone in row 2; as the last step it goes to column 3, and D takes column 1.
  const places = placesOf([...actions].map(text => ({ text, run: () => {}, grave: text < 'a' || undefined })))
  const drawn = rows.map(() => [' ', ' ', ' '])
  // Grid places count from 1, the drawn rows and columns from 0.
  for (const { action, place } of places) drawn[place.gridRow - 1][place.gridColumn - 1] = action.text
  expect(drawn.map(row => row.join(''))).toEqual(rows)
})

// The count of 3 pieces is never strongest, since its label doesn't match 重量. A figure of zero
// means that its step hasn't begun, with or without a unit.
test.each([
  ['nothing has begun', ['0.000', undefined], undefined],
  ['the goods are on their way', ['8.000', '0.000吨'], '发货重量：'],
  ['the goods have arrived', ['8.000', '7.950吨'], '签收重量：'],
])('the strongest fact is that of the last step: %s', (_, [shipped, signed], label) => {
  const facts = [fact('发货重量：', shipped, '吨'), fact('签收重量：', signed), fact('签收数量：', 3, '件')]
  expect(strongestOfSteps(/重量/, facts).find(({ isStrongest }) => isStrongest)?.label).toBe(label)
})

// After a leading 0 or dash no digit from 1 to 9 may follow, so '0件、0台' is nothing but '-5.00' is
// something.
test.each([[''], [undefined], [0], ['-'], ['0件、0台'], ['￥0.00']])('%j is nothing to look for', value => {
  expect(isNothing(value)).toBe(true)
})
test.each([[2], ['0.100'], ['不限量'], ['-5.00'], ['￥12.00']])('%j is something', value => {
  expect(isNothing(value)).toBe(false)
})

// A count begins a row only if the weight with the same prefix comes next: 数量： is followed by 单价：
// and stays in the first group. A group runs on to the next such pair, so 日期： joins the one before
// it.
test('the count and the weight of one step begin a row', () => {
  const facts = ['品名：', '数量：', '单价：', '发货数量：', '发货重量：', '日期：', '已派车数量：', '已派车重量：']
  const groups = inGroups(facts.map(label => fact(label, '')))
  expect(groups.map(group => group.map(({ label }) => label))).toEqual([
    ['品名：', '数量：', '单价：'],
    ['发货数量：', '发货重量：', '日期：'],
    ['已派车数量：', '已派车重量：'],
  ])
})
