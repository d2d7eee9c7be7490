/*
 * Answers the commands for custody accounts, bank cards, codes by phone and withdrawals.
 * accountOf() finds the user's money, while cardOf() finds the card, which is kept with the person
 * or the company. Commands that change a card or draw cash pass the request to checkBankCode()
 * before they change anything. Amounts in requests are in hundredths, those handed to freeze() are
 * not.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { bankOfCard, banks } from '../world/banks.ts'
import { isWithin, pageOf } from '../world/basics.ts'
import { companyRecordOf } from '../world/certifications.ts'
import { checkBankCode, checkCode, sendBankCode } from '../world/codes.ts'
import { companies } from '../world/companies.ts'
import { memberAccountOf } from '../world/companyAccounts.ts'
import { accountOf, balancesOf, freeze, holderOf, orderAtBank, tryAtBank } from '../world/custody.ts'
import { type Person, proveTypeOf } from '../world/people.ts'
import { personAccountOf } from '../world/personAccounts.ts'

/** The card or bank account for withdrawals. */
function cardOf(user: Person) {
  const holder = holderOf(user)
  // A holder is a person or a company, and only the person's record has the field "mobile". The
  // two keep the card under different names, which are made equal here; whatever is missing
  // becomes an empty text.
  if ('mobile' in holder) {
    const { bankCardNo = '', bankName = '', reserveMobile = '' } = personAccountOf(holder) ?? {}
    return { bankCardNo, bankName, reserveMobile }
  }
  const { companyBankNo, branchBankName, reserveMobile } = memberAccountOf(holder)
  return { bankCardNo: companyBankNo ?? '', bankName: branchBankName ?? '', reserveMobile: reserveMobile ?? '' }
}

export const bankAccounts = {
  // The id comes as text, so the company's is turned into text to compare them.
  certify_detail_no_auth: ({ id }) => ({
    companyInfoDetailVO: companyRecordOf(companies.find(company => String(company.id) === id)),
  }),
  getBankList: () => banks.map(({ bank, bankName }) => ({ bankCode: bank, bankName })),

  get_bank_account_info(_, user) {
    const account = accountOf(user)
    const proveType = proveTypeOf(user)
    // Without an account only the kind of proof is told, and no balances.
    if (!account) return { proveType }
    const { name, bankUserId, usableamount } = balancesOf(account)
    return { name, bankUserId, usableamount, proveType, ...cardOf(user) }
  },
  get_account_amount_bank(_, user) {
    const account = accountOf(user)
    const proveType = proveTypeOf(user)
    if (!account) return { proveType }
    const { bankCardNo, reserveMobile } = cardOf(user)
    return { ...balancesOf(account), bankCardNo, reserveMobile, proveType }
  },

  page_user_bank_flow(query, user) {
    need(query, 'transtypeName', 'startTime', 'endTime', 'platType')
    // Someone without an account gets an empty page, not a refusal. The filter also makes a copy,
    // so sorting below leaves the account's own flows in their order.
    const flows =
      accountOf(user)?.flows.filter(
        ({ transtype, ordertime }) =>
          (!query.transtype || transtype === query.transtype) && isWithin(ordertime, query.startTime, query.endTime),
      ) ?? []
    return pageOf(
      flows.sort((a, b) => b.ordertime - a.ordertime),
      query,
    )
  },

  get_mobile_verification_code_lf(request, user) {
    need(request, 'transtype', 'userphone')
    const { transtype, bankUserId } = request
    const { company } = user
    // These two types each belong to one account: 860021 must name the company's
    // reservedBankUserId and 860022 its bankUserId. Other types aren't compared.
    if (
      (transtype === 860021 && bankUserId !== company?.reservedBankUserId) ||
      (transtype === 860022 && bankUserId !== company?.bankUserId)
    )
      throw refuse('会员账户不存在')
    return { smsid: sendBankCode(user) }
  },

  get_bank_card({ mobile, checkCode: code }, user) {
    checkCode(mobile, 10, code)
    const { bankCardNo, bankName } = cardOf(user)
    // The name comes from the account, the card from cardOf(), so a user without an account is
    // refused even with a card.
    return { name: balancesOf(found(accountOf(user), '请先开通存管账户')).name, bankCardNo, bankName }
  },
  get_bank_name_by_card_no_lf: ({ bankCardNo }) => found(bankOfCard(bankCardNo), '无法识别该银行卡号'),
  personal_bind_bank_card(request, user) {
    need(request, 'bankCardNo', 'bankName', 'bankCode', 'reserveMobile')
    checkBankCode(request)
    // A user has one card at a time: another can be bound only after the old one is unbound.
    if (user.bankCardNo) throw refuse('请先解绑原银行卡')
    // Only the number and the phone are stored on the user, though the request must also name the
    // bank.
    Object.assign(user, { bankCardNo: request.bankCardNo, reserveMobile: request.reserveMobile })
  },
  /** The phone number stays. */
  personal_un_bind_bank_card(request, user) {
    checkBankCode(request)
    user.bankCardNo = ''
  },

  /** Freezes the money, which arrives on the next day. */
  draw_cash_bank(request, user) {
    need(request, 'amount', 'platType')
    checkBankCode(request)
    const { bankCardNo } = cardOf(user)
    // Checked before freezing, or money could be held with no card to send it to.
    if (!bankCardNo) throw refuse('请先绑定银行卡')
    return orderAtBank(
      tryAtBank(() => {
        // A request for 12345 freezes 123.45. The balance below is read after that.
        const { name, finishTime } = freeze(user, 'ctmount', request.amount / 100, '')
        return {
          name,
          finishTime,
          bankCardNo,
          costAmount: request.amount / 100,
          usableamount: accountOf(user)!.usableamount,
        }
      }),
    ).orderId
  },
} satisfies Handlers<Commands>
