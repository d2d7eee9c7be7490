import { readFileSync } from 'node:fs'
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type {
  AuditRecord, CompanyCertification, CompanyRecord, PersonCertification, PersonRecord,
} from '../../src/api/records/certification.ts'
import { timeText } from './basics.ts'
import { type Company, companies, company } from './companies.ts'
import { filesOf, keepFile } from './files.ts'
import { tellCompany } from './messages.ts'
import type { Person } from './people.ts'

interface Application {
  record: AuditRecord & { summaryInfo: { creator: string; approvalStatus: number } }
  by: Person
  /** what the approval changes */
  grant: () => void
}

const applications: Application[] = []
const personRecords = new Map<Person, PersonRecord>()
const companyRecords = new Map<Company, CompanyRecord>()

/** How long the platform's staff look at an application. */
const AUDIT_TIME = 20_000

/** The latest come first. */
export const applicationsOf = (person: Person): AuditRecord[] =>
  applications.filter(({ by }) => by === person).map(({ record }) => record)

const isWaiting = ({ record }: Application) => record.summaryInfo.approvalStatus === 0

export const isCompanyWaiting = (user: Person): boolean => applications.some(application =>
  isWaiting(application) && application.record.authType === '企业认证' && application.by === user)

function apply(by: Person, authType: string, grant: () => void): Application {
  const record = { authType, proveStartTime: timeText(), approvalStatus: '待审核', summaryInfo: { creator: by.userName, approvalStatus: 0 } }
  const application = { record, by, grant }
  applications.unshift(application)
  return application
}

function approve(application: Application): void {
  if (!isWaiting(application)) return
  const { record, by, grant } = application
  grant()
  Object.assign(record, { approvalStatus: '审批通过', summaryInfo: { creator: by.userName, approvalStatus: 1 } })
}

const approveLater = (application: Application) => setTimeout(approve, AUDIT_TIME, application).unref()

/** For tests, which can't wait. */
export const approveAll = (): void => applications.forEach(approve)

/** The test pictures, for whoever was certified before the sandbox started. */
const sample = (name: string): SysAttachment =>
  keepFile(new File([readFileSync(new URL(`../certificates/${name}`, import.meta.url))], name, { type: 'image/svg+xml' }))
const [front, back, license] = ['身份证人像面.svg', '身份证国徽面.svg', '营业执照.svg'].map(sample)

export function personRecordOf(person: Person): PersonRecord | null {
  if (!person.certified) return null
  return {
    cardStartTime: '2020-05-06', cardEndTime: '2040-05-06', contactAddress: '安徽省合肥市瑶海区长江东路20号', cardFrontAttachment: front,
    cardBackAttachment: back, bankName: person.bankCardNo && '工商银行', ...personRecords.get(person),
    id: person.userId, name: person.userName, cardNumber: person.cardNumber, isUpdate: 1,
  }
}

/** A first certification is granted at once, a change waits. */
export function certifyPerson(person: Person, form: PersonCertification): void {
  const [cardFrontAttachment, cardBackAttachment] = [form.cardFrontAttachmentId, form.cardBackAttachmentId].flatMap(filesOf)
  const application = apply(person, '个人认证', () => {
    Object.assign(person, { certified: true, userName: form.name, cardNumber: form.cardNumber })
    personRecords.set(person, { ...form, cardFrontAttachment, cardBackAttachment })
  })
  if (person.certified) approveLater(application)
  else approve(application)
}

export function companyRecordOf(of: Company | undefined): CompanyRecord | null {
  if (!of?.certified) return null
  const { id, name, roleType, socialCreditCode, address, taxRate } = of
  return companyRecords.get(of) ?? {
    id, name, roleType, socialCreditCode, address, taxRate, unitType: '1,3', taxProv: address.slice(0, 3), registerArea: '市区', cityTax: 7,
    capital: 5000, type: '私营企业', establishmentTime: '2016-08-01', isLongTerm: '是', businessStartTime: '2016-08-01',
    businessEndTime: '1970-01-01', businessScope: '金属材料销售；钢结构制造', companyReserveMobile: '13800000001',
    branchBankName: '工商银行', companyBankNo: '4301015109100000001', invoiceAddress: address, invoiceContacts: '财务部',
    invoiceContactsMobile: '13800000001', invoiceEmail: 'invoice@example.com', juridicalPerson: '王新',
    juridicalTelephone: '13800000001', juridicalCardNumber: '340102199704305310', juridicalContactAddress: address,
    juridicalCardStartTime: '2020-05-06', juridicalCardEndTime: '2040-05-06', email: 'office@example.com',
    operatorExpireTime: '2030-12-31', businessAttachments: [license], juridicalCardFrontAttachment: front,
    juridicalCardBackAttachment: back, invoiceAttachments: [license], entrustAttachments: [],
  }
}

export function certifyCompany(manager: Person, form: CompanyCertification): void {
  const attachments = {
    businessAttachments: filesOf(form.businessAttachmentIds),
    juridicalCardFrontAttachment: filesOf(form.juridicalCardFrontAttachmentId)[0],
    juridicalCardBackAttachment: filesOf(form.juridicalCardBackAttachmentId)[0],
    entrustAttachments: filesOf(form.entrustAttachmentIds),
    invoiceAttachments: filesOf(form.invoiceAttachs),
  }
  approveLater(apply(manager, '企业认证', () => {
    const { name = '', socialCreditCode = '', address = '' } = form
    const known = manager.company ?? companies.find(each => each.socialCreditCode === socialCreditCode)
    const certified = known ?? company(name, '一般纳税人', socialCreditCode, address, false)
    if (!known) companies.push(certified)
    Object.assign(certified, { name, socialCreditCode, address, certified: true })
    Object.assign(manager, { company: certified, role: '管理员' })
    companyRecords.set(certified, {
      ...form, ...attachments, id: certified.id, roleType: certified.roleType, type: form.typeName, isLongTerm: form.isLongTermName,
    })
    tellCompany(certified, { msgType: '认证审核', simpleContent: `${name}的企业认证已通过审核。`, appJumpUrl: '/pages/Home/AuthList' })
  }))
}
