import { loginApi } from '@/api/loginApi'
import { useSubmit } from '@/composables/useSubmit'
import { storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { restartAt } from '@/shell/stack'
import { isLoggedIn, loginOut } from '@/store/session'
import { useNewPassword } from './newPassword'
import { encipher } from './password'

/**
 * Sets a new password for an account, because the old one was forgotten or to change it. The user then has to log in
 * again.
 */
export function usePasswordReset(name: 'forgotten' | 'change', phone: string) {
  const entry = useNewPassword(name, phone)

  const rememberPhone = () => storage.set('phoneNumber', entry.data.phone)

  const submit = useSubmit({
    check: entry.check,
    async send() {
      const { phone: mobile, phoneCode: checkCode, pwd } = entry.data
      const check = await loginApi.check_mobile_code({ checkCode, type: 2, mobile })
      if (check.result !== 'success') {
        toast('修改失败')
        throw check.mess
      }
      const enciphered = await encipher(pwd)
      const { result, mess } = await loginApi.user_forget_password({
        checkCode,
        mobile,
        pwd: enciphered,
        confirmPwd: enciphered,
        type: 2,
      })
      if (result !== 'success') throw mess
      toast(mess)
      rememberPhone()
      if (isLoggedIn()) await loginOut() // even if the user has left the form meanwhile
    },
    next: () => restartAt('/pages/Login/index'),
    lost: {
      of: 'user_forget_password',
      text: '密码可能已经修改。请用新密码登录试试。',
      look() {
        rememberPhone()
        return loginOut(!isLoggedIn())
      },
    },
  })

  return { entry, submit }
}
