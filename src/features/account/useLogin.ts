import { ref } from 'vue'
import type { LoginForm } from '@/api/commands/login'
import { loginApi } from '@/api/loginApi'
import { useSubmit } from '@/composables/useSubmit'
import { closeLaunchScreen } from '@/device/launchScreen'
import { pushClientId } from '@/device/push'
import { storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { onPageShow } from '@/shell/page'
import { startOver } from '@/shell/stack'
import { isLoggedIn } from '@/store/session'
import { certificationPage, loginMethod } from './afterLogin'

interface WayIn {
  /** the first thing that is wrong with what was typed */
  check: () => string | undefined
  /** the password or the SMS code */
  proof: () => Promise<Omit<LoginForm, 'accountNo' | 'isApp' | 'cid'>>
}

/** What both login pages share: they send a logged-in user on, log in, and store the session. */
export function useLogin({ check, proof }: WayIn) {
  // Set only once, so that returning from the agreement or the SMS app doesn't overwrite what was typed.
  const phone = ref(storage.get('phoneNumber'))
  const agreed = ref(false)

  onPageShow(function isAutoLogon() {
    if (isLoggedIn()) void startOver('/pages/Home/index').then(closeLaunchScreen)
    else closeLaunchScreen()
  })

  const login = useSubmit({
    check,
    async send() {
      const accountNo = phone.value
      const [given, cid] = await Promise.all([proof(), pushClientId()])
      const { data } = await loginApi.user_login({ accountNo, ...given, isApp: true, cid })
      if (data?.token) await loginMethod(data, accountNo, certificationPage(data))
      else toast('登录失败，请重试')
    },
    lost: 'harmless',
  })

  return { phone, agreed, login }
}
