import { settleMethodsDefault } from '@/config/banks'

interface Wording {
  /** the note for companies, or that for people */
  kind?: 'B2B' | 'B2C'
  ending?: string
}

/** The question before a payment if the bank has a condition for it. Only the built-in banks have such notes. */
export function bankQuestion(
  bankName: string | undefined,
  { kind = 'B2C', ending = ',功能是否开通请联系银行了解详情' }: Wording = {},
): string {
  const note = settleMethodsDefault.find(bank => bank.label === bankName)?.[kind]
  return note ? `确认${bankName}${note}${ending}` : ''
}
