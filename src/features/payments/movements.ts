/*
 * Turns the number codes of a money movement into labelled facts for display. Each code is looked
 * up in a fixed table of label and value: `paymentType` gives the direction, `feeType` the
 * purpose.
 */
import type { MoneyMovement } from '@/api/records/payment'
import { type Fact, fact, money, wide } from '@/components/records'
import { options } from '@/config/option'
import { getLabelName, showAmount, showTime } from '@/util/utils'

const directions = options(['收款', 0], ['付款', 1], ['冻结', 2], ['解冻', 3])

/**
 * The values jump from 11 to 101, so a purpose is found by its code, not by its place in the list.
 */
const purposes = options(
  ['店铺诚信金', 1],
  ['商品诚信', 2],
  ['履约金缴纳', 3],
  ['尾款缴纳', 4],
  ['违约金支付', 5],
  ['违约金到账', 6],
  ['尾款支付确认', 7],
  ['履约金支付', 8],
  ['尾款直接支付', 9],
  ['退款', 10],
  ['退款到账', 11],
  ['货款到账', 101],
  ['尾款支付', 102],
  ['运费到账', 103],
)

const paidBonds = options(['买方已缴纳', 1], ['卖方已缴纳', 2], ['双方已缴纳', 3])

export const purposeOf = ({ feeType }: MoneyMovement): string => getLabelName(feeType, purposes)

export const movementFacts = (movement: MoneyMovement): Fact[] => [
  fact('操作人：', movement.creator),
  wide('操作时间：', showTime(movement.receiveTime)),
  fact('支付类型：', getLabelName(movement.paymentType, directions)),
  fact('交易类型：', purposeOf(movement)),
]

/**
 * The unit is in the label, so the amount is passed without one.
 */
export const amountFact = ({ amount }: MoneyMovement): Fact => money('交易金额(元)：', showAmount(amount))

/** The text that says which of the two performance bonds are paid. */
export const bondText = (status: number | undefined): string => getLabelName(status, paidBonds)
