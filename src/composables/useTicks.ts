import { computed, shallowReactive } from 'vue'
import type { PagedListState } from './usePagedList'

/**
 * The rows of a list that are ticked, for what is done with several at once. A row that has been loaded anew is another
 * one, and not ticked.
 *
 *     const ticks = useTicks(list)
 *
 *     <van-checkbox :model-value="ticks.has(row)" :aria-label="`选择${row.name}`" @click="ticks.toggle(row)" />
 *     <van-button @click="remove.run(ticks.rows.value)">批量删除</van-button>
 */
export function useTicks<Row>(list: Pick<PagedListState<Row>, 'rows'>) {
  const ticked = shallowReactive(new Set<Row>())
  return {
    has: (row: Row) => ticked.has(row),
    toggle: (row: Row) => void (ticked.delete(row) || ticked.add(row)),
    clear: () => ticked.clear(),
    /** in the order on screen */
    rows: computed(() => list.rows.value.filter(row => ticked.has(row))),
  }
}
