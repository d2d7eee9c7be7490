/*
 * Follows a contract from its template's name through the list of signers and the checks of the
 * form to the request that is sent. The sender and the counterparty below are shared by the cases,
 * which vary them by spreading copies. The type of the template decides most: an agreement (30)
 * has one signer and takes its company from the user, while other types look the company up in the
 * sender's list.
 */
import { expect, test } from 'vitest'
import type { ContractToSign, SenderInfo } from '@/api/records/signing'
import { firstWrong } from '@/composables/useForm'
import { contractName, signersOf, signingChecks, signingRequest } from './contract'

/**
 * The id 7 in the list is what a user's customerId is compared with, and ES7 is sent as
 * ownCompanyId if they match.
 */
const own: SenderInfo = {
  senderId: 5,
  senderName: '何远',
  userId: 5,
  mobile: '13800000005',
  ownCompanyName: '云途物流有限公司',
  sealType: 1,
  contractUserName: '江帆',
  contractUserMobile: '13800000055',
  list: [{ companyId: 7, companyName: '云途物流有限公司', accountId: 'ES7' }],
}
const other = {
  signerType: 1,
  signerName: '青禾钢结构有限公司',
  userName: '陈立',
  mobile: '13800000001',
  contractUserName: '林晓',
  contractMobile: '13800000002',
}
const contract: ContractToSign = {
  contractName: '运输合同',
  templeteId: 3,
  buzId: '9',
  templeteType: 20,
  contractType: '1',
  pdf: { id: 4 },
  relationCode: 'YD9',
}

// The company name contains "$&" on purpose: as a replacement string it would insert the matched
// text again. contractName passes a function to replace, so the name is kept literally.
test.each([
  ['反向开票协议', true, 30, '反向开票协议-滦岭$&钢铁'],
  ['自有协议', false, 30, '自有协议'],
  ['运输合同', true, 20, '运输合同-系统模板'],
])('the name of the template %s (of the platform: %s, type %i)', (templeteName, sysTemplete, type, name) => {
  expect(contractName({ id: 1, templeteName, sysTemplete }, type, '滦岭$&钢铁')).toBe(name)
})

test.each([
  ['an agreement', 30, 1, ['1何远']],
  ['an auction contract', 23, 1, ['1何远', '2陈立']],
  ['a contract with a person', 20, 0, ['1何远', '2陈立', '3江帆']],
  ['a contract with a company', 20, 1, ['1何远', '2陈立', '3江帆', '4林晓']],
])('who signs %s', (_, templeteType, signerType, names) => {
  // Type and name are joined to check the order, too: both sides first, then the contact persons.
  // The fourth signer depends on signerType 1 of the counterparty.
  expect(signersOf(templeteType, own, { ...other, signerType }).map(({ type, signName }) => type + signName)).toEqual(
    names,
  )
})

// An "@" decides whether a contact is checked as an e-mail address or as a phone number. The empty
// one also fails the phone pattern, but the check for a missing value comes first in signerChecks,
// so its message wins.
test.each([
  ['13800000001', undefined],
  ['23800000001', '手机号码的格式错误'],
  ['1380000000', '手机号码的格式错误'],
  ['', '手机号码不能为空'],
  ['chen@qinghe.cn', undefined],
  ['chen.li@mail.qinghe.com', undefined],
  ['chen@qinghe', '邮箱的格式错误'],
])('the contact "%s" of a signer', (signPhone, wrong) => {
  // Type 23 yields just the two sides. The sender stays valid, so a message can come only from the
  // second signer.
  const [sender, second] = signersOf(23, own, other)
  const form = { contractName: '', signers: [sender, { ...second, signPhone }] }
  expect(firstWrong(form, signingChecks(form))?.text).toBe(wrong)
})

test('nothing is sent without the body that somebody signs for', () => {
  // signer() turns the undefined name into an empty text, which the required check of signCompany
  // then refuses.
  const form = { contractName: '', signers: signersOf(23, own, { ...other, signerName: undefined }) }
  expect(firstWrong(form, signingChecks(form))).toMatchObject({
    field: 'signers.1.signCompany',
    text: '主体名称不能为空',
  })
})

test('a company signs with its account, and only with one that the platform lists', () => {
  const form = { contractName: '改名', signers: signersOf(20, own, other) }
  // The company name comes from the matching list entry, not from the user's record, which has the
  // shorter one. The contract name is the one from the form, not that of the contract.
  expect(signingRequest(contract, own, { customerId: 7, companyName: '云途' }, form)).toEqual({
    templateId: 3,
    relationCode: 'YD9',
    pdf: { id: 4 },
    senderId: 5,
    senderName: '何远',
    userId: 5,
    userPhone: '13800000005',
    companyId: 7,
    companyName: '云途物流有限公司',
    ownCompanyId: 'ES7',
    ownCompanyName: '云途物流有限公司',
    contractName: '改名',
    signType: 2,
    sealType: 1,
    signUserDTOS: form.signers,
    signStartTime: null,
    signEndTime: null,
    signEndTimeString: '',
    ccObjectList: [],
    fileList: [],
    annexInfo: [],
  })
  // No entry has the id 8, so the company fields fall back to empty texts instead of the user's
  // own data.
  expect(signingRequest(contract, own, { customerId: 8, companyName: '别家' }, form)).toMatchObject({
    companyId: '',
    companyName: '',
    ownCompanyId: '',
  })
})

test('an agreement is signed by persons alone', () => {
  // The counterparty may be null here because signersOf returns the sender before it reads the
  // other side. That signer still has signerType 1, which signingRequest overrides with 0.
  const form = { contractName: '', signers: signersOf(30, own, null) }
  expect(
    signingRequest({ ...contract, templeteType: 30 }, own, { customerId: 8, companyName: '个体' }, form),
  ).toMatchObject({
    companyId: 8,
    companyName: '个体',
    signType: 0,
    sealType: 0,
    signerType: 0,
    signUserDTOS: [{ type: 1, signerType: 0 }],
  })
})
