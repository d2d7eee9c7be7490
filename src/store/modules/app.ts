import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import type { CompanyInfo } from '@/api/commands/certification'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import { tradeApi } from '@/api/tradeApi'
import type { Bank } from '@/config/banks'
import { ROLE_TYPE_LABEL_MAP, ROLE_TYPE_OPTIONS_ALL } from '@/config/roles'
import { bankList } from '@/config/shared'
import avatar from '@/static/avatar.svg'
import { filled } from '@/util/filled'
import { currentUser, HANDLE_LOGIN, isLoggedIn } from '../session'
import { useSaleStore } from './sale'

/** What a user has from his company. */
const OF_COMPANY = ['customerId', 'companyName', 'shopId', 'businessPermission', 'bankUserId', 'taxRate'] as const

/** The code of the company's role; undefined for a role without pages of its own. */
export async function getCompanyRoleInfo(): Promise<number | undefined> {
  const { data } = await quietly(accountApi).company_detail_no_auth({})
  return ROLE_TYPE_OPTIONS_ALL.find(role => role.label === data?.roleType)?.value
}

/** Shared by many pages: the user's company, the current search, and lists of the platform. */
export const useAppStore = defineStore('app', () => {
  /** the search text that the home tab hands to the lists of goods */
  const homeKeyword = ref('')
  /** the list that has to search for it. Trap: it is compared with the numbers 1 and 2, not with texts */
  const homeSearchMode = ref<number | string>(1)
  /** counted up to make the lists search again */
  const updateSearchDataFlag = ref(0)
  const isLogisticsProvider = ref(false)
  /** undefined until it is known */
  const isAuctionCompany = ref<boolean>()
  const userIpAddress = shallowRef<{ province?: string; city?: string }>({})
  const companyInfo = shallowRef<Partial<CompanyInfo>>({})
  const carTypeMap = shallowRef<{ label: string; value: number }[]>([])

  /** The number of the latest request for the company. Older answers are dropped: they may belong to another user. */
  let question = 0
  let latest: Promise<boolean> | undefined

  function forgetCompany(): void {
    isLogisticsProvider.value = false
    isAuctionCompany.value = undefined
    companyInfo.value = {}
  }

  /** Clears everything about the user, for the next one. */
  function forgetUser(): void {
    question++
    latest = undefined
    forgetCompany()
    homeKeyword.value = ''
    useSaleStore().cartNum = 0
  }

  /**
   * Without an answer the role stays as it was: a moment without network must not change the user's menu.
   * Resolves to whether it is known now. A request that a newer one has replaced waits for that.
   */
  async function getCurrentRoleType(): Promise<boolean> {
    const mine = loadRole()
    latest = mine
    return (await mine) || (latest !== mine && !!(await latest))
  }

  async function loadRole(): Promise<boolean> {
    const mine = ++question
    try {
      const role = await getCompanyRoleInfo()
      if (mine !== question) return false
      isLogisticsProvider.value = role === ROLE_TYPE_LABEL_MAP.物流供应商
      isAuctionCompany.value = role === ROLE_TYPE_LABEL_MAP.拍卖企业
      const { data } = await quietly(portalApi).company_detail_no_auth({})
      if (mine === question) companyInfo.value = { ...data }
      return mine === question
    } catch (reason) {
      ignoreRefusal(reason)
      return false
    }
  }

  /**
   * Loads the user's record again and lays it over what is known. If the user has joined or left a company, the role is
   * loaded first: the new rights with the old role would show a wrong menu.
   */
  async function renewUser(): Promise<void> {
    if (!isLoggedIn()) return
    const known = currentUser()
    const answer = await quietly(portalApi)
      .user_detail({ mobile: known.mobile ?? '' })
      .catch(ignoreRefusal)
    if (!answer?.data) return
    const told = filled(answer.data)
    const { customerId, proveType } = { ...known, ...told }
    const hasMoved = customerId !== known.customerId || proveType !== known.proveType
    if (hasMoved && !(await getCurrentRoleType())) forgetCompany()
    // He must not go on acting for a company that he has left.
    const hasLeft = (known.customerId && customerId !== known.customerId) || (known.proveType === 2 && proveType !== 2)
    const emptied = Object.fromEntries(hasLeft ? OF_COMPANY.map(field => [field, undefined]) : [])
    HANDLE_LOGIN({ ...emptied, ...told, portraitUrl: answer.data.portraitUrl || avatar })
  }

  async function getCarTypeMap(): Promise<void> {
    const { data } = await quietly(tradeApi).query_car_type({})
    carTypeMap.value = Object.entries(data ?? {})
      .map(([code, label]) => ({ label, value: Number(code) }))
      .sort((a, b) => a.value - b.value)
  }

  /** Loads these types if they aren't there yet. Resolves also when they can't be loaded now. */
  async function needCarTypes(): Promise<void> {
    if (!carTypeMap.value.length) await getCarTypeMap().catch(ignoreRefusal)
  }

  /** For a form that can't do without these types: resolves to its own record when both are there. */
  async function withCarTypes<T>(loading: Promise<T>): Promise<T> {
    const [record] = await Promise.all([loading, needCarTypes()])
    return record
  }

  async function getUserIpAddress(): Promise<void> {
    const answer = await quietly(portalApi).getIpArea().catch(ignoreRefusal)
    userIpAddress.value = { province: '', city: '', ...answer?.data }
  }

  /**
   * Loads the banks into `settleMethods`. The built-in ones come first, because they have notes. If loading fails, only
   * these are there.
   */
  async function getBankList(list: unknown[] = []): Promise<void> {
    const [{ settleMethodsDefault }, answer] = await Promise.all([
      import('@/config/banks'),
      quietly(portalApi).getBankList(list).catch(ignoreRefusal),
    ])
    const banks = new Map<string, Bank>()
    const ofPlatform = answer?.data?.map(({ bankCode, bankName }) => ({ value: bankCode, label: bankName }))
    for (const bank of [...settleMethodsDefault, ...(ofPlatform ?? bankList.value)])
      if (!banks.has(bank.value)) banks.set(bank.value, bank)
    bankList.value = [...banks.values()]
  }

  /** Loads what all pages need. Called whenever the app comes to the foreground, so a failure needs no other try. */
  function refresh(): void {
    void getCurrentRoleType()
    void renewUser()
    void getCarTypeMap().catch(ignoreRefusal)
  }

  return {
    homeKeyword,
    homeSearchMode,
    updateSearchDataFlag,
    isLogisticsProvider,
    isAuctionCompany,
    userIpAddress,
    companyInfo,
    carTypeMap,
    settleMethods: bankList,
    setHomeKeyword: (text: string) => {
      homeKeyword.value = text
    },
    setHomeSearchMode: (mode: number | string) => {
      homeSearchMode.value = mode
    },
    setUpdateSearchDataFlag: () => {
      updateSearchDataFlag.value++
    },
    forgetUser,
    getCurrentRoleType,
    renewUser,
    getCarTypeMap,
    needCarTypes,
    withCarTypes,
    getUserIpAddress,
    getBankList,
    refresh,
  }
})
