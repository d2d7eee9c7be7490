import { quietly } from '@/api/commandModule'
import type { WarehouseRow } from '@/api/commands/options'
import { tradeApi } from '@/api/tradeApi'
import { useOptions } from '@/composables/useOptions'
import { onPageShow } from '@/shell/page'

/** Empty if the user has no right to the warehouses: the yard can still be typed. */
const findYards = async () =>
  ((await quietly(tradeApi).query_warehouse_address()).data ?? []).map((row: WarehouseRow) => ({
    label: row.name,
    value: row,
  }))

/** The warehouses of the user's company, for a `YardField`. They are loaded whenever the page is shown. */
export function useYards() {
  const yards = useOptions(findYards)
  onPageShow(() => void yards.load())
  return yards
}

export type Yards = ReturnType<typeof useYards>
