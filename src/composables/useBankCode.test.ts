/*
 * Checks which `smsid` and which toast remain after a series of answers from the bank, and how the
 * field's check waits for a phone number that is still loading.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { accountApi } from '@/api/accountApi'
import { LostAnswer } from '@/api/httpRequest'
import { toast } from '@/shell/feedback'
import { useBankCode } from './useBankCode'

vi.mock('@/api/accountApi', () => ({ accountApi: { get_mobile_verification_code_lf: vi.fn() } }))
vi.mock('@/shell/feedback')

const lost = new LostAnswer('get_mobile_verification_code_lf', '网络错误')

test.each<[about: string, answers: (string | LostAnswer)[], smsid: string, told: string]>([
  ['the last one counts', ['SMS1', 'SMS2'], 'SMS2', '手机验证码已发送！'],
  ['one whose id was lost is followed by another', [lost, 'SMS2'], 'SMS2', '手机验证码已发送！请以最新一条短信为准'],
  ['one that could not be asked for leaves the last', ['SMS1', lost, lost], 'SMS1', '未收到银行答复，请重新获取验证码'],
  ['nor does a refusal take it away', ['SMS1', '请勿频繁获取'], 'SMS1', '手机验证码已发送！'],
])('of the codes %s', async (_, answers, smsid, told) => {
  const ask = vi.mocked(accountApi.get_mobile_verification_code_lf)
  for (const answer of answers)
    if (typeof answer === 'string' && answer.startsWith('SMS'))
      ask.mockResolvedValueOnce({ code: 200, mess: '', data: { smsid: answer } })
    else ask.mockRejectedValueOnce(answer)

  const bankCode = useBankCode(() => ({ transtype: 800120, bankUserId: '', userphone: '13800000001' }))
  // One request may use two answers, since a lost one is followed by a second call at once. So the
  // loop counts calls: 'SMS1', lost, lost takes two requests. The rejection of a failed request is
  // dropped, as the toast is what counts.
  while (ask.mock.calls.length < answers.length) await bankCode.field.request().catch(() => {})
  expect([bankCode.smsid.value, vi.mocked(toast).mock.lastCall]).toEqual([smsid, [told]])
  // The loop counts from zero again in the next case.
  ask.mockClear()
})

test.each([
  ['loaded', '13800000001', undefined],
  ['failed', undefined, '未获取到预留手机号，请重新加载账户信息'],
] as const)('who is quicker than the account waits until it has %s', async (end, number, told) => {
  const phone = ref<string>()
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  // Begins without a number while the account loads, so it waits for `state` to change and then
  // calls `request` again.
  const checked = useBankCode(() => ({ transtype: 800003, bankUserId: '', userphone: phone.value }), {
    state,
  }).field.check()
  phone.value = number
  state.value = end
  expect(await checked).toBe(told)
})
