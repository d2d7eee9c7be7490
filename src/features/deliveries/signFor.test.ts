/*
 * Follows delivered goods through signing: the shipped amounts are proposed as texts, checked
 * against what was shipped, and summed up in the question before the data is sent. Four kinds of
 * shipped amounts recur, because a count or weight of 0 means something different in each. The
 * last table fixes the order of the question's parts: excess, sums, what is missing, what is still
 * to come.
 */
import { expect, test } from 'vitest'
import type { SignForItem } from '@/api/records/delivery'
import { firstWrong } from '@/composables/useForm'
import { signedLineChecks, nothingSigned, signForLine, signForQuestion } from './signFor'

/**
 * Proposes what was shipped, as the form does, and then puts the typed texts over it. Fields left
 * out of the item stay undefined, which is not the same as 0: an unknown amount sets no limit.
 */
const lineOf = (about: Partial<SignForItem>, typed: { num?: string; weight?: string } = {}) => {
  const item = { breed: '热轧卷板', spec: '11.75×1800', deliveryWeight: 17.2, ...about } as SignForItem
  return { ...signForLine(item, item.deliverNum, item.deliverWeight), ...typed }
}

/**
 * The fourth decimal matters. The form takes three, and rounding to the nearest would propose
 * 17.197, more than was shipped; rounding down gives 17.196.
 */
const PLATES = { deliverNum: 7, deliverWeight: 17.1969 }
/**
 * A count of 0 beside a weight means that nobody counted, so the field starts empty and any whole
 * count is accepted.
 */
const UNCOUNTED = { deliverNum: 0, deliverWeight: 12.3 }
const MACHINES = { deliverNum: 2, deliverWeight: 0, numUnit: '台', weightUnit: '台' }
const NOTHING = { deliverNum: 0, deliverWeight: 0 }

test.each([
  ['plates', PLATES, '7', '17.196'],
  ['goods that nobody counted', UNCOUNTED, '', '12.3'],
  ['machines that nobody weighed', MACHINES, '2', '0'],
  ['a line that never came', NOTHING, '0', '0'],
])('what was shipped is proposed, and can be signed for: %s', (_, item, num, weight) => {
  const line = lineOf(item)
  expect(line).toMatchObject({ num, weight })
  expect(firstWrong(line, signedLineChecks(line))).toBeUndefined()
})

// A weight of 0 is wrong only beside a count above 0 and if the shipped weight is known and not 0.
// So plates pass with '0' and '0.000', and 2 pieces of unknown weight pass with '0'. With nothing
// known, 300 pieces and a weight of 900 pass, too.
test.each<[item: Partial<SignForItem>, typed: { num?: string; weight?: string }, complaint?: string]>([
  [PLATES, { num: '' }],
  [PLATES, { num: '0', weight: '0.000' }],
  [PLATES, { num: '8' }, '请输入不大于7的值'],
  [PLATES, { num: '1.5' }, '最多为6位正整数'],
  [PLATES, { num: '1234567' }, '最多为6位正整数'],
  [PLATES, { weight: '' }, '请输入重量'],
  [PLATES, { weight: '17.197' }, '请输入不大于17.1969的值'],
  [PLATES, { weight: '0.000' }, '重量不能为0'],
  [PLATES, { weight: '-1' }, '重量请保留10位正整数,3位小数'],
  [PLATES, { weight: '1.2345' }, '重量请保留10位正整数,3位小数'],
  [UNCOUNTED, { num: '3' }],
  [MACHINES, { num: '1' }],
  [MACHINES, { num: '' }, '请输入数量'],
  [MACHINES, { num: '3' }, '请输入不大于2的值'],
  [MACHINES, { weight: '' }],
  [MACHINES, { weight: '3.2' }], // signed for earlier: there is no field to change it
  [{ deliverNum: 0 }, {}],
  [{}, {}, '请输入重量'],
  [{}, { num: '300', weight: '900' }],
  [{ deliverNum: 2 }, { weight: '0' }],
])('of %j shipped, %j is signed for: %s', (item, typed, text) => {
  const line = lineOf(item, typed)
  expect(firstWrong(line, signedLineChecks(line))?.text).toBe(text)
})

test('a line may stay behind, but not all of them', () => {
  const none = { num: '0', weight: '0' }
  expect(nothingSigned([lineOf(PLATES, none), lineOf(NOTHING), lineOf(UNCOUNTED)])).toBeUndefined()
  expect(nothingSigned([lineOf(MACHINES)])).toBeUndefined()
  // Plates can be weighed, so the complaint asks for a weight even beside machines. For machines
  // alone it asks for a count.
  expect(nothingSigned([lineOf(PLATES, none), lineOf(MACHINES, none)])).toBe('签收重量需大于0')
  expect(nothingSigned([lineOf(MACHINES, none)])).toBe('签收数量需大于0')
})

// Missing pieces hide the missing weight: with 6 of 7 signed for, only 1件 is named. On the first
// truck 47 - 7 leaves 40件 to come. Once a line has the key curSignNum, both warnings are left out.
test.each([
  ['all of it', [lineOf(PLATES)], '本次签收数量7件，签收重量17.196吨。是否确认提交?'],
  ['beside machines', [lineOf(PLATES), lineOf(MACHINES)], '本次签收数量7件、2台，签收重量17.196吨。是否确认提交?'],
  [
    'all of it, by another scale',
    [lineOf(PLATES, { weight: '17.1' })],
    '本次签收数量7件，签收重量17.1吨。是否确认提交?',
  ],
  [
    'a piece less',
    [lineOf(PLATES, { num: '6', weight: '14.74' })],
    '本次签收数量6件，签收重量14.74吨。比发货少1件，以后不能再签收。是否确认提交?',
  ],
  [
    'the first truck of several',
    [lineOf({ ...PLATES, deliveryNum: 47, deliveryWeight: 115.47 })],
    '本次签收数量7件，签收重量17.196吨。另有40件尚未发货，签收后不能再提。是否确认提交?',
  ],
  [
    'a piece less, corrected: it can be again',
    [{ ...lineOf(PLATES, { num: '6', weight: '14.74' }), curSignNum: 7 }],
    '本次签收数量6件，签收重量14.74吨。是否确认提交?',
  ],
  [
    'a slip at the scales',
    [lineOf({ deliveryWeight: 86.28, deliverNum: 3, deliverWeight: 862.8 })],
    '热轧卷板 11.75×1800签收862.800吨，远超提单86.280吨。本次签收数量3件，签收重量862.8吨。是否确认提交?',
  ],
])('the question says what is signed for: %s', (_, lines, question) => {
  expect(signForQuestion(lines)).toBe(question)
})
