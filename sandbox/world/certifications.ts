/*
 * Keeps the certifications of persons and companies. `apply` records an application, and `approve`
 * runs its `grant`, which writes the result to the person or company and to the record maps; this
 * happens at once or after `AUDIT_TIME`. The record functions read those maps, fall back to sample
 * data and add fields of the person or company as they are now. The maps live in memory, so they
 * last as long as the process. Applications for further services are kept apart from this, and on
 * loading the module tells the wholesaler about them.
 */
import { readFileSync } from 'node:fs'
import type {
  AuditRecord,
  CompanyCertification,
  CompanyRecord,
  PersonCertification,
  PersonRecord,
} from '../../src/api/records/certification.ts'
import { refuse } from '../contract.ts'
import { DAY, now, timeText } from './basics.ts'
import { auctioneer, carrier, type Company, companies, company, wholesaler } from './companies.ts'
import { filesOf, keepPicture } from './files.ts'
import { later } from './later.ts'
import { tellCompany } from './messages.ts'
import { type Person, staffOf } from './people.ts'

/**
 * `applicationsOf` hands out `record` itself, so `approve` changes that object in place instead of
 * replacing it.
 */
interface Application {
  record: AuditRecord & { summaryInfo: { creator: string; approvalStatus: number } }
  by: Person
  /** called when it is approved */
  grant: () => void
}

const applications: Application[] = []
const personRecords = new Map<Person, PersonRecord>()
const companyRecords = new Map<Company, CompanyRecord>()

/** Milliseconds until an application is approved. */
const AUDIT_TIME = 20_000

/** The latest come first. */
export const applicationsOf = (person: Person): AuditRecord[] =>
  applications.filter(({ by }) => by === person).map(({ record }) => record)

/**
 * Goes by the number in `summaryInfo`, not by the label beside it, so the two have to change
 * together.
 */
const isWaiting = ({ record }: Application) => record.summaryInfo.approvalStatus === 0

/**
 * Only the user's own application counts: one that a colleague made for the same company gives
 * false here.
 */
export const isCompanyWaiting = (user: Person): boolean =>
  applications.some(
    application => isWaiting(application) && application.record.authType === '企业认证' && application.by === user,
  )

/**
 * Only records the application. The caller has to pass the result to `approve` or `approveLater`,
 * or it waits forever.
 */
function apply(by: Person, authType: string, grant: () => void): Application {
  const record = {
    authType,
    proveStartTime: timeText(),
    approvalStatus: '待审核',
    summaryInfo: { creator: by.userName, approvalStatus: 0 },
  }
  const application = { record, by, grant }
  // Put in front, because `applicationsOf` keeps this order and promises the latest first.
  applications.unshift(application)
  return application
}

function approve({ record, by, grant }: Application): void {
  // Runs first, so that an application whose `grant` throws stays waiting. A grant may also rename
  // the person, and `by.userName` below then gives the new name.
  grant()
  Object.assign(record, { approvalStatus: '审批通过', summaryInfo: { creator: by.userName, approvalStatus: 1 } })
}

const approveLater = (application: Application) => later(AUDIT_TIME, () => approve(application))

/** The test pictures, for those who are certified from the start. */
const sample = (name: string) =>
  keepPicture(name, readFileSync(new URL(`../certificates/${name}`, import.meta.url), 'utf8'))
/**
 * The names stand in the order of the variables on the left; changing one side alone would mix up
 * the pictures.
 */
const [front, back, license] = ['身份证人像面.svg', '身份证国徽面.svg', '营业执照.svg'].map(sample)

export function personRecordOf(person: Person): PersonRecord | null {
  if (!person.certified) return null
  // Later entries win: sample values first, then the approved form, then id, name and card number
  // from the person. A form can therefore replace the sample dates but not the identity.
  return {
    cardStartTime: '2020-05-06',
    cardEndTime: '2040-05-06',
    contactAddress: '长江东路20号',
    cardFrontAttachment: front,
    cardBackAttachment: back,
    bankName: person.bankCardNo && '工商银行',
    ...personRecords.get(person),
    id: person.userId,
    name: person.userName,
    cardNumber: person.cardNumber,
    isUpdate: 1,
  }
}

/**
 * Certifies a person. The first time this happens at once. A change has to be approved, unless the bank has checked it.
 */
export function certifyPerson(person: Person, form: PersonCertification, atOnce = !person.certified): void {
  // Looked up when the person applies, so the grant stores these pictures even if it runs only
  // after `AUDIT_TIME`.
  const [cardFrontAttachment, cardBackAttachment] = [form.cardFrontAttachmentId, form.cardBackAttachmentId].flatMap(
    filesOf,
  )
  const application = apply(person, '个人认证', () => {
    // Sets `certified`, so the default of `atOnce` is false from the next call on and a change has
    // to wait.
    Object.assign(person, { certified: true, userName: form.name, cardNumber: form.cardNumber })
    personRecords.set(person, { ...form, cardFrontAttachment, cardBackAttachment })
  })
  if (atOnce) approve(application)
  else approveLater(application)
}

/**
 * The codes count from 1, hence the `- 1` where they are looked up: '1,3' becomes '协议户、散户'.
 */
const UNIT_TYPES = ['协议户', '工程户', '散户', '副产品', '仓储', '物流']

/**
 * Keeps the first ten characters of the time text, the date. Negative `days` lie in the past, so
 * -1 is yesterday.
 */
const dayIn = (days: number) => timeText(now() + days * DAY).slice(0, 10)

/** The licences that only some companies need. One has run out, the others do so today. */
const FURTHER_LICENCES = new Map<Company, Partial<CompanyRecord>>([
  [
    carrier,
    {
      transportBusinessLicenseAttach: license,
      transportBusinessStartTime: '2021-04-01',
      transportBusinessEndTime: dayIn(-1),
    },
  ],
  [
    auctioneer,
    {
      isLongTerm: '否',
      businessEndTime: dayIn(0),
      auctionApprovalCertAttachments: [license],
      auctionApprovalCertStartTime: '2021-04-01',
      auctionApprovalCertEndTime: dayIn(0),
      auctioneerDTO: [
        {
          name: '沈槐',
          mobile: '13800000006',
          cardNumber: '310106198002224212',
          contactAddress: '上海市静安区公槌路1号',
          cardStartTime: '2020-05-06',
          cardEndTime: '1970-01-01',
          cardFrontAttachment: front,
          cardBackAttachment: back,
        },
      ],
    },
  ],
])

/** The company's record: the application, with the platform's own fields. */
export function companyRecordOf(of: Company | undefined): CompanyRecord | null {
  if (!of?.certified) return null
  // The approved application takes precedence; the sample record only serves companies that have
  // none stored.
  const record = companyRecords.get(of) ?? firstRecordOf(of)
  const operatorMobile = staffOf(of)[0]?.mobile
  // The platform's fields come after the record and override it. `bankOpenStatus` is 2 with an
  // account, 1 while only a reserved id exists and 0 without either. The operator is the first of
  // the staff, and the number is undefined if there is nobody.
  return {
    ...record,
    unitTypeStr: record.unitType
      ?.split(',')
      .map(code => UNIT_TYPES[Number(code) - 1])
      .join('、'),
    saleChannelName: '翠岚汇商城',
    priceSetNames: '华东现货',
    approvalStatus: '审批通过',
    bankOpenStatus: of.bankUserId ? 2 : of.reservedBankUserId ? 1 : 0,
    bankUserId: of.bankUserId || of.reservedBankUserId,
    operatorMobile,
    sysCompanyBankInfoDTO: { ...record.sysCompanyBankInfoDTO, reserveMobile: operatorMobile },
  }
}

/**
 * Built anew on each call and not stored, so it follows changes to the company. `FURTHER_LICENCES`
 * is spread last to override the defaults: the auctioneer's `isLongTerm` '否' replaces '是'.
 */
function firstRecordOf(of: Company): CompanyRecord {
  const { id, name, roleType, socialCreditCode, address, taxRate } = of
  return {
    id,
    name,
    roleType,
    socialCreditCode,
    address,
    taxRate,
    unitType: '1,3',
    taxProv: address.slice(0, 3),
    registerArea: '市区',
    cityTax: 7,
    capital: 5000,
    type: '私营企业',
    establishmentTime: '2016-08-01',
    isLongTerm: '是',
    businessStartTime: '2016-08-01',
    businessEndTime: '1970-01-01',
    businessScope: roleType === '物流供应商' ? '普通货运；大型物件运输' : '金属材料销售；钢结构制造',
    companyReserveMobile: '13800000001',
    branchBankName: '工商银行',
    companyBankNo: '4301015109100000001',
    invoiceAddress: address,
    invoiceContacts: '财务部',
    invoiceContactsMobile: '13800000001',
    invoiceEmail: 'invoice@example.com',
    juridicalPerson: '王新',
    juridicalTelephone: '13800000001',
    juridicalCardNumber: '340102199704305310',
    juridicalContactAddress: address,
    juridicalCardStartTime: '2020-05-06',
    juridicalCardEndTime: '2040-05-06',
    email: 'office@example.com',
    operatorExpireTime: '2030-12-31',
    businessAttachments: [license],
    juridicalCardFrontAttachment: front,
    juridicalCardBackAttachment: back,
    invoiceAttachments: [license],
    entrustAttachments: [],
    ...FURTHER_LICENCES.get(of),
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
  // Unlike a person's first certification, a company's has no way around the wait.
  approveLater(
    apply(manager, '企业认证', () => {
      const { name = '', socialCreditCode = '', address = '' } = form
      // Decided on approval, not on applying: first the manager's company, then one with the same
      // credit code, and only then a new one. A known company keeps its object and id, so whatever
      // refers to it stays valid.
      const known = manager.company ?? companies.find(each => each.socialCreditCode === socialCreditCode)
      // Created with `certified` false because `company` would otherwise assign a `bankUserId`,
      // which means an account at the custody bank. The next steps set `certified` to true without
      // giving one.
      const certified = known ?? company(name, '一般纳税人', socialCreditCode, address, false)
      if (!known) companies.push(certified)
      Object.assign(certified, { name, socialCreditCode, address, certified: true })
      Object.assign(manager, { company: certified, role: '管理员' })
      // The form has `typeName` and `isLongTermName` where the record has `type` and `isLongTerm`;
      // `agree` is blanked, as it belongs to the form only.
      companyRecords.set(certified, {
        ...form,
        ...attachments,
        ...{ agree: undefined },
        id: certified.id,
        roleType: certified.roleType,
        type: form.typeName,
        isLongTerm: form.isLongTermName,
      })
      tellCompany(certified, {
        msgType: '认证审核',
        simpleContent: `${name}的企业认证已通过审核。`,
        appJumpUrl: '/pages/Home/AuthList',
      })
    }),
  )
}

/** Ends a company's certification. Its users stay, and can apply for a new one. */
export function endMembership(of: Company): void {
  // From here on `companyRecordOf` returns null. The stored record goes too, so that old data
  // can't reappear if the company is certified again.
  of.certified = false
  companyRecords.delete(of)
}

/** Services for which a company can apply. */
type Service = 'ERP' | '百望'

/**
 * Nothing removes an entry, so a company can ask for each service once per run.
 */
const servicesAskedFor = new Map<Company, Service[]>()

/**
 * Gives the text of the refusal or undefined. `askForService` throws it, and the messages below
 * use it as their `closed` text.
 */
const refusalOf = (of: Company, service: Service) =>
  servicesAskedFor.get(of)?.includes(service) ? '贵公司已提交该申请，请等待审核' : undefined

export function askForService(of: Company, service: Service): void {
  const refusal = refusalOf(of, service)
  if (refusal) throw refuse(refusal)
  servicesAskedFor.set(of, [...(servicesAskedFor.get(of) ?? []), service])
}

/**
 * Runs on loading and needs the wholesaler to have at least one member of staff; with an empty
 * list the destructuring would throw.
 */
const [{ userName, mobile }] = staffOf(wholesaler)
const ruleForm = {
  toBeCompanyName: wholesaler.name,
  toBeApplyUser: userName,
  toBecode: '',
  toBeMobile: mobile,
  toBeAuthCode: '',
  id: wholesaler.id,
  name: wholesaler.name,
}
tellCompany(wholesaler, {
  msgType: '电子开票',
  simpleContent: '贵公司可以开通百望电子开票，请选择开票功能。',
  appJumpUrl: '/pages/Home/openBaiWang',
  // A function, so that the state is read when asked for: undefined before the application, the
  // refusal text after it.
  closed: () => refusalOf(wholesaler, '百望'),
})
tellCompany(wholesaler, {
  msgType: 'ERP认证',
  simpleContent: '贵公司可以申请ERP认证。',
  appJumpUrl: `/pages/Home/applyCompanyErp?ruleForm=${JSON.stringify(ruleForm)}`,
  closed: () => refusalOf(wholesaler, 'ERP'),
})
