import type { DeliveryVehicle } from '@/api/records/delivery'
import { type Fact, fact, wide } from '@/components/records'
import type { Numeric } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { type RowsWith, sumsByUnit, sumText, type Units } from '@/util/sumsByUnit'
import { showWeight } from '@/util/utils'

const weightFact = (label: string, weight: Numeric, unit?: string): Fact =>
  fact(label, isEmpty(weight) ? undefined : showWeight(weight), unit)

/** The count and the weight of a line at one step: "发货数量：" and "发货重量：". */
export const amounts = (step: string, num: Numeric, weight: Numeric, { numUnit, weightUnit }: Units): Fact[] => [
  fact(`${step}数量：`, num, numUnit),
  weightFact(`${step}重量：`, weight, weightUnit),
]

/** The same, but shows "-" for 0. */
export const amountsIfAny = (step: string, num: Numeric, weight: Numeric, units: Units): Fact[] =>
  amounts(step, num || undefined, weight || undefined, units)

/**
 * The sums of all lines, one for each unit: "34件 / 57.231吨". The totals of their record count where the lines came
 * without them.
 */
export function sumsOf<Num extends string, Weight extends string>(
  lines: readonly (Units & { [Name in Num | Weight]?: Numeric })[],
  num: Num,
  weight: Weight,
  record?: Units & { [Name in Num | Weight]?: Numeric },
): string {
  const told = (field: Num | Weight) => (record && lines.every(line => line[field] === undefined) ? [record] : lines)
  return [
    sumText(sumsByUnit<Num>(told(num), num, 'numUnit')),
    sumText(sumsByUnit<Weight>(told(weight), weight, 'weightUnit'), showWeight),
  ].join(' / ')
}

/**
 * A figure of a record in a list. Each unit has a sum of its own, where the lines of the record came along with that
 * figure.
 */
function sumFact<Field extends string>(
  label: string,
  lines: RowsWith<Field>,
  [field, unitField]: readonly [Field, keyof Units],
  total: Fact,
  show: (total: number) => string = String,
): Fact {
  const told = (lines ?? []).filter(line => !isEmpty(line[field]))
  const sums = told.length ? sumsByUnit<Field>(told, field, unitField) : []
  if (!sums.length) return total
  return sums.length > 1 ? fact(label, sumText(sums, show)) : fact(label, show(sums[0].total), sums[0].unit)
}

/** How much a record in a list weighs so far. */
export function totalWeight<Field extends string>(
  step: string,
  lines: RowsWith<Field>,
  field: Field,
  { weight, weightUnit }: Units & { weight?: Numeric },
): Fact {
  const label = `${step}重量：`
  return sumFact(label, lines, [field, 'weightUnit'], weightFact(label, weight, weightUnit), showWeight)
}

/** How far a record in a list has got. */
export function totalFacts<Num extends string, Weight extends string>(
  step: string,
  lines: RowsWith<Num | Weight>,
  [num, weight]: readonly [Num, Weight],
  totals: Units & { num?: Numeric; weight?: Numeric },
): Fact[] {
  const label = `${step}数量：`
  return [
    sumFact<Num>(label, lines, [num, 'numUnit'], fact(label, totals.num, totals.numUnit)),
    totalWeight<Weight>(step, lines, weight, totals),
  ]
}

/** Facts about a vehicle for the buyer, who only has to recognise it. */
export const vehicleFacts = ({
  vehicleNo,
  driver,
  idCard,
  phone,
  startAddress,
  endAddress,
}: Partial<DeliveryVehicle>): Fact[] => [
  fact('车牌号：', vehicleNo),
  fact('司机姓名：', driver),
  wide('司机身份证号：', idCard),
  fact('联系方式：', phone),
  wide('发货地：', startAddress),
  wide('收货地：', endAddress),
]
