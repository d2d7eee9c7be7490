import { computed, ref, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { getLabelName } from '@/util/utils'
import { AUCTION_RELEASE_STATUS_OPTION_ALL, AUCTION_TABLIST_OPTION } from './bidderAuctionTables'
import { lotQuery, noFilter } from './myBids'
import { sessionStatus } from './status'
import type { useLiveSession } from './useLiveSession'

const RUNNING = AUCTION_TABLIST_OPTION[1]

/**
 * Whether the user's company leads, as a text. The list of bids doesn't show whose bid is the highest, so the platform
 * is asked after each bid. Empty until it has answered.
 */
export function useStanding({ session, lot, price, isLive }: ReturnType<typeof useLiveSession>) {
  const state = ref<number>()
  let latest = 0

  async function ask(): Promise<void> {
    const mine = ++latest
    state.value = undefined
    if (session.value?.status !== sessionStatus.runs || !lot.value) return
    const { auctionSessionCode } = session.value
    const { dishCode } = lot.value
    const query = lotQuery({ ...noFilter(), auctionSessionCode, dishCode: dishCode ?? '' }, RUNNING)
    const answer = await quietly(auctionApi)
      .page_auction_compete_bid_price({ ...query, pageSize: 10, pageNo: 1 })
      .catch(ignoreRefusal)
    if (mine === latest) state.value = answer?.data?.list?.find(row => row.dishCode === dishCode)?.status
  }
  watch([() => session.value?.status, () => lot.value?.id, () => price.value?.curPrice, isLive], ask, {
    immediate: true,
  })

  return computed(() => getLabelName(state.value, AUCTION_RELEASE_STATUS_OPTION_ALL))
}
