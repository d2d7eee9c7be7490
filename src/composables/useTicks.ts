import { computed, shallowReactive, watch } from 'vue'
import type { PagedListState } from './usePagedList'

/**
 * The ticked rows of a list, for actions on several rows at once. A tick stays while its row is in the list, also when
 * that loads again.
 *
 *     const ticks = useTicks(list)
 *
 *     <van-checkbox :model-value="ticks.has(row)" :aria-label="`选择${row.name}`" @click="ticks.toggle(row)" />
 *     <van-button @click="remove.run(ticks.rows.value)">批量删除</van-button>
 */
export function useTicks<Row>({ rows, nameOf }: Pick<PagedListState<Row>, 'rows' | 'nameOf'>) {
  const ticked = shallowReactive(new Set<string>())
  const has = (row: Row) => ticked.has(nameOf(row))
  watch(
    rows,
    () => {
      const listed = new Set(rows.value.map(nameOf))
      for (const name of ticked) if (!listed.has(name)) ticked.delete(name)
    },
    { flush: 'sync' },
  )
  return {
    has,
    toggle: (row: Row) => void (ticked.delete(nameOf(row)) || ticked.add(nameOf(row))),
    clear: () => ticked.clear(),
    /** in the order on screen */
    rows: computed(() => rows.value.filter(has)),
  }
}
