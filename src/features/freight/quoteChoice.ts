import { computed, reactive } from 'vue'
import type { DlvyQuote } from '@/api/records/freight'

const vehicleIds = ({ vehicleList }: DlvyQuote): number[] => vehicleList?.map(({ id }) => id) ?? []

/**
 * Which quotes are ticked, and which of their vehicles. A quote goes with all of them at first, and never without any
 * if it has some. What is ticked stays so when the quotes are loaded anew.
 */
export function useQuoteChoice(quotes: () => readonly DlvyQuote[]) {
  /** the vehicles by the quote */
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
