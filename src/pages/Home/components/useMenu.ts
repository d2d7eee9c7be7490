import { computed, type Ref, ref, watch } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { UserRecord } from '@/api/records/user'
import { menuCards } from '@/features/menu/cards'
import { mockMenuData } from '@/features/menu/mockMenuData'
import { useAppStore } from '@/store/modules/app'

/** The cards by which the my tab leads to the pages. */
export function useMenu(user: Ref<Partial<UserRecord>>) {
  const store = useAppStore()

  /**
   * Before the platform has said what the company is, a logistics provider would get a trader's menu. Each answer is a
   * new record.
   */
  const isRoleKnown = ref(Object.keys(store.companyInfo).length > 0)
  watch(
    () => store.companyInfo,
    () => {
      isRoleKnown.value = true
    },
  )

  /** The platform only says whether there are menus; what is in them stands in the app. */
  const hasMenus = ref<boolean>()
  const asking = ref(false)

  async function getAuth(): Promise<void> {
    asking.value = true
    const role = isRoleKnown.value ? undefined : store.getCurrentRoleType()
    try {
      await quietly(portalApi).tree_eac_user_web_menu_app(mockMenuData.data.map(({ model }) => model))
      hasMenus.value = true
    } catch (reason) {
      hasMenus.value ??= false
      ignoreRefusal(reason)
    }
    await role
    asking.value = false
  }

  /** The cards show before the answer: coming later they would push the rows from under the thumb. */
  const state = computed(() =>
    isRoleKnown.value && hasMenus.value !== false ? 'known' : asking.value ? 'loading' : 'failed',
  )
  const cards = computed(() => {
    const { isLogisticsProvider, companyInfo } = store
    return menuCards(mockMenuData, { user: user.value, isLogisticsProvider, companyInfo })
  })

  return { state, cards, getAuth }
}
