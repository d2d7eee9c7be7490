/*
 * Shows and changes the certification of a person and of a company, and takes applications for
 * extra services. Handlers check the form first, then the state or the code, and hand the change
 * to the world functions, keeping no state here. While a company application waits, certify_check
 * answers false and company_certify refuses another one.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { pageOf } from '../world/basics.ts'
import {
  applicationsOf,
  askForService,
  certifyCompany,
  certifyPerson,
  companyRecordOf,
  endMembership,
  isCompanyWaiting,
} from '../world/certifications.ts'
import { checkCode } from '../world/codes.ts'
import { cancelMemberAccount } from '../world/companyAccounts.ts'
import { companyOf } from '../world/people.ts'
import { personDetailOf } from '../world/personAccounts.ts'

export const certification = {
  personal_detail: (_, user) => personDetailOf(user),
  personal_certify(form, user) {
    need(form, 'name', 'cardNumber', 'contactAddress', 'mobile', 'cardFrontAttachmentId', 'cardBackAttachmentId')
    certifyPerson(user, form)
  },

  // A user without a company gets a substitute built from their own id and name, so the app can
  // show both cases alike.
  company_detail_no_auth: (_, { company, userId, userName }) =>
    company ?? { id: userId, name: userName, roleType: '个人' },
  company_detail: (_, { company }) => companyRecordOf(company),
  // A waiting application is answered with a Reply that carries an empty mess beside the result.
  // Otherwise the id is filled in only for a certified company and stays undefined for the rest.
  certify_check: (_, user) =>
    isCompanyWaiting(user)
      ? new Reply({ result: false }, { mess: '' })
      : { result: true, id: user.company?.certified ? user.company.id : undefined },
  company_certify(form, user) {
    need(
      form,
      'name',
      'socialCreditCode',
      'unitType',
      'businessAttachmentIds',
      'juridicalCardFrontAttachmentId',
      'juridicalCardBackAttachmentId',
      'invoiceAttachs',
      'operator',
      'operatorMobile',
      'operatorExpireTime',
      'email',
    )
    if (isCompanyWaiting(user)) throw refuse('企业认证处于审核中')
    certifyCompany(user, form)
  },
  company_expire_message: (_, { company }) => (company?.certified ? { type: '营业执照', day: 21, expireDay: 0 } : null),

  cancellation_company(request, user) {
    need(request, 'verifyCode', 'userId')
    const company = companyOf(user)
    // The code is checked against the operator's mobile from the company record, not the caller's
    // own. This has to come before the account and the membership are ended, as a wrong code must
    // change nothing.
    checkCode(companyRecordOf(company)!.operatorMobile!, 11, request.verifyCode)
    cancelMemberAccount(company)
    endMembership(company)
  },
  apply_company_erp(form, user) {
    need(form, 'toBeCompanyName', 'applyUserName', 'code', 'applyPhone', 'id', 'applyUserId', 'name', 'type')
    // The type sent with the form is passed on to checkCode, so it has to be the one the code was
    // requested for.
    checkCode(form.applyPhone, form.type, form.code)
    askForService(companyOf(user), 'ERP')
  },
  open_bai_wang_apply(request, user) {
    need(request, 'baiWangInvoiceType')
    askForService(companyOf(user), '百望')
  },

  approval_list: (query, user) => pageOf(applicationsOf(user), query),
} satisfies Handlers<Commands>
