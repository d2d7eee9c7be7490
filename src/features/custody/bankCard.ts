import type { Check } from '@/composables/useForm'
import { isBankCardName, isBankCardNo, wideMobileReg } from '@/util/pcValidate'

/** A bank card on a form. */
export interface BankCard {
  bankCardNo: string
  bankName: string
  /** the code of the bank, found by the card's number */
  bankCode: string
  /** the phone number that the bank has for the card */
  reserveMobile: string
}

export const bankCardChecks: readonly Check<BankCard>[] = [
  ['bankCardNo', '银行卡号不能为空'],
  ['bankCardNo', '银行卡号不正确', ({ bankCardNo }) => !isBankCardNo(bankCardNo)],
  ['bankName', '所属银行不能为空'],
  ['bankName', '所属银行不正确', ({ bankName }) => !isBankCardName(bankName)],
  ['reserveMobile', '预留手机号不能为空'],
  ['reserveMobile', '预留手机号不正确', ({ reserveMobile }) => !wideMobileReg.test(reserveMobile)],
]

/**
 * Checks of the SMS code that opens or changes an account, or binds a card. Payments have other texts:
 * `bankCodeChecks`.
 */
export const accountCodeChecks: readonly Check<{ code: string }>[] = [
  ['code', '验证码不能为空'],
  ['code', '验证码不正确', ({ code }) => code.length < 6],
]

/** "6222 **** **** 0009" where the number is one. */
export function filterBankCardNo(bankCardNo: string | undefined = ''): string {
  return /^\d{9,}$/.test(bankCardNo) ? `${bankCardNo.slice(0, 4)} **** **** ${bankCardNo.slice(-4)}` : bankCardNo
}

/** The same in brackets, for the place after the bank's name. It doesn't break into two lines. */
export const bracketed = (bankCardNo?: string): string =>
  bankCardNo ? `(${filterBankCardNo(bankCardNo)})`.replace(/ /g, '\u00A0') : ''
