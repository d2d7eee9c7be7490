import type { Ref } from 'vue'
import { accountApi } from '@/api/accountApi'
import { ignoreRefusal } from '@/api/httpRequest'
import { useBankCode } from '@/composables/useBankCode'
import { useSubmit } from '@/composables/useSubmit'
import { lostApplication } from '@/features/certification/lostApplication'
import { followUp } from '@/features/certification/useFirstCertification'
import { bankQuestion } from '@/features/custody/bankQuestion'
import { lostAccount } from '@/features/custody/lostAccount'
import { switchTab } from '@/shell/stack'
import { currentUser } from '@/store/session'
import { type PersonAccountForm, personAccountRequest, hasAccount } from './form'

interface AccountSubmit {
  check: () => string | undefined
  /** Whether the user was certified before. Otherwise the session has to be renewed afterwards. */
  isChange: (form: PersonAccountForm) => boolean
  /** sends the form in another way than by default */
  send?: (form: PersonAccountForm) => Promise<unknown>
}

/**
 * Opens or changes a person's account at the custody bank, with the SMS code that the bank sends to the card's phone
 * number.
 */
export function useAccountSubmit(
  data: Readonly<Ref<PersonAccountForm | undefined>>,
  { check, isChange, send }: AccountSubmit,
) {
  const { smsid, field: code } = useBankCode(() => {
    const form = data.value!
    return {
      transtype: hasAccount(form) ? 870106 : 870001,
      cardnbr: form.bankCardNo,
      idnumber: form.cardNumber,
      username: form.name,
      userphone: form.reserveMobile,
      bankUserId: hasAccount(form) ? (form.bankUserId ?? '') : '',
    }
  })

  const submit = useSubmit({
    check,
    question: () => bankQuestion(data.value!.bankName),
    async send() {
      const form = data.value!
      if (send) await send(form)
      else
        await accountApi.personal_certify_lf({
          ...personAccountRequest(form, currentUser().mobile),
          smsid: smsid.value,
        })
      // The account is open, whatever becomes of the new session. 我的 asks for the user's rights again.
      if (!isChange(form)) await followUp()?.catch(ignoreRefusal)
    },
    done() {
      const form = data.value!
      if (!isChange(form)) return ''
      return send || hasAccount(form)
        ? '个人信息变更提交成功，会员可至认证审核查询页面查看变更结果!'
        : '账户开通提交成功!'
    },
    wait: () => (isChange(data.value!) ? 2000 : 0),
    next: () => switchTab('/pages/Home/My'),
    lost: send ? lostApplication('personal_certify') : lostAccount('personal_certify_lf'),
  })

  return { submit, code }
}
