import Big from 'big.js'
import type { SignFor } from '@/api/commands/pickUps'
import type { SignForDetail, SignForItem } from '@/api/records/delivery'
import type { Fact } from '@/components/records'
import type { Check } from '@/composables/useForm'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { isDecimal, isInteger } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'

/** A line of what came. Count and weight to sign for are held as typed; what else it came with stays. */
export interface SignForLine extends Omit<SignForItem, 'num' | 'weight' | 'price'> {
  num: string
  weight: string
  price: string
  /** signed for so far, where that is corrected */
  curSignNum?: number
  curSignWeight?: number
}

/** What the sign-for and its change both read. */
export type Arrival = Pick<SignForDetail, 'deliveryType' | 'vehicleInfoList' | 'backBillLAttachmentList'>

/** What the form begins with, and what each of the two says in its own way. */
export interface SignForEntry {
  head: readonly Fact[]
  lines: SignForLine[]
  remark: string
  /** of the totals */
  numUnit?: string
  weightUnit?: string
}

/** What both send. */
export type Signed = SignFor

const textOf = (amount: number | undefined): string => (amount ? String(amount) : '')

export const signForLine = (item: SignForItem, num: number, weight: number): SignForLine => ({
  ...item,
  num: textOf(num),
  weight: textOf(weight),
  price: toFixed(item.price),
})

const isCount = (num: string): boolean => isInteger(num) && num.length <= 6

export const lineChecks = ({ deliverNum, deliverWeight }: SignForLine): Check<SignForLine>[] => [
  ['num', '最多为6位正整数', ({ num }) => !isCount(num)],
  ['num', `请输入不大于${deliverNum}的值`, ({ num }) => Number(num) > deliverNum],
  ['weight', '请输入重量'],
  ['weight', '重量请保留10位正整数,3位小数', ({ weight }) => !isDecimal(weight, 10, 3)],
  ['weight', '重量不能为0', ({ weight }) => weight === '0'],
  ['weight', `请输入不大于${deliverWeight}的值`, ({ weight }) => Number(weight) > deliverWeight],
]

/**
 * What so many pieces weigh. Where that can't be known the weight stays: 0.000 would pass, and sign for goods as
 * nothing. Rounded up it could exceed what was shipped, and signing for everything would be refused.
 */
export function weightByCount({
  num,
  weight,
  perWeight,
  deliverWeight,
}: Pick<SignForLine, 'num' | 'weight' | 'perWeight' | 'deliverWeight'>): string {
  if (!num || !isCount(num) || !(Number(perWeight) > 0)) return weight
  const counted = toFixed(bigMultipy(num, perWeight), 3)
  return Number(counted) > deliverWeight ? new Big(deliverWeight).toFixed(3, Big.roundDown) : counted
}
