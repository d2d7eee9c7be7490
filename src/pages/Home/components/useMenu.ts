import { computed, type Ref, ref } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { UserRecord } from '@/api/records/user'
import { menuCards } from '@/features/menu/cards'
import { mockMenuData } from '@/features/menu/mockMenuData'
import { useAppStore } from '@/store/modules/app'

/** The cards of the my tab, with the icons that open pages. */
export function useMenu(user: Ref<Partial<UserRecord>>) {
  const store = useAppStore()

  const isRoleKnown = () => Object.keys(store.companyInfo).length > 0
  /** Whether the company's role has been asked for. Before that, a logistics provider would see a trader's menu. */
  const isRoleAsked = ref(isRoleKnown())

  /** Whether the user has menus at all. Only this comes from the platform, their content is built in. */
  const hasMenus = ref<boolean>()
  /** why there are no cards, in the platform's words */
  const fault = ref('')
  const asking = ref(false)

  async function getAuth(): Promise<void> {
    asking.value = true
    const role = isRoleKnown() ? undefined : store.getCurrentRoleType()
    try {
      await quietly(portalApi).tree_eac_user_web_menu_app(mockMenuData.data.map(({ model }) => model))
      hasMenus.value = true
    } catch (reason) {
      hasMenus.value ??= false
      fault.value = reasonText(reason)
      ignoreRefusal(reason)
    }
    await role
    isRoleAsked.value = true
    asking.value = false
  }

  /**
   * Shows the cards before the answer has come. If they came later, they would move the rows below while the user taps.
   */
  const state = computed(() =>
    isRoleAsked.value && hasMenus.value !== false ? 'known' : asking.value ? 'loading' : 'failed',
  )
  const cards = computed(() => {
    const { isLogisticsProvider, companyInfo } = store
    return menuCards(mockMenuData, { user: user.value, isLogisticsProvider, companyInfo })
  })

  return { state, fault, cards, getAuth }
}
