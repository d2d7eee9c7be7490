/*
 * Opens, changes and cancels a company's account at the bank. The company's bankUserId tells
 * whether an account exists: opening refuses when it is set, changing refuses when it is missing.
 * Both then check the bank's code and treat a request without a name as a short form that carries
 * no company data.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { CertificationCommands } from '../../src/api/commands/certification.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { checkBankCode } from '../world/codes.ts'
import { companies } from '../world/companies.ts'
import { cancelMemberAccount, keepMemberAccount, memberAccountOf, openWaiting } from '../world/companyAccounts.ts'
import { companyOf } from '../world/people.ts'

/**
 * The type comes from the opening command, but needAll also receives the request of the modify
 * command, so both must keep fitting it.
 */
type Request = CertificationCommands['company_certify_bank_open']['data']

/** Checks the fields that the bank needs. */
const needAll = (request: Request) =>
  need(
    request,
    'socialCreditCode',
    'address',
    'addressProvince',
    'companyReserveMobile',
    'jyzuzhxs',
    'magstreet',
    'magstreetProvince',
    'xwqybzhi',
    'industrycode',
    'teshjjlx',
    'xiaoshgm',
    'shangsbz',
    'postcode',
    'duigkhlx',
    'juridicalPerson',
    'juridicalTelephone',
    'juridicalCardNumber',
    'juridicalContactAddress',
    'businessAttachmentIds',
    'juridicalCardFrontAttachmentId',
    'juridicalCardBackAttachmentId',
    'opmagstreet',
    'sysCompanyBankInfoDTO',
    'operator',
    'operatorMobile',
    'shareholderslist',
    'beneflist',
  )

export const companyAccounts = {
  company_bank_detail: (_, user) => memberAccountOf(companyOf(user)),
  // Answers 1 only if a company with this credit code also has a bankUserId. A known company
  // without an account gives 0, just like an unknown code.
  check_company_certify_status: ({ socialCreditCode }) =>
    companies.some(company => company.socialCreditCode === socialCreditCode && company.bankUserId) ? 1 : 0,

  company_certify_bank_open(request, user) {
    const company = companyOf(user)
    if (company.bankUserId) throw refuse('贵公司已开通存管账户')
    checkBankCode(request)
    // Without a name there are no details to store, so the company goes to openWaiting. With a
    // name, needAll must pass before keepMemberAccount stores the request.
    if (!request.name) return openWaiting(company)
    needAll(request)
    keepMemberAccount(company, request)
  },
  company_certify_bank_modify(request, user) {
    const company = companyOf(user)
    if (!company.bankUserId) throw refuse('贵公司尚未开通存管账户')
    checkBankCode(request)
    // Here the short form ends after the code check and the stored account stays as it was.
    if (!request.name) return
    needAll(request)
    keepMemberAccount(company, request)
  },
  cancellation_company_lf(request, user) {
    const company = companyOf(user)
    // Without an account the bank has sent no code.
    if (company.bankUserId) checkBankCode(request)
    cancelMemberAccount(company)
  },
} satisfies Handlers<Commands>
