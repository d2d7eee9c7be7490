/*
 * Takes the shipper's two forms through their whole path: a stored demand becomes texts, the texts
 * are checked or asked about, and the result becomes the data to send. One stored record feeds
 * both kinds of form: storedDemand makes a demand of it, waybillFor a waybill. The tables hold
 * only changes and expected results. The forms themselves are built inside the tests, after
 * beforeEach has made a new pinia active.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import type { DlvyDemand } from '@/api/records/freight'
import { firstWrong } from '@/composables/useForm'
import {
  askedAboutWaybill,
  type DemandForm,
  demandChecks,
  demandToModify,
  demandToSave,
  isUnusual,
  newDemand,
  newWaybill,
  pricesOf,
  storedDemand,
  waybillChecks,
  type WaybillForm,
  waybillFor,
  waybillToCreate,
} from './termsForm'

beforeEach(() => {
  setActivePinia(createPinia())
})

/**
 * There is no `name` here, so a form made for this user falls back to `userName` for the contact.
 */
const user = { userName: '陈立', mobile: '13800000001' }
/**
 * A day of January 2027 in local time, since months count from 0. The forms read a day such as
 * "2027-01-02" back as local midnight too, so the two agree in every time zone.
 */
const midnight = (day: number) => new Date(2027, 0, day).getTime()

/**
 * It has no `amount`, is directed at two members (`isSpecify` 0), and carries its weight both at
 * the top and in its item. The tests below rely on all three.
 */
const stored: DlvyDemand = {
  id: 7,
  demandCode: 'XQ7',
  status: 1,
  companyName: '青禾',
  businessType: 0,
  goodsName: '方管',
  deliveryTime: new Date(2027, 0, 4, 8, 30).getTime(),
  publishDate: midnight(2),
  endTime: midnight(9),
  startAddress: '唐山',
  endAddress: '南京',
  num: 3,
  deliveryPerson: '老赵',
  deliveryPhone: '13900000311',
  receivePerson: '陈立',
  receivePhone: '13800000001',
  settleType: 2,
  carRemark: '',
  competeType: 0,
  transportType: 0,
  isSpecify: 0,
  specifyCompanyIds: '5,6',
  weight: 96.5,
  specifyCompanyList: [
    { companyId: 5, companyName: '云途' },
    { companyId: 6, companyName: '驰山' },
  ],
  sysAttachmentList: [
    { id: 31, path: '/31.png' },
    { id: 32, path: '/32.png' },
  ],
  itemList: [
    {
      id: 8,
      breed: '方管',
      spec: '100×4',
      weight: 96.5,
      price: 120,
      maxPriceRate: 10,
      carType: 1,
      sysAttachmentList: [{ id: 33, path: '/33.png' }],
    },
  ],
}

// Times survive the way through text because the stored ones have no fraction of a second, or, for
// days, no time of day. Numbers come back as texts: the weight 96.5 as "96.5000", the missing
// amount as "0.00".
test('a demand that is only looked at goes back as it came', () => {
  const sent = demandToModify(storedDemand(stored), stored)
  expect(sent).toMatchObject({
    id: 7,
    demandCode: 'XQ7',
    status: 1,
    companyName: '青禾',
    deliveryTime: stored.deliveryTime,
    publishDate: midnight(2),
    endTime: midnight(9),
    num: '3',
    amount: '0.00',
    settleTypeName: '发货磅单、以收货磅单最小值',
    competeTypeName: '按单价',
    isSpecify: 0,
    isSpecifyName: '是',
    specifyCompanyIds: '5,6',
    attachmentIds: '31,32',
    itemList: [
      {
        breed: '方管',
        weight: '96.5000',
        weightUnit: '吨',
        price: '120.00',
        maxPriceRate: '10',
        carType: 1,
        attachmentIds: '33',
      },
    ],
  })
  // toMatchObject ignores extra keys, so their absence needs its own check. Pictures and members
  // go out in other fields, and the weight belongs to the item.
  for (const field of ['sysAttachmentList', 'specifyCompanyList', 'weight']) expect(sent).not.toHaveProperty(field)
  // The "0.00" made from the missing amount has to pass, which it does because the rule against
  // zero compares with "0" alone.
  expect(firstWrong(storedDemand(stored), demandChecks(storedDemand(stored)))).toBeUndefined()
})

// An empty member list can mean two things. If the stored demand came without its list of members,
// the user never saw them and the stored ids are kept; if the list did come, the user has emptied
// it and no id is sent.
test.each([
  ['that came only by their ids stay', null, [], '5,6'],
  ['that the user has removed are gone', stored.specifyCompanyList, [], ''],
  ['that the user has named count', null, [{ companyId: 7, companyName: '驰山' }], '7'],
])('members of a demand %s', (_, specifyCompanyList, memberList, specifyCompanyIds) => {
  const demand = { ...stored, specifyCompanyIds: '5,6', specifyCompanyList }
  expect(demandToModify({ ...storedDemand(demand), memberList }, demand)).toMatchObject({ specifyCompanyIds })
})

// The missing margin becomes "0" in the form. An empty text would be refused as not filled in, and
// the demand could not be sent.
test('a demand without a margin above its ceiling price can still be changed', () => {
  const form = storedDemand({ ...stored, itemList: [{ ...stored.itemList![0], maxPriceRate: undefined }] })
  expect(firstWrong(form, demandChecks(form))).toBeUndefined()
})

test('times that come as texts are the same times', () => {
  // Typed as a bare object, the texts can be spread over number fields without a type error.
  const texts: object = { deliveryTime: String(stored.deliveryTime), endTime: String(stored.endTime) }
  expect(storedDemand({ ...stored, ...texts })).toMatchObject({
    deliveryTime: '2027-01-04 08:30:00',
    endTime: '2027-01-09',
  })
})

// The expected text is that of the first failing check. Days are compared as texts, which works
// because year, month and day come in that order; without an end day the comparison is skipped and
// the missing day is reported. A count of "0123" is not zero, yet fails for its leading zero. With
// no bidding mode, that is reported before the price, as terms are checked before goods. Member
// rows count only while `isSpecify` is 0.
test.each<[Partial<DemandForm>, string | undefined]>([
  [{ publishDate: '2027-01-10' }, '发布日期不能大于截至日期'],
  [{ publishDate: '2027-01-09' }, undefined],
  [{ publishDate: '2027-01-10', endTime: '' }, '请选择截至日期'],
  [{ num: '' }, undefined],
  [{ num: '0' }, undefined],
  [{ num: '0123' }, '用车数量请输入最小1位,最大4位的正整数'],
  [{ num: '10000' }, '用车数量请输入最小1位,最大4位的正整数'],
  [{ deliveryPhone: '12800000001' }, '请输入正确的手机号码'],
  [{ receivePhone: '' }, '收货请输入联系方式'],
  [{ amount: '' }, undefined],
  [{ amount: '0' }, '货物价值不能为0'],
  [{ weight: '0.00' }, '运输重量不能为0'],
  [{ weight: '100000' }, '重量请保留5位正整数,4位小数'],
  [{ price: '1000' }, '拦标价请保留3位正整数,2位小数'],
  [{ price: '1000', competeType: 1 }, undefined],
  [{ price: '12345678', competeType: 1 }, '拦标价请保留7位正整数,2位小数'],
  [{ price: '1000', competeType: '' }, '请选择竞价方式'],
  [{ maxPriceRate: '100' }, undefined],
  [{ maxPriceRate: '0' }, undefined],
  [{ maxPriceRate: '05' }, '拦标价上限请保留0-100的数'],
  [{ maxPriceRate: '101' }, '拦标价上限请保留0-100的数'],
  [
    {
      memberList: [
        { companyId: 5, companyName: '云途' },
        { companyId: '', companyName: '' },
      ],
    },
    '请选择会员',
  ],
  [{ memberList: [] }, undefined],
  [{ memberList: [], isSpecify: 1 }, undefined],
  [{ memberList: [{ companyId: '', companyName: '' }], isSpecify: 1 }, undefined],
])('a demand with %o: %s', (change, wrong) => {
  // The checks are made from the changed form, because whether member rows are checked is settled
  // when the list of checks is built.
  const form = { ...storedDemand(stored), ...change }
  expect(firstWrong(form, demandChecks(form))?.text).toBe(wrong)
})

test('a new demand is for everybody, whatever members it had', () => {
  expect(newDemand({ ...user, name: '陈总' }).deliveryPerson).toBe('陈总')
  // `isSpecify` is 1 in a new demand, so the member left in the list gives no ids. The business
  // type not chosen is sent as 0 with the default name.
  expect(demandToSave({ ...newDemand(user), memberList: [{ companyId: 5 }] })).toMatchObject({
    businessType: 0,
    businessTypeName: '撮合模式',
    isSpecify: 1,
    specifyCompanyIds: '',
    deliveryPerson: '陈立',
    deliveryPhone: '13800000001',
  })
})

// The limit for 200 tons is 200 × 1000 = 200000, and only a sum above it counts. A price for a ton
// is never compared with it.
test.each([
  ['200000', 1, false],
  ['200000.01', 1, true],
  ['999', 0, false],
])('a ceiling of %s for 200 tons is asked about', (price, competeType, asked) =>
  expect(isUnusual({ price, competeType, weight: '200' })).toBe(asked),
)

/**
 * A function, so each case gets its own attachment lists, made while the test runs. The amount
 * fits the price: 3.3333 × 12 = 39.9996, rounded to 40.00.
 */
const waybill = (): WaybillForm => ({
  ...waybillFor(stored, user),
  quoteCompanyId: 5,
  quoteCompanyName: '云途',
  quoter: { id: 9, name: '何远', mobile: '13800000005' },
  transportCapacity: '3.3333',
  quotePrice: '12',
  quoteAmount: '40.00',
})

// A price of 1000 has too many digits for a ton, but passes with a lump sum, where the check of
// `quotePrice` is left out.
test.each<[Partial<WaybillForm>, string | undefined]>([
  [{}, undefined],
  [{ quoteCompanyId: '' }, '请选择物流商'],
  [{ quoter: undefined }, '请选择报价人'],
  [{ transportCapacity: '0' }, '运输重量不能为0'],
  [{ quotePrice: '1000' }, '运输单价请保留3位正整数,2位小数'],
  [{ quotePrice: '1000', competeType: 1 }, undefined],
  [{ quoteAmount: '0' }, '金额不能为0'],
  [{ quoteAmount: '1234567' }, '金额请保留6位正整数,2位小数'],
])('a waybill with %o: %s', (change, wrong) =>
  expect(firstWrong({ ...waybill(), ...change }, waybillChecks({ ...waybill(), ...change }))?.text).toBe(wrong),
)

// Only the derived field comes back, so the typed one isn't overwritten. For the lump sum, 400 /
// 3.3333 = 120.0012 gives "120.00"; without a weight there is nothing to divide by, and the price
// is empty.
test.each<[about: string, Partial<WaybillForm>, ReturnType<typeof pricesOf>]>([
  ['a price for a ton makes the amount', {}, { quoteAmount: '40.00' }],
  ['none makes 0', { transportCapacity: '' }, { quoteAmount: '0.00' }],
  ['a lump sum makes the price', { competeType: 1, quoteAmount: '400' }, { quotePrice: '120.00' }],
  ['but none without a weight', { competeType: 1, transportCapacity: '' }, { quotePrice: '' }],
])('%s', (_, change, prices) => expect(pricesOf({ ...waybill(), ...change })).toEqual(prices))

// A price of 118 is close to the ceiling of 120.00, so each row asks only about what it changes.
// In the lump sum row the demand is still priced by the ton, so the ceiling is not compared; the
// question comes from 64001 being above 64 × 1000.
test.each<[Partial<WaybillForm>, string]>([
  [{}, ''],
  [{ weight: '64.0000', transportCapacity: '640' }, '可供运力640吨，超过运输重量64吨。是否确认提交？'],
  [{ competeType: 1, weight: '64', quoteAmount: '64001' }, '金额超出正常水平，是否确认提交？'],
  [{ quotePrice: '11.8' }, '运输单价11.80元，与拦标价120.00元相差较大。是否确认提交？'],
])('a waybill with %o is asked about: "%s"', (change, question) =>
  expect(askedAboutWaybill({ ...waybill(), competeType: 0, quotePrice: '118', ...change }, { competeType: 0 })).toBe(
    question,
  ),
)

test('a waybill says who is to carry it, and for how much', () => {
  // Price and amount are sent as the form holds them: "12" stays although this is now a lump sum.
  // Nor does the demand's restriction to members carry over.
  const sent = waybillToCreate({ ...waybill(), competeType: 1 })
  expect(sent).toMatchObject({
    quoteCompanyId: 5,
    quoteUserId: 9,
    quoteUserName: '何远',
    userLabel: '13800000005(何远)',
    mobile: '13800000005',
    competeTypeName: '按总价',
    isSpecify: 1,
    specifyCompanyIds: '',
    publishDate: midnight(2),
    itemList: [
      { transportCapacity: '3.3333', quotePrice: '12', quoteAmount: '40.00', price: '120.00', attachmentIds: '33' },
    ],
  })
  // Empty days must become null, since parsing an empty text would give NaN.
  expect(waybillToCreate(newWaybill(user))).toMatchObject({ endTime: null, publishDate: null })
})
