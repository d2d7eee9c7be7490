import type { QuotedItem } from '@/api/commands/freight'
import type { FreightItem, FreightTerms } from '@/api/records/freight'
import { type Fact, fact } from '@/components/records'
import type { Check } from '@/composables/useForm'
import { bigAdd, bigDivide, bigMultipy } from '@/util/bigNumberHelpers'
import { amountChecks, isDecimal, isZeroAmount } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'
import { carType, ceilingPrice, goodsNames, type TermsLine, tonPrice, tons, yuan } from './facts'
import { isLumpSum } from './vocabulary'

/** A provider's offer for a demand, and the facts about it on the forms. */

/** The lines after the number of the demand or waybill. */
export const quotedLines: readonly TermsLine[] = [
  'goodsName',
  'shipper',
  'num',
  'deliveryPerson',
  'deliveryPhone',
  'receivePerson',
  'receivePhone',
  'deliveryTime',
  'endTime',
  'settleType',
  'amount',
  'startAddress',
  'endAddress',
  'carRemark',
  'competeType',
  'transportType',
  'demandPerson',
  'quotePerson',
  'remark',
]

type Terms = Pick<FreightTerms, 'competeType'>

/** Facts about the goods. `withRate` adds by how much a quote may exceed the ceiling price. */
export const wantedFacts = (item: FreightItem, terms: Terms, withRate = false): Fact[] => [
  ...goodsNames(item),
  tons('待供运力：', item.waitWeight),
  ceilingPrice(item, terms),
  ...(withRate ? [fact('拦标价上限：', item.maxPriceRate, '%')] : []),
  carType(item),
]

/** Facts about the offer. */
export const quotedFacts = (item: FreightItem, terms: Terms): Fact[] => [
  yuan('金额：', item.quoteAmount),
  tons('可供运力：', item.transportCapacity),
  ...(isLumpSum(terms) ? [] : [tonPrice('运输单价：', item.quotePrice)]),
]

/** An offer for one item, as typed. */
export interface Offer {
  transportCapacity: string
  quotePrice: string
  quoteAmount: string
}

const typed = (value?: number) => String(value ?? '')

export const newOffer = ({ transportCapacity, quotePrice }: FreightItem): Offer => ({
  transportCapacity: typed(transportCapacity),
  quotePrice: typed(quotePrice),
  quoteAmount: '',
})

/** The amount of an offer: the typed lump sum, or price × weight, unrounded. */
export const offeredAmount = ({ quotePrice, transportCapacity, quoteAmount }: Offer, terms: Terms): number | string =>
  isLumpSum(terms) ? quoteAmount : bigMultipy(quotePrice, transportCapacity)

export const offerToSend = (item: FreightItem, offer: Offer, terms: Terms): QuotedItem => ({
  ...item,
  ...(isLumpSum(terms)
    ? { transportCapacity: item.weight }
    : { transportCapacity: offer.transportCapacity, quotePrice: offer.quotePrice }),
  quoteAmount: offeredAmount(offer, terms),
  demandItemId: item.id,
  id: '',
})

/** The highest price that a quote may have: "110.00". */
const capOf = ({ price, maxPriceRate }: FreightItem): string =>
  toFixed(bigMultipy(price, bigAdd(1, bigDivide(maxPriceRate, 100))))

export function offerChecks(item: FreightItem, terms: Terms): Check<Offer>[] {
  const cap = capOf(item)
  const upToCap = (field: 'quotePrice' | 'quoteAmount'): Check<Offer> => [
    field,
    `请输入不超过${cap}的数值`,
    // Without a price or a rate there is no cap.
    offer => !!item.price && item.maxPriceRate !== undefined && Number(offer[field]) > Number(cap),
  ]
  return isLumpSum(terms)
    ? [['quoteAmount', '请输入金额'], ...amountChecks('quoteAmount', 6), upToCap('quoteAmount')]
    : [
        ['transportCapacity', '请输入可供运力'],
        [
          'transportCapacity',
          '重量请保留5位正整数,4位小数',
          ({ transportCapacity }) => !isDecimal(transportCapacity, 5, 4),
        ],
        ['transportCapacity', '可供运力不能为0', ({ transportCapacity }) => isZeroAmount(transportCapacity)],
        ['quotePrice', '请输入运输单价'],
        ['quotePrice', '单价请保留3位正整数,2位小数', ({ quotePrice }) => !isDecimal(quotePrice, 3, 2)],
        ['quotePrice', '运输单价不能为0', ({ quotePrice }) => isZeroAmount(quotePrice)],
        upToCap('quotePrice'),
      ]
}

/**
 * Whether an offer is above the ceiling price. That is allowed up to the cap, but the provider is asked to confirm it.
 */
export const isAboveCeiling = ({ price }: FreightItem, { quotePrice }: Offer, terms: Terms): boolean =>
  !isLumpSum(terms) && !!price && Number(quotePrice) > price
