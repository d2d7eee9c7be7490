import type { Contact } from '@/api/commands/lookups'
import type { Booking, ProxyCompany } from '@/api/records/booking'
import type { Attachments } from '@/composables/useAttachments'
import type { Check } from '@/composables/useForm'
import { bigDivide, bigMultipy } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { countReg, isZeroAmount } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'

/** The form to book a supply. Its numbers are texts, as typed. */
export interface BookingForm {
  /** the buyer's contact */
  contact?: Contact
  /** the company that settles for a natural person, and its contact */
  proxy?: ProxyCompany
  proxyContact?: Contact
  remark?: string
  attachments: Attachments
  breed: string
  spec: string
  price: string
  /** the tax rate of the price, in per cent */
  rate: number
  deliveryType: number
  sellerMaterialName: string
  deliveryCity: string
  buyerMaterialName: string
  transportCity: string
  num: string
  numUnit: string
  weight: string
  weightUnit: string
}

/** The facts that the form starts with and doesn't change. */
interface BookingHead {
  createTime: number
  /** as the page's query has it */
  companyId: string
  companyName: string
}

/**
 * The rules for natural persons whose sale a company settles. They depend on the tax rate of the buyer's shop in per
 * cent.
 */
export const proxyRules = (shopRate: number) => ({
  offered: ![1, 6, 9].includes(shopRate),
  required: ![3, 13].includes(shopRate),
  /** the label of that company */
  name: shopRate === 13 ? '公司' : '客户',
})

/** Whether a company settles the sale, which it does by the simple levy. */
export const isSimpleLevy = ({ proxy }: Pick<BookingForm, 'proxy'>): boolean => !isEmpty(proxy?.companyId)

/** Per cent. */
export const taxRateOf = (form: Pick<BookingForm, 'proxy' | 'rate'>): number => (isSimpleLevy(form) ? 3 : form.rate)

/** The amount in yuan; empty without a weight. */
export const bookedAmount = ({ price, weight }: Pick<BookingForm, 'price' | 'weight'>): string =>
  price && weight ? toFixed(bigMultipy(price, weight)) : ''

/** The checks of the form. Without `proxies` it needs no company that settles. */
export const bookingChecks = (
  form: BookingForm,
  proxies?: Pick<ReturnType<typeof proxyRules>, 'required' | 'name'>,
): Check<BookingForm>[] => [
  ['contact', '请选择联系方式'],
  ...(proxies?.required ? ([['proxy', `请选择我的${proxies.name}`]] satisfies Check<BookingForm>[]) : []),
  ...(proxies && isSimpleLevy(form)
    ? ([['proxyContact', `请选择${proxies.name}联系人`]] satisfies Check<BookingForm>[])
    : []),
  ['breed', '请选择品名'],
  ['spec', '请输入规格'],
  ['sellerMaterialName', '请输入卖家料场'],
  ['deliveryCity', '请选择发货地'],
  ['buyerMaterialName', '请输入买家料场'],
  ['transportCity', '请输入收货地'],
  ['num', '数量不能为0', ({ num }) => isZeroAmount(num)],
  ['num', '数量保留6位正整数', ({ num }) => !countReg.test(num)],
  ['weight', '请输入重量'],
  ['weight', '重量不能为0', ({ weight }) => Number(weight) === 0],
  ['weight', '重量请保留6位正整数,4位小数', ({ weight }) => !/^\d{1,6}(\.\d{1,4})?$/.test(weight)],
]

export function bookingOf(form: BookingForm, head: BookingHead): Booking {
  const { contact, proxy, proxyContact, remark, attachments } = form
  const {
    breed,
    num,
    weight,
    deliveryCity,
    transportCity,
    spec,
    sellerMaterialName,
    buyerMaterialName,
    price,
    numUnit,
    weightUnit,
  } = form
  return {
    userId: contact!.id,
    userName: contact!.name,
    mobile: contact!.mobile,
    createTime: head.createTime,
    companyId: head.companyId,
    companyName: head.companyName,
    companyProxyId: proxy?.companyId ?? '',
    companyProxyName: proxy?.companyName ?? '',
    deliveryType: form.deliveryType,
    deliverySupplyType: isSimpleLevy(form) ? 1 : 0,
    proxyUserId: proxyContact?.id ?? '',
    proxyUserName: proxyContact?.name ?? '',
    proxyUserPhone: proxyContact?.mobile ?? '',
    attachmentIds: attachments.ids,
    taxRate: bigDivide(taxRateOf(form), 100),
    remark,
    itemList: [
      {
        amount: bookedAmount(form),
        baseCinderRetention: '',
        breed,
        num,
        weight,
        deliveryCity,
        transportCity,
        spec,
        sellerMaterialName,
        buyerMaterialName,
        price,
        numUnit,
        weightUnit,
        unqualifiedMaterialType: '',
      },
    ],
    vehicleInfoDTOS: [],
  }
}
