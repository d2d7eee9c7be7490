import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { PersonCertification } from '@/api/records/certification'
import { storage } from '@/device/storage'
import { ask, tell } from '@/shell/feedback'
import { onPageClose } from '@/shell/page'
import { openPage, pageForeground } from '@/shell/stack'
import { useAppStore } from '@/store/modules/app'
import { currentUser, loginOut, storeSession } from '@/store/session'
import { filled } from '@/util/filled'

/** Gets a new session, because a certification changes the user's rights. Resolves to whether the user is certified. */
async function renewSession(api = portalApi): Promise<boolean> {
  const token = storage.get('token')
  const { data } = await api.user_refresh_login({ isApp: 1, cid: '' })
  if (!data) throw '更新失败'
  if (storage.get('token') !== token) return false // the user has logged out meanwhile
  storeSession({ ...currentUser(), token, ...filled(data) }) // What it leaves out stays valid.
  void useAppStore().getCurrentRoleType()
  pageForeground() // the page on top may depend on the user's rights
  return !!data.proveType
}

/** The steps after a first certification, by the kind of user (`registerProveType`). */
const outcomes: Record<number, () => Promise<unknown>> = {
  // a natural person has to log in again
  async 1() {
    await tell('认证成功!请重新登录')
    await new Promise(resolve => setTimeout(resolve, 500))
    await loginOut()
  },
  // A company's manager can go on to certify the company. Trap: if a company has taken the user in meanwhile, he is its
  // employee now, and would change its certification.
  async 2() {
    await renewSession()
    if (currentUser().registerProveType !== 2) return
    // An employee may have registered by himself. He would take his company's certification over.
    const question = '贵公司如已入驻，请联系其管理员在用户管理中添加您。认证成功,请确认是否继续进行企业认证？'
    if (await ask(question)) await openPage('/pages/Home/BusinessAuth')
  },
  // an employee is ready
  3: () => renewSession(),
}

/** Runs these steps for the user. */
export const followUp = (): Promise<unknown> | undefined => outcomes[currentUser().registerProveType ?? 0]?.()

/**
 * Sends a user's first certification and gets the new session. If the first try failed, it may have been carried out all
 * the same. So the second try first asks whether the user is certified, and so does who leaves the form instead.
 */
export function useFirstCertification() {
  /** the last certification that was sent, until the user has a new session */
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
