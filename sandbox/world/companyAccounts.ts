/*
 * Holds what the custody bank knows about each company, from opening an account to changing and
 * cancelling it. `bankUserId` on the company decides which data is shown: without it only the
 * certification, with it the stored account or, for companies that had one from the start, a
 * sample made on first reading. `keepMemberAccount` and `openWaiting` both open accounts through
 * `giveAccount`, which also sends the message.
 */
import type {
  Beneficiary,
  CompanyMemberAccount,
  CompanyMemberAccountRequest,
  Shareholder,
} from '../../src/api/records/memberAccount.ts'
import { found, refuse } from '../contract.ts'
import { newId } from './basics.ts'
import { companyRecordOf } from './certifications.ts'
import { type Company, joiner } from './companies.ts'
import { filesOf } from './files.ts'
import { tellCompany } from './messages.ts'
import { staffOf } from './people.ts'

/** The companies' data at the custody bank. `bankUserId` of a company says whether it has an account. */
const accounts = new Map<Company, CompanyMemberAccount>()

/** The record of a company without an account: only its certification. */
function certificationOf(company: Company): CompanyMemberAccount {
  // `companyRecordOf` gives null for a company that isn't certified; `?? undefined` turns that
  // into the missing value that `found` gets together with its text.
  const record = found(companyRecordOf(company) ?? undefined, '请先完成企业认证')
  // without the bank of its invoices, which may be another one
  return { ...record, ...{ branchBankName: '', companyBankNo: '', sysCompanyBankInfoDTO: undefined }, bankUserId: '' }
}

/** For companies that have an account from the start. */
function earlierAccountOf(company: Company): CompanyMemberAccount {
  const own = certificationOf(company)
  const {
    juridicalPerson: name,
    juridicalCardNumber: number,
    juridicalCardFrontAttachment,
    juridicalCardBackAttachment,
  } = own
  // The legal representative also appears as the shareholder and the beneficiary, so both rows
  // share these pictures. Without a picture the ids are just undefined.
  const cards = {
    cardFrontAttachment: juridicalCardFrontAttachment,
    cardFrontAttachmentId: juridicalCardFrontAttachment?.id,
    cardBackAttachment: juridicalCardBackAttachment,
    cardBackAttachmentId: juridicalCardBackAttachment?.id,
  }
  const [province, city, area] = ['安徽省', '合肥市', '瑶海区']
  // Each name yields four keys, for example `addressProvince`, `addressCity`, `addressArea` and
  // `address`. They are spread after `own`, so the sample street replaces the certified address.
  const places = (['address', 'magstreet', 'juridicalContactAddress', 'opmagstreet'] as const).map(place => ({
    [`${place}Province`]: province,
    [`${place}City`]: city,
    [`${place}Area`]: area,
    [place]: '长江东路20号',
  }))
  // The order matters: `certificationOf` has blanked `companyBankNo` and `branchBankName`, and the
  // values below fill them again.
  return {
    ...own,
    ...Object.assign({}, ...places),
    jyzuzhxs: '1',
    xwqybzhi: '0',
    tradetype: 'F',
    industrycode: 'F51',
    teshjjlx: '00',
    xiaoshgm: '3',
    shangsbz: '0',
    postcode: '230011',
    duigkhlx: '1',
    companyBankNo: '4301015109100000001',
    branchBankName: '工商银行',
    companyBankCode: 'ICBC',
    subBranchBankName: '瑶海支行',
    branchBankNo: '102361000012',
    province,
    city,
    operator: staffOf(company)[0]?.userName,
    reserveMobile: own.operatorMobile,
    shareholderslist: [
      { id: newId(), sharecardtype: '1', shareholdername: name, shareidnbr: number, shareratio: 60, ...cards },
    ],
    beneflist: [
      {
        id: newId(),
        benefname: name,
        benefidnbr: number,
        shareHolderCardNo: number,
        province,
        city,
        area,
        benefstreet: '长江东路20号',
        ...cards,
      },
    ],
  }
}

export function memberAccountOf(company: Company): CompanyMemberAccount {
  if (!company.bankUserId) return certificationOf(company)
  // The sample is built once and then stored; otherwise its shareholder and beneficiary would get
  // new ids on every reading.
  const account = accounts.get(company) ?? earlierAccountOf(company)
  accounts.set(company, account)
  // The id comes from the company because the stored data may lack it: a sample carries the empty
  // one from `certificationOf`.
  return { ...account, bankUserId: company.bankUserId }
}

/** A row as it is stored, with an id and its pictures. */
const storedRow = <Row extends Shareholder & Beneficiary>(row: Row): Row => ({
  ...row,
  id: row.id ?? newId(),
  cardFrontAttachment: filesOf(row.cardFrontAttachmentId)[0],
  cardBackAttachment: filesOf(row.cardBackAttachmentId)[0],
  businessAttachment: filesOf(row.businessAttachmentId)[0],
})

/** Opens the account, or changes it. */
export function keepMemberAccount(company: Company, request: CompanyMemberAccountRequest): void {
  // Checked before anything is stored, so a refused request leaves the earlier data as it was.
  if (request.socialCreditCode !== company.socialCreditCode) throw refuse('社会统一信用代码与认证信息不一致')
  const { sysCompanyBankInfoDTO, shareholderslist, beneflist } = request
  // Replaces the earlier data as a whole, without merging. The one-time fields are blanked, and
  // the nested bank details are spread to the top level, where they win over fields of the same
  // name in the request.
  accounts.set(company, {
    ...request,
    ...{ agree: undefined, smsid: undefined, verifyCode: undefined, sysCompanyBankInfoDTO: undefined },
    ...sysCompanyBankInfoDTO,
    shareholderslist: shareholderslist?.map(storedRow),
    beneflist: beneflist?.map(storedRow),
    businessAttachments: filesOf(request.businessAttachmentIds),
    entrustAttachments: filesOf(request.entrustAttachmentIds),
    juridicalCardFrontAttachment: filesOf(request.juridicalCardFrontAttachmentId)[0],
    juridicalCardBackAttachment: filesOf(request.juridicalCardBackAttachmentId)[0],
  })
  // Only a company without an account gets an id and the message; a change keeps the id it has.
  if (!company.bankUserId) giveAccount(company, `LF${newId()}`)
}

function giveAccount(company: Company, bankUserId: string): void {
  // Clearing the reserved id ends the waiting state: `bankOpenStatus` goes from 1 to 2, and
  // `openWaiting` finds nothing to confirm a second time.
  Object.assign(company, { bankUserId, reservedBankUserId: undefined })
  tellCompany(company, {
    msgType: '存管账户',
    simpleContent: '贵公司的存管账户已开通。资料有变动时，请及时变更。',
    appJumpUrl: '/pages/Home/BusinessAuthChange',
  })
}

/** Opens an account for which only the bank's SMS code was missing. */
export const openWaiting = (company: Company): void =>
  giveAccount(company, found(company.reservedBankUserId, '贵公司没有待确认的开户申请'))

/** Deletes the account with all its data. */
export function cancelMemberAccount(company: Company): void {
  // Both steps belong together: the empty id makes `memberAccountOf` fall back to the
  // certification, and the deletion keeps old data from returning with a new account. The
  // certification itself stays.
  accounts.delete(company)
  company.bankUserId = ''
}

tellCompany(joiner, {
  msgType: '存管账户',
  simpleContent: '贵公司的开户资料已通过银行审核，请用短信验证码确认开通。',
  appJumpUrl: `/pages/Home/openBusinessAccount?bankOpenStatus=1&type=1&bankUserId=${joiner.reservedBankUserId}&reserveMobile=13800000026`,
  // Read when asked for: the empty `bankUserId` is falsy while the account waits, and the text
  // follows once it is open.
  closed: () => joiner.bankUserId && '贵公司的存管账户已开通',
})
