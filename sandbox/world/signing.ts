import type { ReverseInvoice } from '../../src/api/commands/mall.ts'
import type { Template } from '../../src/api/commands/templates.ts'
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { Seal, Signer, SigningRecord } from '../../src/api/records/signing.ts'
import { found, refuse } from '../contract.ts'
import { contractPaper, sealOf } from '../contractPictures.ts'
import { DAY, newId, now } from './basics.ts'
import { auctioneer, buyer, carrier, type Company, recycler, seller } from './companies.ts'
import { type Holder, holderOf, nameOf } from './custody.ts'
import { keepPicture } from './files.ts'
import { later } from './later.ts'
import { foundry, mill } from './listings.ts'
import { sendMessage } from './messages.ts'
import { findPerson, type Person } from './people.ts'

/** The outside signing service, and the contracts that are signed there. */

// What the user does outside the app

interface Step {
  title: string
  /** does the step, and returns the text of the page */ take: () => string
}

const steps = new Map<string, Step>()

export const openStep = (key: string): Step | undefined => steps.get(key)

/** Makes an address. Opening it does the step. */
export function addressOf(title: string, take: () => string): string {
  const key = String(newId())
  steps.set(key, { title, take })
  return `http://sandbox/platform/signing/${key}`
}

// Accounts

interface Account {
  accountId: string
  /** empty until they are authorised */ seals: Seal[]
}

const accounts = new Map<Holder, Account>()

export const accountAt = (holder: Holder | undefined): Account | undefined => holder && accounts.get(holder)

const findAccount = (id: string) =>
  found(
    [...accounts].find(([, { accountId }]) => accountId === id),
    '签章账户不存在',
  )

export const sealsOf = (accountId: string): Seal[] => findAccount(accountId)[1].seals

/** Checks the identity. Only then can the seals be authorised. */
export function authenticate(holder: Holder): void {
  accounts.set(holder, { accountId: `ES${newId()}`, seals: [] })
}

export function authorise(holder: Holder): void {
  const name = nameOf(holder)
  const isCompany = 'name' in holder
  const { path } = keepPicture('印章.svg', sealOf(name, isCompany))
  found(accounts.get(holder), '请先完成实名认证').seals = [
    {
      sealId: `YZ${newId()}`,
      sealName: isCompany ? `${name}公章` : `${name}签名`,
      sealImageDownloadUrl: path,
      sealCreateTime: now(),
      defaultSealFlag: 1,
      sealStatus: 1,
    },
  ]
}

/** The number of signatures that a company has bought. Each start uses up one. */
const packages = new Map<Holder, number>([[auctioneer, 1]])

export const signaturesLeft = (holder: Holder): number => packages.get(holder) ?? 5

export const holderWith = (accountId: string): Holder => findAccount(accountId)[0]

// Contracts

const template = (templeteType: number, templeteName: string, sysTemplete = true) => ({
  id: newId(),
  templeteType,
  templeteName,
  sysTemplete,
})
const templates: (Template & { templeteType: number })[] = [
  template(20, '年度运输框架合同', false),
  template(20, '货物运输合同'),
  template(23, '竞卖成交合同'),
  template(30, '反向开票协议'),
]

export const templatesOf = (type: number): Template[] => templates.filter(({ templeteType }) => templeteType === type)

/** A contract for a waybill, an auction session, or the sales of a natural person. */
export interface Contract {
  id: number
  code: string
  templeteType: number
  contractType: number
  template: Template
  sender: Holder
  other: Company
  files: { picture: SysAttachment; pdf: SysAttachment }
  /** called after each signature */
  moved?: () => unknown
}

const contracts: Contract[] = []

export const findContract = (id: unknown): Contract =>
  found(
    contracts.find(contract => contract.id === Number(id)),
    '该业务没有可签署的合同',
  )

type ContractTerms = Pick<Contract, 'code' | 'templeteType' | 'contractType' | 'sender' | 'other' | 'moved'>

/** Adds a contract. `id` can be that of the waybill or session that it is about. */
export function addContract(about: ContractTerms & { id?: number }): Contract {
  const template = templatesOf(about.templeteType).find(({ sysTemplete }) => sysTemplete)!
  const paper = contractPaper(template.templeteName, [
    `编号：${about.code}`,
    `甲方：${nameOf(about.sender)}`,
    `乙方：${about.other.name}`,
    '一、双方依法订立本合同，共同遵守。',
    '二、货物、数量、价格和期限以平台业务单据为准。',
    '三、本合同自双方签章之日起生效。',
  ])
  const files = { picture: keepPicture('合同.svg', paper), pdf: keepPicture(`${template.templeteName}.pdf`, paper) }
  const contract = { id: newId(), template, files, ...about }
  contracts.push(contract)
  return contract
}

// Signatures

const SIGNING = 0
const SIGNED = 1

export interface Signature {
  contract: Contract
  signers: Signer[]
  record: SigningRecord
}

/** The latest come first. */
export const signatures: Signature[] = []

export const lastSignature = (of: Contract): Signature | undefined => signatures.find(({ contract }) => contract === of)

/** Milliseconds until the other signers sign. */
const OTHERS_TIME = 10_000

/** Signs for the other signers after a while. */
export function signSoon(signature: Signature): void {
  later(OTHERS_TIME, () => {
    if (signature.record.status === SIGNING) setStage(signature, SIGNED)
  })
}

export function setStage({ record, contract }: Signature, status: number): void {
  record.status = status
  contract.moved?.()
}

export function mustBeUnsigned(contract: Contract): void {
  const status = lastSignature(contract)?.record.status
  if (status === SIGNING) throw refuse('该合同正在签署中，请勿重复发起')
  if (status === SIGNED) throw refuse('该合同已签署')
}

export function startSignature(user: Person, code: string, templateName: string, signers: Signer[]): Signature {
  const contract = found(
    contracts.find(each => each.code === code),
    '该业务没有可签署的合同',
  )
  mustBeUnsigned(contract)
  const holder = holderOf(user)
  const left = signaturesLeft(holder)
  if (!left) throw refuse('可签署份数不足，请先购买')
  packages.set(holder, left - 1)
  const [first, second] = signers
  const signature = {
    contract,
    signers,
    record: {
      id: newId(),
      flowId: `LC${newId()}`,
      status: SIGNING,
      createTime: now(),
      relationCode: code,
      templateName,
      sender: user.userName,
      senderId: user.userId,
      ownCompanyName: nameOf(holder),
      signEndTime: 0,
      signFirstName: first.signName,
      signFirstPhone: first.signPhone,
      signFirstCompany: first.signCompany,
      signSecondName: second?.signName,
      signSecondContactModel: second?.signPhone,
      signSecondCompany: second?.signCompany,
    },
  }
  signatures.unshift(signature)
  contract.moved?.()
  return signature
}

// Agreements to reverse invoicing

/** Companies that buy from natural persons only with an agreement. That with the second one is always being signed. */
const careful = [mill, foundry, recycler]

function agreementOf(other: Company, user: Person): Contract {
  const known = contracts.find(contract => contract.other === other && contract.sender === user)
  if (known) return known
  const contract = addContract({ code: `XY${newId()}`, templeteType: 30, contractType: 30, sender: user, other })
  if (other === foundry)
    startSignature(user, contract.code, contract.template.templeteName, [signerOf(1, user, user.userName)])
  return contract
}

const signerOf = (type: Signer['type'], { userName, mobile }: Person, signCompany: string): Signer => ({
  type,
  signerType: 0,
  signName: userName,
  signPhone: mobile,
  signCompany,
})

/** The status of a natural person's agreement with a buyer. */
export function agreementWith(buyerId: number, user: Person): ReverseInvoice {
  const other = careful.find(({ id }) => id === buyerId)
  const contract = other && agreementOf(other, user)
  const status = contract && lastSignature(contract)?.record.status
  return !contract || status === SIGNED
    ? {
        signStatus: 2,
        msg: '本人同意由买家会员就本次供货反向开具发票，并代为办理相关税费。\n本人保证所供货物来源合法，所填信息真实。',
      }
    : { signStatus: status === SIGNING ? 1 : 0, buzId: contract.id, buzNo: contract.code }
}

// What the sandbox begins with

const [carriersManager, auctioneersManager, clerk] = ['13800000005', '13800000006', '13800000002'].map(phone =>
  findPerson(phone)!,
)

/** Sends a message that a contract has to be signed. It is the only way to open that contract. */
function announce(to: Person, msgType: string, contract: Contract): void {
  const { id, code, templeteType, contractType, template } = contract
  sendMessage(to, {
    msgType,
    simpleContent: `${code}的${template.templeteName}已生成，请核对后发起签署。`,
    appJumpUrl: `/pages/contractManage/index?templeteType=${templeteType}&buzId=${id}&contractType=${contractType}&buzNo=${code}`,
    closed: () => (lastSignature(contract)?.record.status === SIGNED ? '该合同已签署' : undefined),
  })
}

for (const code of ['YD20270101002', 'YD20270101001']) {
  announce(
    carriersManager,
    '运输合同',
    addContract({ code, templeteType: 20, contractType: 1, sender: carrier, other: buyer }),
  )
}
announce(
  auctioneersManager,
  '竞卖合同',
  addContract({ code: 'JM20270101001', templeteType: 23, contractType: 2, sender: auctioneer, other: seller }),
)

authenticate(auctioneer)
authorise(auctioneer)

/** A colleague's, from last month. */
const { code } = addContract({
  code: 'YD20261201007',
  templeteType: 20,
  contractType: 1,
  sender: buyer,
  other: carrier,
})
const { record } = startSignature(clerk, code, '年度运输框架合同', [
  signerOf(1, clerk, buyer.name),
  signerOf(2, carriersManager, carrier.name),
])
Object.assign(record, { status: SIGNED, createTime: now() - 31 * DAY })
