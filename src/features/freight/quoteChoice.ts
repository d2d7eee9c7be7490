import { computed, reactive } from 'vue'
import type { DlvyQuote } from '@/api/records/freight'

const vehicleIds = ({ vehicleList }: DlvyQuote): number[] => vehicleList?.map(({ id }) => id) ?? []

/**
 * The ticked quotes and their ticked vehicles. Ticking a quote ticks all its vehicles, and at least one has to stay
 * ticked. Ticks are kept when the quotes are loaded again.
 */
export function useQuoteChoice(quotes: () => readonly DlvyQuote[]) {
  /** the ids of the ticked vehicles, by the quote's id */
  const ticked = reactive(new Map<number, number[]>())

  return {
    hasQuote: ({ id }: DlvyQuote) => ticked.has(id),
    hasVehicle: ({ id }: DlvyQuote, vehicleId: number) => !!ticked.get(id)?.includes(vehicleId),

    toggleQuote(quote: DlvyQuote): void {
      if (!ticked.delete(quote.id)) ticked.set(quote.id, vehicleIds(quote))
    },
    toggleVehicle(quote: DlvyQuote, vehicleId: number): void {
      const before = ticked.get(quote.id) ?? []
      const after = vehicleIds(quote).filter(id => before.includes(id) !== (id === vehicleId))
      if (after.length) ticked.set(quote.id, after)
      else ticked.delete(quote.id)
    },

    /** in the order on screen */
    quotes: computed(() => quotes().filter(({ id }) => ticked.has(id))),
    vehiclesOf: (quote: DlvyQuote) => vehicleIds(quote).filter(id => ticked.get(quote.id)?.includes(id)),
  }
}
