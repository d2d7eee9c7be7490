import Big from 'big.js'
import type { SignFor } from '@/api/commands/pickUps'
import type { SignForDetail, SignForItem } from '@/api/records/delivery'
import type { Fact } from '@/components/records'
import type { Check } from '@/composables/useForm'
import { fieldChecks, isDecimal, isNum } from '@/util/pcValidate'
import { sumsByUnit, sumText } from '@/util/sumsByUnit'
import { toFixed } from '@/util/utils'
import { excessNotice } from './excess'
import { canBeSome, type Stock } from './pieces'
import { restText } from './rest'

/** A line of delivered goods. Count and weight to sign for are texts, as typed. All other fields are kept. */
export interface SignForLine extends Omit<SignForItem, 'num' | 'weight' | 'price'> {
  num: string
  weight: string
  price: string
  /** the count that was signed for, if that is corrected now */
  curSignNum?: number
  curSignWeight?: number
}

/** The fields that are needed to sign for goods, and to correct that. */
export type Arrival = Pick<SignForDetail, 'orderCode' | 'deliveryType' | 'vehicleInfoList' | 'backBillLAttachmentList'>

/** The first content of the form, and the texts that differ between signing and correcting. */
export interface SignForEntry {
  head: readonly Fact[]
  lines: SignForLine[]
  remark: string
}

/** The data that both send. */
export type Signed = SignFor

export const shippedOf = ({ deliverNum, deliverWeight, perWeight }: SignForLine): Stock => ({
  num: deliverNum,
  weight: deliverWeight,
  perPiece: perWeight,
})

/** Whether the seller can have weighed the line. Machines come with a weight of 0. */
export const canHaveWeight = (line: SignForLine): boolean => canBeSome(shippedOf(line)) && line.deliverWeight !== 0

export const signForLine = (item: SignForItem, num?: number, weight?: number): SignForLine => ({
  ...item,
  num: num || (num === 0 && !weight) ? String(num) : '',
  weight: weight === undefined ? '' : new Big(weight).round(3, Big.roundDown).toString(),
  price: toFixed(item.price),
})

/** The checks of a line, of which so much was shipped. An uncounted line comes with a count of 0. */
export function signedLineChecks(line: SignForLine): Check<SignForLine>[] {
  const { deliverNum, deliverWeight } = line
  if (!canBeSome(shippedOf(line))) return []
  const counted: Check<SignForLine>[] = [
    ...fieldChecks('num', isNum),
    ['num', `请输入不大于${deliverNum}的值`, ({ num }) => !!deliverNum && Number(num) > deliverNum],
  ]
  if (!canHaveWeight(line)) return [['num', '请输入数量'], ...counted]
  return [
    ...counted,
    ['weight', '请输入重量'],
    ['weight', '重量请保留10位正整数,3位小数', ({ weight }) => !isDecimal(weight, 10, 3)],
    ['weight', '重量不能为0', ({ num, weight }) => !!deliverWeight && Number(num) > 0 && Number(weight) === 0],
    ['weight', `请输入不大于${deliverWeight}的值`, ({ weight }) => Number(weight) > (deliverWeight ?? Infinity)],
  ]
}

/** The error if nothing is signed for. Single lines may be 0. Lines that were not weighed need a count. */
export function nothingSigned(lines: readonly SignForLine[]): string | undefined {
  const isSigned = ({ num, weight, deliverWeight }: SignForLine) =>
    Number(weight) > 0 || (!deliverWeight && Number(num) > 0)
  if (lines.some(isSigned)) return
  return lines.some(canHaveWeight) || !lines.some(({ deliverNum }) => deliverNum)
    ? '签收重量需大于0'
    : '签收数量需大于0'
}

/** What was shipped, but isn't signed for. Two scales never agree to the kilogram. */
const notSigned = (lines: readonly SignForLine[]): string =>
  restText(
    lines.map(({ deliverNum = 0, deliverWeight = 0, num, weight, ...units }) => ({
      ...units,
      num: deliverNum,
      weight: deliverWeight,
      doneNum: num,
      doneWeight: weight,
    })),
  )

/** What the seller hasn't shipped of a pick-up. Trap: signing closes it, also if another truck was to come. */
const notShipped = (lines: readonly SignForLine[]): string =>
  restText(
    lines.map(line => ({
      ...line,
      num: line.deliveryNum,
      weight: line.deliveryWeight,
      doneNum: line.deliverNum ?? line.deliveryNum,
      doneWeight: line.deliverWeight ?? line.deliveryWeight,
    })),
  )

/** The question before signing, with the sums and warnings. */
export function signForQuestion(lines: readonly SignForLine[]): string {
  const num = sumText(sumsByUnit(lines, 'num', 'numUnit'))
  const weight = sumText(sumsByUnit(lines, 'weight', 'weightUnit'))
  const isFirst = !lines.some(line => 'curSignNum' in line)
  const missing = isFirst && notSigned(lines)
  const waits = isFirst && notShipped(lines)
  return [
    excessNotice(
      '签收',
      lines.map(line => ({ ...line, billed: line.deliveryWeight })),
    ),
    `本次签收数量${num}，签收重量${weight}。`,
    missing ? `比发货少${missing}，以后不能再签收。` : '',
    waits ? `另有${waits}尚未发货，签收后不能再提。` : '',
    '是否确认提交?',
  ].join('')
}
