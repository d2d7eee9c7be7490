import { computed, ref, shallowRef, watchEffect } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal } from '@/api/httpRequest'
import type { ShopInfo } from '@/api/records/shops'
import { tradeApi } from '@/api/tradeApi'
import { useSubmit } from '@/composables/useSubmit'
import { onTitleButton, openPageOf } from '@/shell/page'
import { currentUser } from '@/store/session'
import { useUnfollow } from './follow'

/** In place of an answer, where there is no shop to ask about. */
export const NOTHING: Answer<null> = { code: 200, mess: '', data: null }

/** What can be done about a shop, by how the user's company stands to it. Whoever waits for approval can only wait. */
const CONTROLS: Partial<Record<string, string>> = { 未关注: '关注店铺', 已关注: '取消关注' }

/**
 * A shop as others see it, on a page of its own whose title buttons follow it. Nothing can be done about one that
 * nobody has seen yet. The page's list asks for it with `load` before its first page, so that pulling down asks again:
 * `reload` loads that.
 */
export function usePublicShop(id: number, reload: () => Promise<void>) {
  const page = openPageOf()
  const data = shallowRef<ShopInfo>()
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  let question = 0

  /** How the user's company stands to the shop, once that is known. Its own it neither follows nor supplies. */
  const attention = computed(() => (id === Number(currentUser().shopId) ? undefined : data.value?.attentionStatus))

  /** Answers the shop, as far as it is known by then. */
  async function load(): Promise<ShopInfo | undefined> {
    const mine = ++question
    state.value = 'loading'
    try {
      const answer = id ? await tradeApi.shop_info_detail({ id }) : NOTHING
      if (mine === question) {
        data.value = answer.data ?? undefined
        state.value = 'loaded'
      }
    } catch (reason) {
      if (mine === question) state.value = 'failed'
      if (!data.value) throw reason
      ignoreRefusal(reason)
    }
    return data.value
  }

  const follow = useSubmit({
    send: ({ id, companyId, companyName }: ShopInfo) =>
      tradeApi.shop_info_follow({ id, flowCompanyId: companyId, flowCompanyName: companyName }),
    done: '操作成功',
    after: reload,
    lost: reload,
  })
  const unfollow = useUnfollow(reload)

  watchEffect(() => {
    page.buttons = [CONTROLS[attention.value ?? ''] ?? []].flat()
  })
  onTitleButton(name => void (name === '关注店铺' ? follow : unfollow).run(data.value!))

  return { data, state, attention, load, reload }
}

export type PublicShop = ReturnType<typeof usePublicShop>
