import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { PersonCertification } from '@/api/records/certification'
import { storage } from '@/device/storage'
import { ask, tell, toast } from '@/shell/feedback'
import { onPageClose } from '@/shell/page'
import { openPage, pageForeground } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { currentUser, loginOut, rememberUser, storeSession } from '@/store/session'

/** A certification changes what the user may do, and with it his session. Resolves to whether he is certified. */
async function renewSession(api = portalApi): Promise<boolean> {
  const token = storage.get('token')
  const { data, mess } = await api.user_refresh_login({ isApp: 1, cid: '' })
  if (!data?.token) {
    const reason = mess || '更新失败'
    toast(reason)
    throw reason
  }
  if (storage.get('token') !== token) return false // By now there may be nobody or somebody else.
  storeSession(data)
  void useAppStore().getCurrentRoleType()
  pageForeground() // The user may have gone on to a page that has to look at him anew.
  return Number(data.proveType) > 0
}

/** What a first certification leads to, by the kind of user. */
const outcomes: Record<number, () => Promise<unknown>> = {
  // A natural person logs in again,
  async 1() {
    const isSameUser = rememberUser()
    await tell('认证成功!请重新登录')
    await new Promise(resolve => setTimeout(resolve, 500))
    if (isSameUser()) await loginOut()
  },
  // a company's manager may go on with the company,
  async 2() {
    const goesOn = await ask('认证成功,请确认是否继续进行企业认证？')
    await renewSession()
    if (goesOn) await openPage('/pages/Home/BusinessAuth')
  },
  // and an employee has all he needs.
  3: () => renewSession(),
}

/** Sees to the session of a user who has just been certified. */
export const followUp = (): Promise<unknown> | undefined => outcomes[Number(currentUser().registerProveType)]?.()

/**
 * Sends a user's first certification and sees to his new session, also when he has left the form in the meantime. What
 * may have been carried out already, because only the answer or the session got lost, is not sent again.
 */
export function useFirstCertification() {
  /** what was sent last, as long as the user has no session for it */
  let unsettled = ''
  onPageClose(() => {
    if (unsettled) void renewSession(quietly(portalApi)).catch(ignoreRefusal)
  })

  return async function certify(certification: PersonCertification): Promise<void> {
    const text = JSON.stringify(certification)
    const isCertified = text === unsettled && (await renewSession())
    unsettled = ''
    try {
      if (!isCertified) await portalApi.personal_certify(certification)
      await followUp()
    } catch (reason) {
      unsettled = text
      throw reason
    }
  }
}
