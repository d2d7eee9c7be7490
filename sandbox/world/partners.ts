/*
 * Links the taxpayers buyer and recycler with companies that settle for them, and answers which
 * settlers a company has. On load it makes the companies, then their staff, then the links,
 * because a link copies its contact from the people added so far. settlersOf filters the links by
 * the taxpayer's id and status, and partnershipRecordOf flattens a link into the API record.
 */
import type { Partnership as PartnershipRecord } from '../../src/api/records/partner.ts'
import { newId } from './basics.ts'
import { buyer, type Company, company, recycler } from './companies.ts'
import { foundry } from './listings.ts'
import { addPerson, contactOf } from './people.ts'

interface Side {
  company: Company
  contact: string
  phone: string
}

/** The link between two companies. Both see it. */
export interface Partnership {
  id: number
  /** the general taxpayer */
  taxpayer: Side
  /** the company that sells to it by the simple levy */
  trader: Side
  /**
   * 0 is in force. Any other value, like the 1 of closedDown, keeps the trader out of settlersOf.
   */
  status: number
}

/** Settles by the simple levy for all natural persons. */
const settler = {
  ...company('汇顺再生资源服务有限公司', '简易征收户', '91320115MA1HS0041W', '江苏省南京市江宁区汇顺路5号'),
  taxRate: 3,
}
/** Two of its people have the same name. */
const collector = {
  ...company('顺来废旧金属回收有限公司', '简易征收户', '91320113MA1SL0070E', '江苏省南京市栖霞区顺来路21号'),
  taxRate: 3,
}
/**
 * No staff is added for it, so its link gets a contact written by hand instead of one from
 * contactAt.
 */
const closedDown = {
  ...company('旧港物资回收站', '简易征收户', '91320102MA1JG0072Q', '江苏省南京市玄武区旧港路2号'),
  taxRate: 3,
}

const STAFF = { password: '', certified: true, role: '管理员' } as const
addPerson({
  ...STAFF,
  mobile: '13800000041',
  registerProveType: 2,
  userName: '苏颖',
  company: settler,
  cardNumber: '320115198712064023',
})
addPerson({
  ...STAFF,
  mobile: '13800000070',
  password: 'Steel2026',
  registerProveType: 2,
  userName: '周敏',
  company: collector,
  cardNumber: '320113198604127024',
})
addPerson({
  ...STAFF,
  mobile: '13800000071',
  registerProveType: 3,
  userName: '周敏',
  company: collector,
  cardNumber: '320113199508237025',
})

/**
 * Copies the name and phone of the first person added for the company. Later changes to that
 * person don't reach the link.
 */
const contactAt = (company: Company): Side => {
  const { userName: contact, mobile: phone } = contactOf(company)
  return { company, contact, phone }
}

const partnership = (taxpayer: Company, trader: Side, status = 0): Partnership => ({
  id: newId(),
  taxpayer: contactAt(taxpayer),
  trader,
  status,
})

/**
 * Has to come after the addPerson calls above: with no staff yet, contactOf would answer with its
 * default contact.
 */
const settlement = contactAt(settler)
const furnace = contactAt(foundry)

/** The first links. The agreement with the foundry is always being signed. */
export const partnerships = [
  partnership(buyer, settlement),
  partnership(buyer, furnace),
  partnership(buyer, { company: closedDown, contact: '郭平', phone: '13900000072' }, 1),
  partnership(recycler, settlement),
  partnership(recycler, furnace),
]

/** The companies that settle for a company's suppliers. */
export const settlersOf = (companyId: number): Company[] =>
  partnerships
    .filter(({ taxpayer, status }) => taxpayer.company.id === companyId && !status)
    .map(({ trader }) => trader.company)

const ROLES: Record<string, number> = {
  一般纳税人: 0,
  基地: 1,
  贸易商: 2,
  简易征收户: 4,
  物流供应商: 5,
  个体工商户: 6,
  拍卖企业: 7,
}
/**
 * The lookup has no fallback, so a new roleType needs its entry in ROLES.
 */
export const roleNumberOf = ({ roleType }: Company): number => ROLES[roleType]

/**
 * The proxy fields, roleType, address and socialCreditCode describe the trader; companyName and
 * the user fields describe the taxpayer.
 */
export const partnershipRecordOf = ({ id, taxpayer, trader, status }: Partnership): PartnershipRecord => ({
  id,
  status,
  companyProxyName: trader.company.name,
  roleType: roleNumberOf(trader.company),
  address: trader.company.address,
  socialCreditCode: trader.company.socialCreditCode,
  proxyUserName: trader.contact,
  proxyUserPhone: trader.phone,
  companyName: taxpayer.company.name,
  userRoleType: roleNumberOf(taxpayer.company),
  userAddress: taxpayer.company.address,
  userSocialCreditCode: taxpayer.company.socialCreditCode,
  userName: taxpayer.contact,
  userPhone: taxpayer.phone,
})
