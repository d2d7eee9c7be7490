import { ref } from 'vue'
import type { LoginCommands } from '@/api/commands/login'
import { loginApi } from '@/api/loginApi'
import { closeLaunchScreen } from '@/device/launchScreen'
import { pushClientId } from '@/device/push'
import { storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { onPageShow } from '@/shell/page'
import { restartAt } from '@/shell/stack'
import { isLoggedIn } from '@/store/session'
import { ignoreRefusal } from '@/util/httpRequest'
import { certificationPage, loginMethod } from './afterLogin'

/** What both login pages do alike: pass a logged-in user on, send the login and keep its answer. */
export function useLogin() {
  // Filled once: what is typed survives a look at the agreement or into the SMS app.
  const phone = ref(storage.get('phoneNumber'))
  const agreed = ref(false)
  const busy = ref(false)
  let cid = ''
  void pushClientId().then((id) => { cid = id })

  onPageShow(() => {
    if (isLoggedIn()) void restartAt('/pages/Home/index').then(closeLaunchScreen)
    else closeLaunchScreen()
  })

  async function login(proof: Pick<LoginCommands['user_login']['data'], 'loginType' | 'password' | 'checkCode'>): Promise<void> {
    busy.value = true
    try {
      const { data } = await loginApi.user_login({ accountNo: phone.value, type: 1, ...proof, isApp: true, cid })
      if (data?.token) await loginMethod(data, phone.value, certificationPage(data))
      else toast('登录失败，请重试')
    }
    catch (reason) {
      ignoreRefusal(reason)
    }
    finally {
      busy.value = false
    }
  }

  return { phone, agreed, busy, login }
}
