import { loginApi } from '@/api/loginApi'
import { platformText, useSubmit } from '@/composables/useSubmit'
import { storage } from '@/device/storage'
import { restartAt } from '@/shell/stack'
import { isLoggedIn, loginOut } from '@/store/session'
import { useNewPassword } from './newPassword'
import { encipher } from './password'

/** Trap: the platform may say "操作成功" all the same. */
const REFUSED = '修改失败'

/** Sets a new password for an account, because the old one was forgotten or to change it. */
export function usePasswordReset(name: 'forgotten' | 'change', phone: string) {
  const entry = useNewPassword(name, phone)

  /** Whoever was logged in has to log in anew. */
  function toLogin(): Promise<void> {
    storage.set('phoneNumber', entry.data.phone)
    return isLoggedIn() ? loginOut() : restartAt('/pages/Login/index')
  }

  const submit = useSubmit({
    check: entry.check,
    async send() {
      const { phone: mobile, phoneCode: checkCode, pwd } = entry.data
      const check = await loginApi.check_mobile_code({ checkCode, type: 2, mobile })
      if (check.result !== 'success') throw REFUSED
      const enciphered = await encipher(pwd)
      const answer = await loginApi.user_forget_password({
        checkCode,
        mobile,
        pwd: enciphered,
        confirmPwd: enciphered,
        type: 2,
      })
      if (answer.result !== 'success') throw REFUSED
      return answer
    },
    done: platformText,
    next: toLogin,
    lost: {
      of: 'user_forget_password',
      text: '密码可能已经修改。请用新密码登录试试。',
      look: toLogin,
    },
  })

  return { entry, submit }
}
