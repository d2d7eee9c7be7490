import { computed, shallowReactive } from 'vue'
import type { PagedListState } from './usePagedList'

/**
 * The ticked rows of a list, for actions on several rows at once. When the list loads again, no row is ticked any more.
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
