/*
 * Checks deliveries with known faults, first with `firstWrong` alone, then through `useForm`,
 * where faults show under the fields only after `check`. The page is replaced by `screen`, which
 * notes what was scrolled to and hands out the form element that is searched for texts that are
 * too long. `screen` is shared by the tests and never emptied: the one that expects exactly one
 * scroll has to run before the others that call `check`.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, reactive, ref } from 'vue'
import { type AttachmentItem, useAttachments } from './useAttachments'
import { type Check, firstWrong, inRows, useForm } from './useForm'

/**
 * Hoisted together with the mock below, whose factory can run before the other constants of the
 * file exist.
 */
const screen = vi.hoisted(() => ({ shown: [] as string[], form: null as unknown }))
vi.mock('@/shell/page', () => ({
  openPageOf: () => ({
    scroller: {
      parentElement: {
        // One fake element serves both lookups of `check`: `closest` for the search for long
        // texts, `scrollIntoView` for the first mistake.
        querySelector: (row: string) => ({ closest: () => screen.form, scrollIntoView: () => screen.shown.push(row) }),
      },
    },
  }),
}))

/**
 * Makes one file for each status given. Without any, the field has no files and counts as empty
 * where it is required.
 */
const files = (...states: AttachmentItem['status'][]) =>
  useAttachments(
    {},
    states.map((status, key) => ({ key, status })),
  )

/** A delivery with everything in order. */
const delivery = () => ({
  buyer: '青禾',
  count: 0,
  from: '2027-01-02',
  to: '2027-01-03',
  tags: ['汽运'],
  vouchers: files('success'),
  photos: files(),
  goods: [
    { name: '螺纹钢', weight: 2, papers: files() },
    { name: '盘螺', weight: 1, papers: files() },
  ],
})
type Delivery = ReturnType<typeof delivery>

/**
 * Photos have no entry here, so only the check that is added for all files can complain about
 * them.
 */
const checks = (form: Delivery): readonly Check<Delivery>[] => [
  ['buyer', '请输入买家'],
  ['count', '请输入数量'],
  ['tags', '请选择运输方式'],
  ...inRows(form, 'goods', (_, index) => [
    ['name', `请输入品名${index + 1}`],
    ['weight', `重量${index + 1}不能为0`, ({ weight }) => weight === 0],
  ]),
  ['vouchers', '请上传凭证'],
  ['from', '起始时间不能晚于结束时间', ({ from, to }) => from > to],
]

// Cases without a field and a text expect no mistake. Where there are several, the order of the
// checks decides: tags stand before vouchers and dates, and the rows are gone through one by one,
// so the weight of row 0 comes before the name of row 1.
test.each<[about: string, change: Partial<Delivery>, field?: string, text?: string]>([
  ['in order, with a count of 0 and no photos', {}],
  ['several faults: the first of the table', { vouchers: files(), tags: [], from: '2028' }, 'tags', '请选择运输方式'],
  ['an empty text', { buyer: '' }, 'buyer', '请输入买家'],
  ['a rule of its own', { to: '2027-01-01' }, 'from', '起始时间不能晚于结束时间'],
  [
    'the second row, all of it after all of the first',
    {
      goods: [
        { name: '螺纹钢', weight: 0, papers: files() },
        { name: '', weight: 0, papers: files() },
      ],
    },
    'goods.0.weight',
    '重量1不能为0',
  ],
  [
    'the second row alone',
    { goods: [delivery().goods[0], { name: '', weight: 1, papers: files() }] },
    'goods.1.name',
    '请输入品名2',
  ],
  ['no rows', { goods: [] }],
  ['no file where one is required', { vouchers: files() }, 'vouchers', '请上传凭证'],
  ['a required file on its way', { vouchers: files('success', 'uploading') }, 'vouchers', '附件上传中，请稍候'],
  ['any other file on its way', { photos: files('uploading') }, 'photos', '附件上传中，请稍候'],
  [
    'a file of a row that failed',
    { goods: [{ name: '盘螺', weight: 1, papers: files('failed') }] },
    'goods.0.papers',
    '有附件上传失败，请重试或删除',
  ],
])('%s', (_, change, field, text) => {
  const form = reactive({ ...delivery(), ...change })
  const wrong = firstWrong<Delivery>(form, checks(form))
  expect([wrong?.field, wrong?.text]).toEqual([field, text])
})

const complaint = (text?: string) => ({ error: !!text, errorMessage: text })

/** The texts under the fields, in rows too. */
const complaints = (form: ReturnType<typeof useForm<Delivery>>) =>
  (['buyer', 'count', 'tags', 'from', 'vouchers', 'goods.0.name', 'goods.0.weight', 'goods.1.name'] as const).flatMap(
    field => form.field(field).errorMessage ?? [],
  )

test('sending marks all that is wrong and shows the first of it', async () => {
  const data = ref<Delivery>()
  const form = useForm(data, checks)
  // Without data there is no table of checks: nothing is wrong, and no field has a star yet.
  expect(form.check()).toBeUndefined()
  expect(form.field('buyer')).toMatchObject({ 'data-field': 'buyer', required: false, ...complaint() })

  // The buyer is a normal and a full-width blank, which has to count as empty.
  data.value = { ...delivery(), buyer: ' 　', tags: [], vouchers: files('uploading') }
  expect(complaints(form)).toEqual([])
  expect(form.check()).toBe('请输入买家')
  // `check` scrolls in `nextTick`, so that a row it has just let appear can be found.
  await nextTick()
  expect(screen.shown).toEqual(['[data-field="buyer"]'])
  expect(form.field('buyer')).toMatchObject({ required: true, ...complaint('请输入买家') })
  expect(complaints(form)).toEqual(['请输入买家', '请选择运输方式', '附件上传中，请稍候'])
})

test('a text that was typed too long keeps the form back once all else is right', () => {
  const note = { textContent: '最多50个字符，已超出2个' }
  screen.form = { querySelector: (mark: string) => (mark === '.too-long' ? note : null) }
  const data = reactive({ ...delivery(), buyer: '' })
  const form = useForm<Delivery>(data, checks)
  expect(form.check()).toBe('请输入买家')
  data.buyer = '北岭'
  // No check fails now, so the search for a text that is too long gets its turn.
  expect(form.check()).toBe('最多50个字符，已超出2个')
  screen.form = null
  expect(form.check()).toBeUndefined()
})

test('the text under a field stays as long as it is true, whatever was changed', () => {
  const data = reactive({ ...delivery(), buyer: '', from: '2028', vouchers: files('uploading') })
  const form = useForm<Delivery>(data, checks)
  form.check()
  data.count++
  // The tags are wrong from here on, but the last `check` hadn't marked them, so they get no text.
  data.tags = []
  expect(complaints(form)).toEqual(['请输入买家', '起始时间不能晚于结束时间', '附件上传中，请稍候'])
  // Mends the mistake that is shown under `from`, although `from` itself stays the same.
  data.to = '2029'
  // The files are still wrong, but for another reason. The new text has other words than the
  // marked one, so it isn't shown until the next `check`.
  data.vouchers.items[0].status = 'failed'
  expect(complaints(form)).toEqual(['请输入买家'])
  data.buyer = '北岭'
  expect(complaints(form)).toEqual([])
})

test('a later check of a field can rely on the first', () => {
  const data = reactive<{ mobile?: string }>({})
  const form = useForm(data, [
    ['mobile', '请输入手机号'],
    ['mobile', '手机号不正确', ({ mobile }) => mobile!.length !== 11],
  ])
  // The second check would read the length of undefined and throw. It is skipped because the field
  // already has a complaint.
  form.check()
  expect(form.field('mobile').errorMessage).toBe('请输入手机号')
})

test('a row keeps its complaint when another is deleted, and its copy has none', () => {
  const nameless = { name: '', weight: 1, papers: files() }
  const data = reactive({ ...delivery(), goods: [{ ...nameless, name: '盘螺' }, nameless] })
  const form = useForm<Delivery>(data, checks)
  form.check()
  expect(complaints(form)).toEqual(['请输入品名2'])
  // The nameless row moves from index 1 to 0. Its mark hangs on the row object, and numbers are
  // left out when texts are compared, so 请输入品名2 goes on as 请输入品名1.
  data.goods.shift()
  // The copy is just as nameless, but it is another object and so has no mark.
  data.goods.push({ ...nameless })
  expect(complaints(form)).toEqual(['请输入品名1'])
})
