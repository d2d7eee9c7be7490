/*
 * Checks that the answer about a user's profile reaches the stored session only while that user is
 * still logged in. Each case logs in the buyer, changes the storage while the mocked question is
 * under way, and compares what is stored afterwards.
 */
import { expect, test, vi } from 'vitest'
import { portalApi } from '@/api/portalApi'
import type { UserRecord } from '@/api/records/user'
import { storage } from '@/device/storage'
import avatar from '@/static/avatar.svg'
import { currentUser, storeSession } from '@/store/session'
import { useProfile } from './useProfile'

vi.mock('@/api/portalApi', () => ({ portalApi: { user_detail: vi.fn() } }))
vi.mock('@/api/commandModule', async original => ({ ...(await original<object>()), quietly: (api: object) => api }))

const buyer = { token: 'b', userId: 1, mobile: '13800000001', portraitUrl: '/old.png', proveType: 1 } as UserRecord
const seller = { token: 's', userId: 2, mobile: '13800000003' } as UserRecord

const logOut = () => {
  storage.remove('token')
  storage.remove('userInfo')
}

test.each<[string, () => void, Partial<UserRecord>]>([
  ['is laid over the stored record', () => {}, { ...buyer, proveType: 2, portraitUrl: avatar }],
  [
    'keeps what has been stored since',
    () => storage.setRecord('userInfo', { ...buyer, bankCardNo: '62' }),
    { ...buyer, proveType: 2, portraitUrl: avatar, bankCardNo: '62' },
  ],
  ['is dropped after a logout', logOut, {}],
  ['is dropped when somebody else has logged in', () => storeSession(seller), seller],
])('the answer %s', async (_, meanwhile, stored) => {
  storeSession(buyer)
  const { info, getUserInfo } = useProfile()
  // The change runs inside the mocked call, after `getUserInfo` has noted the token and before it
  // compares the token again.
  vi.mocked(portalApi.user_detail).mockImplementationOnce(async () => {
    meanwhile()
    return { code: 200, mess: '', data: { proveType: 2 } }
  })
  await getUserInfo()
  expect(currentUser()).toEqual(stored)
  // Where the answer is dropped, the ref still holds the buyer's record, which was put there
  // before the question.
  expect(info.value.userId).toBe(1)
})
