import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { CompanyInfo } from '@/api/commands/certification'
import { portalApi } from '@/api/portalApi'
import { tradeApi } from '@/api/tradeApi'
import { type Bank, ROLE_TYPE_LABEL_MAP, settleMethodsDefault } from '@/config/appConfig'
import { ROLE_TYPE_OPTIONS_ALL } from '@/config/hostConfig'
import { ignoreRefusal } from '@/util/httpRequest'

/** The number of the company's role; undefined for a role that has no screens of its own. */
export async function getCompanyRoleInfo(): Promise<number | undefined> {
  const { data } = await accountApi.company_detail_no_auth({})
  return ROLE_TYPE_OPTIONS_ALL.find(role => role.label === data?.roleType)?.value
}

/** What many screens remember of the user's company, of searches under way and of the platform's lists. */
export const useAppStore = defineStore('app', () => {
  /** a search that goes from the home tab to the lists of goods */
  const homeKeyword = shallowRef('')
  /** which list runs a handed-over search; readers compare strictly with 1 and 2 */
  const homeSearchMode = shallowRef<number | string>(1)
  /** rises when the lists shall search again */
  const updateSearchDataFlag = shallowRef(0)
  const isLogisticsProvider = shallowRef(false)
  const isAuctionCompany = shallowRef(false)
  const userIpAddress = shallowRef<{ province?: string; city?: string }>({})
  const companyInfo = shallowRef<Partial<CompanyInfo>>({})
  const carTypeMap = shallowRef<{ label: string; value: number }[]>([])
  const settleMethods = shallowRef<Bank[]>([])

  function clearRole(): void {
    isLogisticsProvider.value = false
    isAuctionCompany.value = false
    companyInfo.value = {}
  }

  async function getCompanyInfo(): Promise<void> {
    companyInfo.value = await portalApi.company_detail_no_auth({}).then(({ data }) => ({ ...data }), () => ({}))
  }

  async function getCurrentRoleType(): Promise<void> {
    const role = await getCompanyRoleInfo().catch(() => undefined)
    isLogisticsProvider.value = role === ROLE_TYPE_LABEL_MAP.物流供应商
    isAuctionCompany.value = role === ROLE_TYPE_LABEL_MAP.拍卖企业
    await getCompanyInfo()
  }

  async function getCarTypeMap(): Promise<void> {
    const { data } = await tradeApi.query_car_type({})
    carTypeMap.value = Object.entries(data)
      .map(([code, label]) => ({ label, value: Number(code) }))
      .sort((a, b) => a.value - b.value)
  }

  async function getUserIpAddress(): Promise<void> {
    userIpAddress.value = await portalApi.getIpArea().then(({ data }) => ({ ...data }), () => ({ province: '', city: '' }))
  }

  /** The built-in banks come first and keep their notes on what a payment needs. */
  async function getBankList(list: unknown[] = []): Promise<void> {
    const { data } = await portalApi.getBankList(list)
    const banks = new Map<string, Bank>()
    const ofPlatform = (data ?? []).map(({ bankCode, bankName }) => ({ value: bankCode, label: bankName }))
    for (const bank of [...settleMethodsDefault, ...ofPlatform]) if (!banks.has(bank.value)) banks.set(bank.value, bank)
    settleMethods.value = [...banks.values()]
  }

  /** What the pages of a logged-in user rest on. What went wrong has been shown, and is asked for again next time. */
  function refresh(): void {
    void getCurrentRoleType()
    void getCarTypeMap().catch(ignoreRefusal)
    void getBankList().catch(ignoreRefusal)
  }

  return {
    homeKeyword, homeSearchMode, updateSearchDataFlag, isLogisticsProvider, isAuctionCompany, userIpAddress,
    companyInfo, carTypeMap, settleMethods,
    setHomeKeyword: (text: string) => { homeKeyword.value = text },
    setHomeSearchMode: (mode: number | string) => { homeSearchMode.value = mode },
    setUpdateSearchDataFlag: () => { updateSearchDataFlag.value++ },
    clearRole, getCurrentRoleType, getCompanyInfo, getCarTypeMap, getUserIpAddress, getBankList, refresh,
  }
})
