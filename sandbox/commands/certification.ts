import type { CertificationCommands } from '../../src/api/commands/certification.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { pageOf } from '../world/basics.ts'
import {
  applicationsOf, certifyCompany, certifyPerson, companyRecordOf, isCompanyWaiting, personRecordOf,
} from '../world/certifications.ts'

export const certification: Handlers<CertificationCommands> = {
  personal_detail: (_, user) => personRecordOf(user),
  personal_certify(form, user) {
    need(form, 'name', 'cardNumber', 'contactAddress', 'mobile', 'cardFrontAttachmentId', 'cardBackAttachmentId')
    certifyPerson(user, form)
  },

  company_detail_no_auth: (_, { company, userId, userName }) => company ?? { id: userId, name: userName, roleType: '个人' },
  company_detail: (_, { company }) => companyRecordOf(company),
  certify_check: (_, user) => isCompanyWaiting(user)
    ? new Reply({ result: false }, { mess: '' })
    : { result: true, id: user.company?.certified ? user.company.id : undefined },
  company_certify(form, user) {
    need(form, 'name', 'socialCreditCode', 'unitType', 'businessAttachmentIds', 'juridicalCardFrontAttachmentId',
      'juridicalCardBackAttachmentId', 'invoiceAttachs', 'operator', 'operatorMobile', 'operatorExpireTime', 'email')
    if (isCompanyWaiting(user)) throw refuse('企业认证处于审核中')
    certifyCompany(user, form)
  },
  company_expire_message: (_, { company }) => company?.certified ? { type: '营业执照', day: 21, expireDay: 0 } : null,

  approval_list: (query, user) => pageOf(applicationsOf(user), query),
}
