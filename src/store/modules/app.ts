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
import avatar from '@/static/avatar.svg'
import { currentUser, HANDLE_LOGIN } from '../session'
import { useSaleStore } from './sale'

/** The number of the company's role; undefined for a role that has no screens of its own. */
export async function getCompanyRoleInfo(): Promise<number | undefined> {
  const { data } = await quietly(accountApi).company_detail_no_auth({})
  return ROLE_TYPE_OPTIONS_ALL.find(role => role.label === data?.roleType)?.value
}

/** What many screens remember of the user's company, of searches under way and of the platform's lists. */
export const useAppStore = defineStore('app', () => {
  /** a search that goes from the home tab to the lists of goods */
  const homeKeyword = ref('')
  /** which list runs a handed-over search; readers compare strictly with 1 and 2 */
  const homeSearchMode = ref<number | string>(1)
  /** rises when the lists shall search again */
  const updateSearchDataFlag = ref(0)
  const isLogisticsProvider = ref(false)
  const isAuctionCompany = ref(false)
  const userIpAddress = shallowRef<{ province?: string; city?: string }>({})
  const companyInfo = shallowRef<Partial<CompanyInfo>>({})
  const carTypeMap = shallowRef<{ label: string; value: number }[]>([])
  const settleMethods = shallowRef<Bank[]>([])

  /** Rises with each question about the company: a late answer may be that of a user who has left. */
  let question = 0

  /** Nothing of one user stays for the next. */
  function forgetUser(): void {
    question++
    isLogisticsProvider.value = false
    isAuctionCompany.value = false
    companyInfo.value = {}
    homeKeyword.value = ''
    useSaleStore().cartNum = 0
  }

  /**
   * Without an answer the role stays as it was: a moment without network must not change the user's menu.
   * Resolves to whether this question was answered.
   */
  async function getCurrentRoleType(): Promise<boolean> {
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
   * Renews the user's record for all screens. When he has joined a company, its role is loaded first: with the new
   * rights and the old role he would get the wrong menu.
   */
  async function renewUser(): Promise<void> {
    const known = currentUser()
    if (!known.mobile) return
    const answer = await quietly(portalApi).user_detail({ mobile: known.mobile }).catch(ignoreRefusal)
    const user = answer?.data
    if (!user) return
    const isTakenIn = (['customerId', 'proveType'] as const).some(
      field => field in user && String(user[field]) !== String(known[field]),
    )
    if (isTakenIn && !(await getCurrentRoleType())) return
    HANDLE_LOGIN({ ...user, portraitUrl: user.portraitUrl || avatar })
  }

  async function getCarTypeMap(): Promise<void> {
    const { data } = await quietly(tradeApi).query_car_type({})
    carTypeMap.value = Object.entries(data ?? {})
      .map(([code, label]) => ({ label, value: Number(code) }))
      .sort((a, b) => a.value - b.value)
  }

  async function getUserIpAddress(): Promise<void> {
    const answer = await quietly(portalApi).getIpArea().catch(ignoreRefusal)
    userIpAddress.value = { province: '', city: '', ...answer?.data }
  }

  /**
   * For who needs the banks, a picker or the question before a payment: `void getBankList()`. The built-in ones come
   * first and keep their notes on what a payment needs. They are there also when the platform's are not.
   */
  async function getBankList(list: unknown[] = []): Promise<void> {
    const [{ settleMethodsDefault }, answer] = await Promise.all([
      import('@/config/banks'),
      quietly(portalApi).getBankList(list).catch(ignoreRefusal),
    ])
    const banks = new Map<string, Bank>()
    const ofPlatform = answer?.data?.map(({ bankCode, bankName }) => ({ value: bankCode, label: bankName }))
    for (const bank of [...settleMethodsDefault, ...(ofPlatform ?? settleMethods.value)])
      if (!banks.has(bank.value)) banks.set(bank.value, bank)
    settleMethods.value = [...banks.values()]
  }

  /** What the pages of a logged-in user rest on. What went wrong has been shown, and is asked for again next time. */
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
    settleMethods,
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
    getUserIpAddress,
    getBankList,
    refresh,
  }
})
