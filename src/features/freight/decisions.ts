import type { Answer } from '@/api/answer'
import type { Verdict } from '@/api/commands/freight'
import { portalApi } from '@/api/portalApi'
import type { FreightItem, Waybill } from '@/api/records/freight'
import type { PaymentOrder } from '@/api/records/payment'
import { tradeApi } from '@/api/tradeApi'
import { type Fact, fact, inOwnRow, money } from '@/components/records'
import { isDue } from '@/features/payments/isDue'
import type { PageLink } from '@/shell/pageLinks'
import { replacePage } from '@/shell/stack'
import { agreedFacts, carType, ceilingPrice, goodsNames, grouped, type TermsLine, tonPrice, tons, yuan } from './facts'
import { receiptNotice } from './notices'
import { withoutReceipt } from './receiptRows'
import { isLumpSum } from './vocabulary'

/** A step of one side on a waybill that the other side approves or refuses, for `DecisionPage`. */
export interface WaybillDecision<Data = unknown> {
  /** sent with the command that loads the waybill */
  isQuote?: 1
  /** the lines about the waybill, in their order */
  lines: readonly TermsLine[]
  /** fills in what the record lacks for these lines */
  named?: (waybill: Waybill) => Waybill
  itemFacts: (item: FreightItem, waybill: Waybill) => readonly Fact[]
  question: Record<Verdict, string>
  /** what is unusual about it, for the question before an approval */
  notice?: (waybill: Waybill) => string
  send: (quoteId: number, verdict: Verdict) => Promise<Answer<Data>>
  done: Record<Verdict, string>
  /** the list to return to */
  list: '/pages/waybill/index' | '/pages/myLogistics/quotationIndex'
  /** the next page after an approval, if not that list */
  next?: (waybill: Waybill) => Promise<void>
  /** the payment that an approval needs to take effect */
  due?: (data: Data) => PageLink | false
}

const terms: readonly TermsLine[] = [
  'goodsName',
  'deliveryTime',
  'endTime',
  'startAddress',
  'endAddress',
  'num',
  'deliveryPerson',
  'deliveryPhone',
  'receivePerson',
  'receivePhone',
  'settleType',
  'amount',
  'carRemark',
  'remark',
  'competeType',
  'transportType',
]

/** The provider approves a waybill that a shipper has created. A bond may be due afterwards. */
export const creation: WaybillDecision<PaymentOrder | null> = {
  isQuote: 1,
  lines: ['billCode', 'shipper', ...terms],
  named: waybill => ({
    ...waybill,
    billCode: waybill.billCode || '暂无',
    companyName: waybill.companyName || waybill.billCompanyName || '暂无',
  }),
  itemFacts: item =>
    [
      fact('品名：', item.breed || '暂无'),
      fact('规格：', item.spec || '暂无'),
      carType(item),
      fact('运输量(吨)：', grouped(item.weight, 4)),
      fact('可供运力(吨)：', grouped(item.transportCapacity, 4)),
      // The provider doesn't see the shipper's ceiling price.
      fact(isLumpSum(item) ? '拦标价(元)：' : '拦标价(元/吨)：', '-'),
      fact('运输单价(元/吨)：', grouped(item.quotePrice)),
      money('金额(元)：', grouped(item.quoteAmount)),
    ].map(inOwnRow),
  question: { 通过: '是否确认通过该运单', 驳回: '是否确认驳回该运单' },
  send: (quoteId, verdict) => tradeApi.confirm_bill({ quoteId, status: verdict === '通过' ? 1 : 0 }),
  done: { 通过: '运单通过', 驳回: '运单驳回成功' },
  list: '/pages/myLogistics/quotationIndex',
  due: info =>
    isDue(info) && {
      page: 'pages/sellerCenter/shopManage/performancePayment',
      query: { info, from: 'quotationIndex' },
    },
}

/** The shipper approves the vehicles that the provider will send. */
export const dispatch: WaybillDecision = {
  lines: ['demandCode', 'provider', ...terms],
  itemFacts: (item, waybill) => agreedFacts(item, waybill, waybill.competeType === 0),
  question: { 通过: '是否确认通过派车信息?', 驳回: '是否确认驳回派车信息？' },
  send: (id, status) => tradeApi.confirm_dlvy_quote_car({ id, status }),
  done: { 通过: '派车信息确认成功', 驳回: '派车信息驳回成功' },
  list: '/pages/waybill/index',
}

/** The shipper approves the receipts of what was delivered. */
export const receipts: WaybillDecision = {
  ...dispatch,
  question: { 通过: '是否确认通过回单信息?', 驳回: '是否确认驳回回单信息？' },
  notice({ dlvyReceiptInfoVOList, itemList, vehicleList }) {
    // Without any receipts here, nobody knows which are missing: they may have been decided on.
    const idle = dlvyReceiptInfoVOList?.length ? withoutReceipt(dlvyReceiptInfoVOList, vehicleList ?? []) : []
    return (
      receiptNotice(dlvyReceiptInfoVOList, itemList) +
      (idle.length ? `${idle.join('、')}没有回单，通过后不能再上传。` : '')
    )
  },
  send: (id, status) => tradeApi.confirm_dlvy_receipt_info({ id, status }),
  done: { 通过: '回单确认成功', 驳回: '回单驳回成功' },
  next: ({ billId, quoteCode }) => replacePage('/pages/waybill/detail', { id: billId!, quoteCode, type: 1 }),
}

/** The shipper approves other vehicles for a waybill under way. */
export const dispatchChange: WaybillDecision = {
  lines: ['billCode', 'provider', ...terms, 'demandPerson', 'quotePerson'],
  itemFacts: (item, waybill) => [
    ...goodsNames(item),
    tons('运输重量：', item.weight),
    ceilingPrice(item, waybill),
    carType(item),
    tons('可供运力：', item.transportCapacity),
    ...(isLumpSum(waybill) ? [] : [tonPrice('运输单价：', item.quotePrice)]),
    yuan('运输金额：', item.quoteAmount),
  ],
  question: { 通过: '是否确认通过派车变更信息', 驳回: '是否确认驳回派车变更信息' },
  send: (id, status) => portalApi.confirm_dlvy_quote_update({ id, status }),
  done: { 通过: '派车变更通过', 驳回: '派车变更驳回成功' },
  list: '/pages/waybill/index',
}
