import { ref, watch } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { BankCodeRequest } from '@/api/commands/bankAccounts'
import { LostAnswer, refusalText } from '@/api/httpRequest'
import { toast } from '@/shell/feedback'
import { fieldChecks, validateCode, wideMobileReg } from '@/util/pcValidate'
import type { CardData } from './useCardData'
import type { Check } from './useForm'

const ASK_AGAIN = '未收到银行答复，请重新获取验证码'

/**
 * A code that the bank sends to the user's phone, by the number that the bank has. The command that needs the code also
 * needs its `smsid`.
 *
 *     const bankCode = useBankCode(() => ({ transtype: 800120, bankUserId, userphone: reserveMobile }))
 *
 *     <SmsCodeField v-model="data.code" label="短信验证码：" v-bind="{ ...bankCode.field, ...form.field('code') }" />
 *
 * If the number comes with an `account` that loads beside the field, a tap before that waits for it.
 */
export function useBankCode(request: () => BankCodeRequest, account?: Pick<CardData, 'state'>) {
  const smsid = ref('')

  /** Asks the bank for a code. Until it answers with a new `smsid`, the previous code stays valid. */
  async function send(): Promise<void> {
    const ask = () => accountApi.get_mobile_verification_code_lf(request())
    let isSecond = false
    try {
      // If the answer was lost, a code may have been sent, but its id is unknown. So a second one is requested at once.
      const { data } = await ask().catch(reason => {
        if (!(reason instanceof LostAnswer)) throw reason
        isSecond = true
        return ask()
      })
      if (data?.smsid) smsid.value = data.smsid
      toast(isSecond ? '手机验证码已发送！请以最新一条短信为准' : '手机验证码已发送！')
    } catch (reason) {
      if (reason instanceof LostAnswer) {
        toast(ASK_AGAIN)
        throw ASK_AGAIN
      }
      if (!refusalText(reason)) toast('手机验证码发送失败！')
      throw reason
    }
  }

  async function check(): Promise<string | undefined> {
    if (account?.state.value === 'loading' && !request().userphone)
      await new Promise(loaded => watch(account.state, loaded, { once: true }))
    const { userphone } = request()
    if (userphone === undefined) return '未获取到预留手机号，请重新加载账户信息'
    return wideMobileReg.test(userphone) ? undefined : '手机号不正确'
  }

  return { smsid, field: { check, request: send } }
}

/** The checks for a form with such a code. */
export const bankCodeChecks: readonly Check<{ code: string }>[] = [
  ['code', '请输入验证码'],
  ...fieldChecks('code', validateCode),
]
