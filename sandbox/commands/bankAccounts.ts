import type { BankAccountCommands } from '../../src/api/commands/bankAccounts.ts'
import { type Handlers, need, Reply } from '../contract.ts'
import { companyRecordOf } from '../world/certifications.ts'
import { checkBankCode, sendBankCode } from '../world/codes.ts'
import { companies } from '../world/companies.ts'
import { accountOf, balancesOf } from '../world/custody.ts'
import { proveTypeOf } from '../world/people.ts'
import { endSessions } from '../world/sessions.ts'

export const bankAccounts: Handlers<BankAccountCommands> = {
  certify_detail_no_auth: ({ id }) => ({ companyInfoDetailVO: companyRecordOf(companies.find(company => String(company.id) === id)) }),
  getBankList: () => [
    { bankCode: 'ICBC', bankName: '工商银行' },
    { bankCode: 'JSBC', bankName: '江苏银行' },
    { bankCode: 'HBCB', bankName: '河北银行' },
  ],

  get_account_amount_bank(_, user) {
    const account = accountOf(user)
    return account ? balancesOf(account) : { proveType: proveTypeOf(user) }
  },

  get_mobile_verification_code_lf(request) {
    need(request, 'transtype', 'userphone')
    return { smsid: sendBankCode() }
  },
  certify_cancel(request, user) {
    checkBankCode(request)
    Object.assign(user, { certified: false, bankUserId: '', bankCardNo: '', reserveMobile: '' })
    endSessions(user)
    return new Reply(null, { mess: '注销成功，请重新登录' })
  },
}
