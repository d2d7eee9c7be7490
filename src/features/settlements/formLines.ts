import type { Forfeits, ReverseTaxes, SentLine, SettledLine, WaitingLine } from '@/api/records/settlement'
import { type Fact, fact, wide } from '@/components/records'
import type { Check } from '@/composables/useForm'
import { bigAdd } from '@/util/bigNumberHelpers'
import { isDecimal, isZeroAmount } from '@/util/pcValidate'
import { omit } from '@/util/omit'
import { showTime, showWeight, toFixed } from '@/util/utils'
import { isDeductible, type Line, settledAmount, type Terms } from './arithmetic'
import { signedOf } from './notices'

/** A line of goods on the forms that settle an order or change a settlement. */
export interface FormLine extends Line {
  id?: number
  breed: string
  spec: string
  /** 1: it is ticked, and will be settled */
  isChecked: 0 | 1
  /** Trap: 1 means folded */
  expand: 0 | 1
  /** facts about the goods */
  facts: Fact[]
  unit: string
  /** what was signed for */
  signed?: number
  /** Nobody has weighed it, as some machines, so the weight can be 0. */
  isWeightless: boolean
  /** the loaded line: all its fields are sent back */
  loaded: Pick<
    SentLine,
    'transportItemId' | 'weightUnit' | 'deductionType' | 'deductionTypeName' | 'settlementApplyItemId'
  >
}

export interface FormTerms extends Terms {
  /** the order has a total price, so there is no price for a ton to enter */
  fixedPrice: boolean
}

const FORFEITS = ['oveForfeit', 'thiForfeit', 'obtForfeit', 'othForfeit'] as const satisfies (keyof Forfeits)[]
const TAXES = [
  'exclusiveTaxAmount',
  'vatPaid',
  'incomeTaxPaid',
  'surTaxPaid',
  'totalTaxPaid',
  'unVatPaid',
  'unIncomeTaxPaid',
  'unSurTaxPaid',
  'unTotalTaxPaid',
  'settlementPayment',
] as const satisfies (keyof ReverseTaxes)[]

const each = <Name extends string, Value>(names: readonly Name[], valueOf: (name: Name) => Value) =>
  Object.fromEntries(names.map(name => [name, valueOf(name)])) as Record<Name, Value>

/** How the money of a line is divided, besides its amount. Who decides on a settlement has read this, too. */
export const sharesOf = (line: Partial<Record<keyof Forfeits | keyof ReverseTaxes | 'handAmount', unknown>>) =>
  each(['handAmount', ...FORFEITS, ...TAXES], name => line[name])

const textOrNothing = (figure: number | undefined, places?: number): string =>
  !figure ? '' : places ? toFixed(figure, places) : String(figure)

/** A weight that didn't come isn't 0: the user has to enter it. */
const weightOf = (weight?: number): string => (weight === undefined ? '' : toFixed(weight, 4))

type Loaded = WaitingLine | SettledLine

/** The signed amounts. The two kinds of lines have different names for them. */
interface Signed {
  num?: number | string
  numUnit?: string
  weight?: number
  weightUnit?: string
}

function factsOf(loaded: Loaded, { num, numUnit, weight, weightUnit }: Signed): Fact[] {
  const scales = (label: string, weight?: number) => fact(label, showWeight(weight), loaded.weightUnit)
  return [
    fact('基础扣渣：', loaded.baseCinderRetention),
    fact('不合格料型：', loaded.unqualifiedMaterialType),
    wide('车牌号：', loaded.carNum),
    wide('起始运输时间：', showTime(loaded.startDeliveryTime)),
    wide('送达时间：', showTime(loaded.deliveriedTime)),
    fact('签收数量：', num, numUnit),
    fact('签收重量：', showWeight(weight), weightUnit),
    scales('皮重：', loaded.tareWeight),
    scales('毛重：', loaded.grossWeight),
  ]
}

/** The fields that both kinds of lines share. At first only the first line is unfolded. */
const commonOf = (loaded: Loaded, index: number) => ({
  id: loaded.id,
  breed: loaded.breed ?? '',
  spec: loaded.spec ?? '',
  type: loaded.type,
  transportWeightUnit: loaded.transportWeightUnit,
  grossWeight: loaded.grossWeight,
  tareWeight: loaded.tareWeight,
  cinderWeight: textOrNothing(loaded.cinderWeight, 4),
  ...each(FORFEITS, name => textOrNothing(loaded[name])),
  isChecked: 0 as const,
  expand: index ? (1 as const) : (0 as const),
})

/** Facts that are left out for merged goods, because these came with several vehicles. */
const OF_ONE_VEHICLE = ['车牌号：', '起始运输时间：', '送达时间：']

/**
 * A line that has not been settled, with the agreed price and the signed weight. Machines without a weight are settled
 * by their number.
 */
export function waitingLine(loaded: WaitingLine, index: number, isMerge: 0 | 1): FormLine {
  const { price, weightUnit } = loaded
  const weight = signedOf(loaded) ?? loaded.weight
  return {
    ...commonOf(loaded, index),
    ...each(TAXES, () => ''),
    handAmount: '',
    settleWeight: weightOf(weight),
    price: toFixed(price),
    amount: settledAmount(price, weight, loaded),
    unit: weightUnit || '吨',
    signed: weight,
    uncleaned: weight && bigAdd(weight, loaded.cinderWeight),
    isWeightless: weight !== undefined && !loaded.weight,
    facts: factsOf(loaded, loaded).filter(({ label }) => !isMerge || !OF_ONE_VEHICLE.includes(label)),
    loaded: { ...loaded, transportItemId: loaded.id, deductionTypeName: loaded.deductionTypeStr },
  }
}

/** A settled line to change. Its taxes stay until one of its numbers is changed. */
export function settledLine(loaded: SettledLine, index: number): FormLine {
  const {
    transportNum,
    transportNumUnit: numUnit,
    transportWeight: weight,
    transportWeightUnit: weightUnit,
    settleWeightUnit,
  } = loaded
  const signed = signedOf({ weight, num: transportNum, weightUnit }) ?? weight
  return {
    ...commonOf(loaded, index),
    ...each(TAXES, name => toFixed(loaded[name])),
    handAmount: String(loaded.handAmount ?? ''),
    settleWeight: weightOf(loaded.settleWeight),
    price: toFixed(loaded.settlePrice),
    amount: toFixed(loaded.settleAmount),
    unit: settleWeightUnit || '吨',
    signed,
    uncleaned: loaded.settleWeight && bigAdd(loaded.settleWeight, loaded.cinderWeight),
    isWeightless: signed !== undefined && !weight,
    facts: factsOf(loaded, { num: toFixed(transportNum), numUnit, weight, weightUnit }),
    loaded: {
      ...loaded,
      settlementApplyItemId: loaded.id,
      weightUnit: settleWeightUnit,
      deductionTypeName: loaded.deductionTypeStr,
    },
  }
}

const isSame = (one: string, other: string): boolean => one === other || (!!one && Number(one) === Number(other))

const ENTERED = ['breed', 'spec', 'price', 'handAmount', 'cinderWeight', 'settleWeight', 'amount'] as const

/** Whether the user has changed a line since it was filled in. */
export const isEdited = (line: FormLine, filled: FormLine): boolean =>
  [...ENTERED, ...FORFEITS, ...TAXES].some(name => !isSame(line[name], filled[name]))

/** The data to send for a line. */
export function sentLine({ loaded, ...form }: FormLine): SentLine {
  const line = omit(form, ['facts', 'unit', 'signed', 'uncleaned', 'isWeightless'])
  const numbers = each([...FORFEITS, ...TAXES], name => Number(line[name]) || 0)
  return { ...loaded, ...line, ...numbers, weight: line.settleWeight }
}

/** The checks of a ticked line. */
export function settledLineChecks(goods: FormLine, { taxed, fixedPrice }: FormTerms): Check<FormLine>[] {
  const AMOUNT = '金额请保留11位正整数,2位小数'
  const money = (name: 'vatPaid' | 'incomeTaxPaid' | 'surTaxPaid', missing: string): Check<FormLine>[] => [
    [name, missing],
    [name, AMOUNT, line => !isDecimal(line[name], 11, 2)],
  ]
  const WEIGHT = '重量请保留6位正整数,4位小数'
  return [
    ['breed', '请选择品名'],
    ['spec', '请输入规格'],
    ...(isDeductible(goods)
      ? ([
          ['cinderWeight', WEIGHT, line => !isDecimal(line.cinderWeight, 6, 4)],
          ...FORFEITS.flatMap((name): Check<FormLine>[] => [
            [name, '扣罚金额请保留13位正整数,2位小数', line => !isDecimal(line[name], 13, 2)],
            [name, '扣罚金额不能为0', line => isZeroAmount(line[name])],
          ]),
        ] satisfies Check<FormLine>[])
      : []),
    ['settleWeight', '请输入结算重量'],
    ['settleWeight', WEIGHT, line => !isDecimal(line.settleWeight, 6, 4)],
    ['settleWeight', '重量不能为0', line => !line.isWeightless && isZeroAmount(line.settleWeight)],
    ...(fixedPrice
      ? []
      : ([
          ['price', '请输入单价'],
          ['price', '结算单价请保留5位正整数,2位小数', line => !isDecimal(line.price, 5, 2)],
          ['price', '结算单价不能为0', line => isZeroAmount(line.price)],
        ] satisfies Check<FormLine>[])),
    ...(taxed
      ? ([
          ['handAmount', '请输入到手价'],
          ['handAmount', '到手价请保留5位正整数,2位小数', line => !isDecimal(line.handAmount, 5, 2)],
          ['handAmount', '到手价不能为0', line => isZeroAmount(line.handAmount)],
        ] satisfies Check<FormLine>[])
      : []),
    ['amount', '请输入结算金额'],
    ['amount', '扣罚金额不能超过物资金额', line => Number(line.amount) < 0],
    ['amount', AMOUNT, line => !isDecimal(line.amount, 11, 2)],
    ['amount', '金额不能为0', line => isZeroAmount(line.amount)],
    ...(taxed
      ? [
          ...money('vatPaid', '请输入代扣增值税额'),
          ...money('incomeTaxPaid', '请输入代扣个人所得税额'),
          ...money('surTaxPaid', '请输入代扣附加税额'),
        ]
      : []),
  ]
}
