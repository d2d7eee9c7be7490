import type { Template } from '@/api/commands/templates'
import { partOf } from '@/api/inForm'
import type { ContractToSign, CounterpartyInfo, SenderInfo, Signer, SigningRequest } from '@/api/records/signing'
import type { UserRecord } from '@/api/records/user'
import { type Check, inRows } from '@/composables/useForm'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import { isEmail, phoneReg } from '@/util/pcValidate'

const { invoiceTemplate, auctionContractTemplate } = CONTRACT_TEMPLATE_TYPE_ENUM

/** Whether it is the agreement that the buyer issues the invoices. Only natural persons sign it. */
export const isAgreement = (templeteType: number): boolean => templeteType === invoiceTemplate

const SYSTEM = '系统模板'

/** The name of a contract, from its template. That of an agreement has the buyer's name. */
export function contractName(
  { templeteName, sysTemplete }: Template,
  templeteType: number,
  companyName: string,
): string {
  const name = (templeteName ?? '') + (sysTemplete ? `-${SYSTEM}` : '')
  return isAgreement(templeteType) ? name.replace(SYSTEM, () => companyName) : name
}

const signer = (
  type: Signer['type'],
  signerType: number,
  [signName = '', signPhone = '', signCompany = '']: (string | undefined)[],
): Signer => ({ type, signerType, signName, signPhone, signCompany })

/**
 * The signers of a contract: both sides, and a person for each company. Auction contracts need no such persons. An
 * agreement is signed only by the sender.
 */
export function signersOf(templeteType: number, own: SenderInfo, other: CounterpartyInfo | null): Signer[] {
  const sender = signer(1, 1, [own.senderName, own.mobile, own.ownCompanyName])
  if (isAgreement(templeteType)) return [sender]
  const { signerType = 0, signerName, userName, mobile, contractUserName, contractMobile } = other ?? {}
  const sides = [sender, partOf(other ?? undefined, signer(2, signerType, [userName, mobile, signerName]))]
  if (templeteType === auctionContractTemplate) return sides
  return [
    ...sides,
    signer(3, 0, [own.contractUserName, own.contractUserMobile, own.ownCompanyName]),
    ...(signerType === 1 ? [signer(4, 0, [contractUserName, contractMobile, signerName])] : []),
  ]
}

/** The fields that the user can change before a signature is started. */
export interface SigningForm {
  contractName: string
  signers: Signer[]
}

const isMail = (contact: string) => contact.includes('@')

const signerChecks: readonly Check<Signer>[] = [
  ['signName', '签署人不能为空'],
  ['signPhone', '手机号码不能为空'],
  ['signPhone', '手机号码的格式错误', ({ signPhone }) => !isMail(signPhone) && !phoneReg.test(signPhone)],
  ['signPhone', '邮箱的格式错误', ({ signPhone }) => isMail(signPhone) && !isEmail(signPhone)],
  ['signCompany', '主体名称不能为空'],
]

export const signingChecks = (form: SigningForm): Check<SigningForm>[] => inRows(form, 'signers', signerChecks)

type Party = Pick<UserRecord, 'customerId' | 'companyName'>

/** The company that signs, with its account at the signing service. It is the user's company, if the list has it. */
export const senderCompany = ({ list }: SenderInfo, { customerId }: Party) =>
  list?.find(({ companyId }) => companyId === customerId)

export function signingRequest(
  contract: ContractToSign,
  own: SenderInfo,
  user: Party,
  { contractName, signers }: SigningForm,
): SigningRequest {
  const { companyId = '', companyName = '', accountId = '' } = senderCompany(own, user) ?? {}
  const agreement = isAgreement(contract.templeteType)
  return partOf(own, {
    templateId: contract.templeteId,
    relationCode: contract.relationCode,
    pdf: contract.pdf,
    senderId: own.senderId ?? '',
    senderName: own.senderName ?? '',
    userId: own.userId ?? '',
    userPhone: own.mobile ?? '',
    ownCompanyId: accountId,
    ownCompanyName: companyName,
    contractName,
    ...(agreement
      ? {
          companyId: user.customerId ?? '',
          companyName: user.companyName ?? '',
          signType: 0,
          sealType: 0,
          signerType: 0,
        }
      : { companyId, companyName, signType: 2, sealType: own.sealType ?? '' }),
    signUserDTOS: signers.map(each => (agreement ? { ...each, signerType: 0 } : { ...each })),
    // The app offers no period, further files or recipients.
    signStartTime: null,
    signEndTime: null,
    signEndTimeString: '',
    ccObjectList: [],
    fileList: [],
    annexInfo: [],
  })
}
