import type { PageAddress } from '@/config/pages'
import { goBack, pageBelow, restartAtAddress, topPage } from '@/shell/stack'

/**
 * Leaves what has been ordered for the list that it began with; without one that is the list of subscriptions. Nothing
 * stays below which would order it again, also where the list was looked at once more meanwhile.
 */
export function leaveFor(backUrl?: PageAddress | ''): Promise<void> {
  const list = backUrl || '/pages/onLineMonitor/mySubscriptions'
  let above: number | undefined
  for (let page = topPage.value, count = 0; page; page = pageBelow(page), count++)
    if (`/${page.route}` === list) above = count
  return above === undefined ? restartAtAddress(list) : goBack(above)
}
