import { shallowRef } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import avatar from '@/static/avatar.svg'
import { currentUser, HANDLE_LOGIN } from '@/store/session'

const withPortrait = (user: Partial<UserRecord>): Partial<UserRecord> => ({
  ...user,
  portraitUrl: user.portraitUrl || avatar,
})

/** The user's record as the my tab shows it, renewed from the platform for all screens. */
export function useProfile() {
  const info = shallowRef<Partial<UserRecord>>({ portraitUrl: avatar, proveTypeStr: '' })
  let question = 0

  async function getUserInfo(): Promise<void> {
    const { mobile } = currentUser()
    if (!mobile) return
    info.value = withPortrait(currentUser())
    const mine = ++question
    const token = storage.get('token')
    const answer = await quietly(portalApi).user_detail({ mobile }).catch(ignoreRefusal)
    // By now there may be nobody or somebody else, whose record this is not.
    if (!answer?.data || mine !== question || storage.get('token') !== token) return
    HANDLE_LOGIN(withPortrait(answer.data))
    info.value = currentUser()
  }

  return { info, getUserInfo }
}
