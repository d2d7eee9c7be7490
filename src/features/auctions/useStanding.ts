import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { getLabelName } from '@/util/utils'
import { AUCTION_RELEASE_STATUS_OPTION_ALL, AUCTION_TABLIST_OPTION } from './bidderAuctionTables'
import { lotQuery, noFilter } from './myBids'
import { sessionStatus } from './status'
import type { useLiveSession } from './useLiveSession'

const RUNNING = AUCTION_TABLIST_OPTION[1]
/** Milliseconds from a failure to the next try. */
const RETRY = 5000

/**
 * Whether the user's company leads, as a text. The list of bids doesn't show whose bid is the highest, so the platform
 * is asked after each bid. Empty until it has answered.
 */
export function useStanding({ session, lot, price, isLive }: ReturnType<typeof useLiveSession>) {
  const current = computed(() => price.value?.curPrice)
  /** the status of the company's bid, and the price at which it was that */
  const known = shallowRef<{ status?: number; at?: number }>()
  let latest = 0

  async function ask(): Promise<void> {
    const mine = ++latest
    if (session.value?.status !== sessionStatus.runs || !lot.value) return
    const { auctionSessionCode } = session.value
    const { dishCode } = lot.value
    const at = current.value
    const query = lotQuery({ ...noFilter(), auctionSessionCode, dishCode: dishCode ?? '' }, RUNNING)
    try {
      const { data } = await quietly(auctionApi).page_auction_compete_bid_price({ ...query, pageSize: 10, pageNo: 1 })
      if (mine === latest) known.value = { status: data?.list?.find(row => row.dishCode === dishCode)?.status, at }
    } catch (reason) {
      setTimeout(() => mine === latest && ask(), RETRY)
      ignoreRefusal(reason)
    }
  }
  watch([() => session.value?.status, () => lot.value?.id, current, isLive], ask, { immediate: true })
  onScopeDispose(() => {
    latest++
  })

  return computed(() =>
    known.value?.at === current.value ? getLabelName(known.value?.status, AUCTION_RELEASE_STATUS_OPTION_ALL) : '',
  )
}
