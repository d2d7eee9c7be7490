import type { PageAddress } from '@/config/pages'
import { goBack, pageBelow, restartAtAddress, topPage } from '@/shell/stack'

/**
 * Returns to the list from which an order was started, by default the list of subscriptions. Closes all pages in
 * between, so that the user can't go back to the form and order again.
 */
export function leaveFor(backUrl?: PageAddress | ''): Promise<void> {
  const list = backUrl || '/pages/onLineMonitor/mySubscriptions'
  let above: number | undefined
  for (let page = topPage.value, count = 0; page; page = pageBelow(page), count++)
    if (`/${page.route}` === list) above = count
  return above === undefined ? restartAtAddress(list) : goBack(above)
}
