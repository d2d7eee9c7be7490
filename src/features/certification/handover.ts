import type { UserRecord } from '@/api/records/user'
import { maskedPhone } from '@/util/filterPhone'

/**
 * For the question before a company's data are changed. Trap: the platform takes whoever sends them for the one who acts
 * for the company from then on, and sends its codes to that phone, also if only a branch's name was corrected.
 */
export const handoverNotice = (what: string, before: string | undefined, { mobile }: Partial<UserRecord>): string =>
  before && mobile && before !== mobile ? `${what}将由${maskedPhone(before)}变更为${maskedPhone(mobile)}。` : ''
