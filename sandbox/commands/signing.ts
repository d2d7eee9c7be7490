/*
 * Runs electronic signing: identity checks, seals, starting a signature on a contract, and the
 * later steps of delaying, urging, revoking and signing. Natural persons and company users take
 * different paths almost throughout, told apart by isNatural. Signatures live in a shared list,
 * and lookups by id search only those in which the user or his company takes part. Steps on a
 * running signature go through findOpen, which also demands the right flow and an open status.
 * Pages to visit are made with addressOf, whose callback supplies the HTML and, for identity
 * checks and signing, makes the change too.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { SigningStep } from '../../src/api/commands/signing.ts'
import { found, type Handlers, need, refuse, Reply } from '../contract.ts'
import { holds, isWithin, pageOf } from '../world/basics.ts'
import type { Company } from '../world/companies.ts'
import { holderOf } from '../world/custody.ts'
import { contactOf, type Person, proveTypeOf, staffOf } from '../world/people.ts'
import {
  accountAt,
  addressOf,
  authenticate,
  authorise,
  type Contract,
  findContract,
  holderWith,
  mustBeUnsigned,
  sealsOf,
  setStage,
  type Signature,
  signatures,
  signaturesLeft,
  signSoon,
  startSignature,
} from '../world/signing.ts'

const isNatural = ({ registerProveType }: Person) => registerProveType === 1

/** The signatures of the user or his company, on both sides. */
const signaturesOf = (user: Person): Signature[] =>
  signatures.filter(
    ({ contract: { sender, other } }) =>
      sender === user || (user.company && (sender === user.company || other === user.company)),
  )

/**
 * The id may arrive as text, hence the conversion. Because only the user's own signatures are
 * searched, a foreign id gives the same refusal as an unknown one.
 */
const find = (user: Person, id: number): Signature =>
  found(
    signaturesOf(user).find(({ record }) => record.id === Number(id)),
    '该合同不存在',
  )

/**
 * The gate for every step that needs a running signature: it must belong to the user, the flow id
 * must match the record, and the status must still be 0.
 */
function findOpen(user: Person, { id, flowId }: SigningStep): Signature {
  const signature = find(user, id)
  if (signature.record.flowId !== flowId) throw new Error('flowId 不属于该合同')
  if (signature.record.status !== 0) throw refuse('该合同已不在签署中')
  return signature
}

/** The person who signs in addition to the company's seal. */
const witnessOf = (company: Company) => staffOf(company)[1] ?? contactOf(company)

/** Makes the address of an identity check; with `again` it renews the authorisation of the seals. */
const authentication = (title: string, holder: Company | Person, again: boolean): string =>
  addressOf(title, () => {
    // The change happens in the callback given to addressOf, not when the command asks for the
    // address. Renewal calls authorise for the seals, while a first check calls authenticate.
    if (again) authorise(holder)
    else authenticate(holder)
    return `<p>${again ? '印章授权' : title}已完成，请返回翠岚汇。</p>`
  })

const showContract = ({ contract, signers, record }: Signature): string =>
  addressOf(
    record.templateName,
    () => `
  <img alt="" style="width:100%;border:1px solid #ccc" src="${new URL(contract.files.picture.path).pathname}">
  <p>${record.status === 1 ? '已签署' : '待签署'}：${signers.map(({ signName }) => signName).join('、')}</p>`,
  )

/**
 * If the user's company is the other party, its counterpart is the sender. The cast is needed
 * because a sender can also be a person.
 */
const otherSide = ({ sender, other }: Contract, user: Person): Company =>
  other === user.company ? (sender as Company) : other

export const signing = {
  auth_base_info(_, user) {
    const { userName, mobile, cardNumber, company } = user
    // Either account may be missing, and then its half of the answer stays undefined. The company
    // fields are read only after an account has been found for the company.
    const [own, companys] = [accountAt(user), accountAt(company)]
    return {
      userSignVO: own && { accountId: own.accountId, status: 1, userName, mobile, userCardid: cardNumber },
      companySignVO: companys && {
        accountId: companys.accountId,
        status: 1,
        companyName: company!.name,
        taxCode: company!.socialCreditCode,
      },
    }
  },
  // Both a missing account and an account without seals count as expired.
  auth_info: (_, user) => ({
    psnExpire: !accountAt(user)?.seals.length,
    orgExpire: !accountAt(user.company)?.seals.length,
  }),
  auth_sign_user_pic_url: ({ psnId }) => ({ data: sealsOf(psnId) }),
  auth_sign_company_pic_url: ({ psnId }) => ({ data: sealsOf(psnId) }),

  person_company_certify_check({ proveType }, user) {
    // The types are compared as levels: a user at 2 passes a check for 1, but a user at 1 fails a
    // check for 2.
    if (proveTypeOf(user) < proveType) throw refuse(proveType === 1 ? '请先完成个人认证' : '请先完成企业认证')
  },
  auth_user_url(form, user) {
    need(form, 'name', 'mobile')
    return authentication('个人实名认证', user, form.reAuth === 'Y')
  },
  auth_org_url(form, user) {
    need(form, 'name', 'mobile', 'companyName', 'companyId')
    // The optional access also covers a user without a company, whose undefined name does not
    // equal the submitted one. Past this line the company is known to exist.
    if (form.companyName !== user.company?.name) throw refuse('营业执照名称与认证企业不一致')
    return authentication('企业实名认证', user.company, form.reAuth === 'Y')
  },

  preview_detail_4mobile({ buzId }) {
    const { picture, pdf } = findContract(buzId).files
    return { image: [picture], pdf: [pdf] }
  },
  getPreviewDetail: ({ buzId }) => ({ id: findContract(buzId).template.id }),
  // Natural persons get the button only for type 30, all other users for every type.
  start_sign_button_permission: ({ templeteType }, user) => !isNatural(user) || templeteType === 30,

  e_sign_check({ buzId, type }, user) {
    const contract = findContract(buzId)
    // The type may come as text, so it is converted before the strict comparison.
    if (contract.contractType !== Number(type)) throw new Error('合同类型不正确')
    // A company user needs a company account with at least one seal before signing; natural
    // persons skip this check.
    if (!isNatural(user) && !accountAt(user.company)?.seals.length)
      throw refuse('请先在我的电子签章中完成企业认证和印章授权')
    mustBeUnsigned(contract)
  },

  e_sign_info_use_info(_, user) {
    const { userId, userName, mobile, company } = user
    const sender = { senderId: userId, senderName: userName, userId, mobile }
    // Someone who signs for himself gets his own name in place of a company name, and an empty
    // company list.
    if (isNatural(user) || !company) return { ...sender, ownCompanyName: userName, list: [] }
    const witness = witnessOf(company)
    return {
      ...sender,
      ownCompanyName: company.name,
      sealType: 1,
      contractUserName: witness.userName,
      contractUserMobile: witness.mobile,
      list: [{ companyId: company.id, companyName: company.name, accountId: accountAt(company)?.accountId ?? '' }],
    }
  },
  e_sign_info_signer_contract({ buzId }, user) {
    const other = otherSide(findContract(buzId), user)
    // The contact and the witness are often two people: the witness is the second member of staff,
    // and the contact stands in when there is none.
    const [{ userName, mobile }, witness] = [contactOf(other), witnessOf(other)]
    return {
      signerType: 1,
      signerName: other.name,
      userName,
      mobile,
      contractUserName: witness.userName,
      contractMobile: witness.mobile,
    }
  },
  // Without an organisation id the count is for the user's own holder.
  e_sign_info_orders_Remaining: ({ orgId }, user) => signaturesLeft(orgId ? holderWith(orgId) : holderOf(user)),

  e_sign_info_start_sign(request, user) {
    need(request, 'templateId', 'relationCode', 'senderId', 'userPhone', 'signUserDTOS')
    // Only company users have to supply the company fields.
    if (!isNatural(user)) need(request, 'companyId', 'companyName', 'ownCompanyId')
    for (const signer of request.signUserDTOS) need(signer, 'signName', 'signPhone', 'signCompany')
    const signature = startSignature(user, request.relationCode, request.contractName, request.signUserDTOS)
    // For a natural person signing is set going at once. For a company user it is left to the
    // address made by e_sign_info_sign_url.
    if (isNatural(user)) signSoon(signature)
    return new Reply(null, { mess: '电子签章发起成功' })
  },

  // Tab 0 shows everything the user or his company takes part in, any other tab only what the user
  // sent himself. Both signers' names are joined into one text, as are their companies, so a
  // search term can match either of them. The status is compared with undefined because 0 is a
  // real status to filter by.
  sign_info_list(query, user) {
    const rows = signaturesOf(user)
      .map(({ record }) => record)
      .filter(
        record =>
          (query.tab === 0 || record.senderId === user.userId) &&
          isWithin(record.createTime, query.beginTime, query.endTime) &&
          holds(record.relationCode, query.relationCode) &&
          holds(record.sender, query.sender) &&
          holds(record.templateName, query.templateName) &&
          holds(`${record.signFirstName} ${record.signSecondName}`, query.signer) &&
          holds(`${record.signFirstCompany} ${record.signSecondCompany}`, query.signerCompany) &&
          (query.status === undefined || query.status === record.status),
      )
    // Only the rows of the requested page are passed on, wrapped in data, without the rest of the
    // page object.
    return { data: pageOf(rows, query).list }
  },
  e_sign_info_preview_url: ({ id }, user) => showContract(find(user, id)),
  e_sign_info_down_load_url: ({ id }, user) => showContract(find(user, id)),
  e_sign_info_get_sign_contract: ({ id }, user) =>
    find(user, id).signers.map(({ signName, signPhone }) => ({ signName, signContractModel: signPhone })),

  e_sign_info_delay(step, user) {
    need(step, 'signFlowExpireTime')
    const { record } = findOpen(user, step)
    // The new deadline must be strictly later: with an end time of 2000, 2000 is refused and 2001
    // accepted.
    if (step.signFlowExpireTime <= record.signEndTime) throw refuse('延期日期须晚于当前截止日期')
    record.signEndTime = step.signFlowExpireTime
    return new Reply(null, { mess: '延期成功' })
  },
  e_sign_info_urge(step, user) {
    // Called only for its checks; urging changes nothing in the record here.
    findOpen(user, step)
    return new Reply(null, { mess: '催签成功' })
  },
  e_sign_info_revoke(step, user) {
    need(step, 'revokeReason')
    // The lookup runs first, so stage 2 is set only on a signature that was still open.
    setStage(findOpen(user, step), 2)
    return new Reply(null, { mess: '撤销成功' })
  },
  e_sign_info_sign_url(step, user) {
    const signature = findOpen(user, step)
    // Signers are told apart by phone number, so contactModel has to equal the phone given when
    // the signature was started.
    const { signName } = found(
      signature.signers.find(({ signPhone }) => signPhone === step.contactModel),
      '签署人不存在',
    )
    return addressOf('签署合同', () => {
      // Called from the page's callback, so asking for the address does not sign anything yet. It
      // takes the whole signature, while the signer's name is used only in the text.
      signSoon(signature)
      return `<p>${signName}已签署，请返回翠岚汇。</p>`
    })
  },
} satisfies Handlers<Commands>
