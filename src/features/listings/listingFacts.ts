/*
 * Turns a listing into the labelled facts that its owner sees. The `side` supplies the labels and
 * says which fields hold the yard and the place, so one function serves both sides; material facts
 * are added only for type 1. `tradedFacts` adds the traded amounts, and can also be used alone
 * with rows that have just the fields of `Traded`.
 */
import type { Listing } from '@/api/records/listing'
import { type Fact, fact, money, strongest, wide } from '@/components/records'
import { percentOf, showAmount, timestampToString } from '@/util/utils'
import { priceUnit, quantityText, tradingUnit, UNLIMITED, weightText } from './quantity'
import type { ListingSide } from './sides'

/** Facts about a listing, for its owner's list. */
export function listingFacts(row: Listing, side: ListingSide, traded: boolean): Fact[] {
  const { weightUnit } = row
  const style = { places: 3, unlimitedFirst: side.type === 1 }
  // Without a limit on the weight, both bounds read `UNLIMITED`, whatever numbers the row has.
  // Otherwise they are shown in the listing's own weight unit.
  const bound = (weight: Listing['minTradeWeight']) =>
    weightUnit === UNLIMITED ? UNLIMITED : weightText(weight, weightUnit, 3)
  return [
    fact('规格：', row.spec),
    strongest(fact(`${side.listed}量：`, quantityText(row, style))),
    ...tradedFacts(row, side, traded),
    fact(`${side.yardLabel}：`, row[side.yard]),
    wide(`${side.placeLabel}：`, row[side.place]),
    fact(`${side.listed}编号：`, row.resourceCode),
    fact(`${side.dateLabel}：`, timestampToString(row.startTime)),
    fact('截止日期：', timestampToString(row.endTime)),
    ...(side.type === 1
      ? [fact('基础扣渣：', row.baseCinderRetention), fact('不合格料型：', row.unqualifiedMaterialType)]
      : []),
    fact('最少交易量：', bound(row.minTradeWeight)),
    fact('最大交易量：', bound(row.maxTradeWeight)),
    fact('交货截止日：', timestampToString(row.deliveryEndTime)),
    fact('验货截止日：', timestampToString(row.transportEndTime)),
    fact('税率：', percentOf(row.taxRate)),
    fact('交货方式：', row.deliveryTypeStr),
    money(`${side.priceLabel}：`, `￥${showAmount(row.price)}`, priceUnit(tradingUnit(row))),
  ]
}

/**
 * Either locked amount is enough for a fact: a `lockWeight` of 2.5 with no `lockNum` shows one,
 * while 0 in both shows none unless `always` is set.
 */
type Traded = Pick<Listing, 'lockNum' | 'lockWeight' | 'numNull' | 'numUnit' | 'weightUnit' | 'minTradeWeightUnit'>

/** What has been traded of a listing, if anything has. */
export const tradedFacts = (row: Traded, side: ListingSide, always = false): Fact[] =>
  always || row.lockNum || row.lockWeight ? [fact(side.tradedLabel, tradedText(row))] : []

/** The traded amounts. An unlimited demand has them too, in its trading unit. */
const tradedText = (row: Traded): string =>
  quantityText(
    {
      num: row.lockNum,
      numUnit: row.numUnit,
      numNull: row.numNull || row.numUnit === UNLIMITED,
      weight: row.lockWeight ?? 0,
      weightUnit: tradingUnit(row),
    },
    { places: 3 },
  )
