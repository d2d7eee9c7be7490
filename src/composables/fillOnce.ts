import { type Ref, watch } from 'vue'
import { copyOf } from '@/util/copyOf'
import type { CardData } from './useCardData'

/**
 * Fills a form when the record that it changes has loaded. That happens once: after that only the user changes the form.
 *
 *     const card = useCardData(() => tradeApi.query_dlvy_driver_info_single({ id }))
 *     fillOnce(data, card, () => driverRow(card.data.value!))
 */
export function fillOnce<Form extends object>(
  data: Form,
  card: Pick<CardData, 'state'> & { data: Readonly<Ref<unknown>> },
  fill: () => Partial<Form>,
): void {
  /** The platform may answer without a record. Then there is nothing to fill the form with. */
  const hasRecord = () => card.state.value === 'loaded' && !!card.data.value
  /** `fill` may hand over a list of the record itself, which the form changes. */
  const take = () => void Object.assign(data, copyOf(fill()))
  if (hasRecord()) take()
  else watch(hasRecord, take, { flush: 'sync', once: true })
}
