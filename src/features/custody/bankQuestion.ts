import { settleMethodsDefault } from '@/config/appConfig'

interface Wording {
  /** what the bank wants of companies, or else of people */
  kind?: 'B2B' | 'B2C'
  ending?: string
}

/** Asked where a bank wants something of its customers before they can pay. Only the built-in banks have notes. */
export function bankQuestion(
  bankName: string | undefined,
  { kind = 'B2C', ending = ',功能是否开通请联系银行了解详情' }: Wording = {},
): string {
  const note = settleMethodsDefault.find(bank => bank.label === bankName)?.[kind]
  return note ? `确认${bankName}${note}${ending}` : ''
}
