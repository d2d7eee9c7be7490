/*
 * Checks the booking form from both ends: which complaint comes first for a given entry, and what
 * is sent for a valid form. Each case changes a few fields of one complete form. The rules for a
 * company that settles come in only where a case names the tax rate of the shop.
 */
import { expect, test } from 'vitest'
import type { Attachments } from '@/composables/useAttachments'
import { firstWrong } from '@/composables/useForm'
import { bookingChecks, type BookingForm, bookingOf, proxyRules } from './booking'

const contact = { id: 5, name: '韩雪', mobile: '13800000040' }
const proxy = { companyId: 8, companyName: '汇顺再生资源服务有限公司' }
/**
 * Valid as it stands: the number of pieces may be empty, the weight may not. The attachments are a
 * stub, of which `bookingOf` reads only `ids`.
 */
const form: BookingForm = {
  contact,
  attachments: { ids: '3,4', items: [], check: () => undefined } as unknown as Attachments,
  breed: '轻薄料',
  spec: '1-3mm',
  price: '1000.75',
  rate: 1,
  deliveryType: 1,
  sellerMaterialName: '自家料场',
  deliveryCity: '滁州',
  buyerMaterialName: '浦口料场',
  transportCity: '南京浦口',
  num: '',
  numUnit: '件',
  weight: '2.5000',
  weightUnit: '吨',
}

// Only the first complaint counts, so the order of the checks matters: an empty weight would also
// equal 0, but is asked for first. At a shop rate of 5 the settling company is required, at 3 and
// 13 it isn't. Once one is chosen, its contact is needed as well, and 13 changes its label from 客户
// to 公司.
test.each<[entered: Partial<BookingForm>, wrong: string | undefined, shopRate?: number]>([
  [{}, undefined],
  [{ contact: undefined }, '请选择联系方式'],
  [{ deliveryCity: '' }, '请选择发货地'],
  [{ price: '0.00' }, undefined],
  [{ num: '0' }, '数量不能为0'],
  [{ weight: '' }, '请输入重量'],
  [{ weight: '0' }, '重量不能为0'],
  [{ weight: '1.23456' }, '重量请保留6位正整数,4位小数'],
  // for natural persons
  [{}, undefined, 13],
  [{}, '请选择我的客户', 5],
  [{ proxy }, '请选择公司联系人', 13],
  [{ proxy }, '请选择客户联系人', 3],
  [{ proxy, proxyContact: contact }, undefined, 3],
])('entered %o: %s', (entered, wrong, shopRate) => {
  const data = { ...form, ...entered }
  expect(firstWrong(data, bookingChecks(data, shopRate ? proxyRules(shopRate) : undefined))?.text).toBe(wrong)
})

// The amount is 1000.75 × 2.5 = 2501.875, rounded to 2501.88. The rate of 1 per cent goes out as
// the fraction 0.01.
test('a booking goes out at the rate of the price, and through a company that settles at 3 %', () => {
  const head = { createTime: 1, companyId: '9', companyName: '江汇再生资源有限公司' }
  const booking = bookingOf(form, head)
  // The trip through JSON leaves what a request body can carry; the undefined `remark` drops out.
  expect(JSON.parse(JSON.stringify(booking))).toEqual({
    userId: 5,
    userName: '韩雪',
    mobile: '13800000040',
    createTime: 1,
    companyId: '9',
    companyName: '江汇再生资源有限公司',
    companyProxyId: '',
    companyProxyName: '',
    deliveryType: 1,
    deliverySupplyType: 0,
    proxyUserId: '',
    proxyUserName: '',
    proxyUserPhone: '',
    attachmentIds: '3,4',
    taxRate: 0.01,
    vehicleInfoDTOS: [],
    itemList: [
      {
        amount: '2501.88',
        baseCinderRetention: '',
        breed: '轻薄料',
        num: '',
        weight: '2.5000',
        deliveryCity: '滁州',
        transportCity: '南京浦口',
        spec: '1-3mm',
        sellerMaterialName: '自家料场',
        buyerMaterialName: '浦口料场',
        price: '1000.75',
        numUnit: '件',
        weightUnit: '吨',
        unqualifiedMaterialType: '',
      },
    ],
  })
  // The form still says 1 per cent, but a chosen company overrides it with 3, hence 0.03.
  expect(bookingOf({ ...form, proxy, proxyContact: contact }, head)).toMatchObject({
    companyProxyId: 8,
    deliverySupplyType: 1,
    proxyUserId: 5,
    proxyUserPhone: '13800000040',
    taxRate: 0.03,
  })
})
