import { computed, ref, shallowRef, watchEffect } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'
import type { ShopInfo } from '@/api/records/shops'
import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'
import { onTitleButton, openPageOf } from '@/shell/page'
import { currentUser } from '@/store/session'
import { useUnfollow } from './follow'

/** An empty answer, if there is no shop to load. */
export const NOTHING: Answer<null> = { code: 200, mess: '', data: null }

/**
 * The title button, by whether the user's company follows the shop. There is none while a request waits for approval.
 */
const CONTROLS: Partial<Record<string, string>> = { 未关注: '关注店铺', 已关注: '取消关注' }

/**
 * A shop for its public page, with the title buttons to follow it, which appear when it has been loaded. The page's
 * list has to call `load` before its first page, so that pulling down also reloads the shop. `reload` loads that list.
 */
export function usePublicShop(id: number, reload: () => Promise<void>) {
  const page = openPageOf()
  const data = shallowRef<ShopInfo>()
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  /** why it has failed, in the platform's words */
  const reason = ref('')
  let question = 0

  /** Whether the user's company follows the shop. Undefined until it is loaded, and for the company's own shop. */
  const attention = computed(() => (id === currentUser().shopId ? undefined : data.value?.attentionStatus))

  /** Loads the shop. If that fails, resolves to the last answer; throws if there is none. */
  async function load(): Promise<ShopInfo | undefined> {
    const mine = ++question
    state.value = 'loading'
    try {
      const answer = id ? await tradeApi.shop_info_detail({ id }) : NOTHING
      if (mine === question) {
        data.value = answer.data ?? undefined
        state.value = 'loaded'
      }
    } catch (failure) {
      reason.value = reasonText(failure)
      if (mine === question) state.value = 'failed'
      if (!data.value) throw failure
      ignoreRefusal(failure)
    }
    return data.value
  }

  const follow = useSubmit({
    send: ({ id, companyId, companyName }: ShopInfo) =>
      tradeApi.shop_info_follow({ id, flowCompanyId: companyId, flowCompanyName: companyName }),
    done: '操作成功',
    list: { renew: reload },
  })
  const unfollow = useUnfollow(reload)

  watchEffect(() => {
    page.buttons = [CONTROLS[attention.value ?? ''] ?? []].flat()
  })
  onTitleButton(name => void (name === '关注店铺' ? follow : unfollow).run(data.value!))

  return { data, state, reason, attention, load, reload }
}

export type PublicShop = ReturnType<typeof usePublicShop>
