import { type Ref, ref, watch } from 'vue'
import { copyOf } from '@/util/copyOf'
import { rebase } from '@/util/rebase'

/** Where this row stands in another version of the list. Vehicles have no id, so they are matched by their position. */
const placeIn = (rows: readonly { id?: unknown }[], { id }: { id?: unknown }, index: number) =>
  id === undefined ? index : rows.findIndex(row => row.id === id)

function renewed<Value>(before: Value, mine: Value, now: Value): Value {
  if (!Array.isArray(now) || !Array.isArray(before) || !Array.isArray(mine)) return rebase(before, mine, now)
  return now.map((row, index) => {
    const place = placeIn(before, row, index)
    return before[place] ? rebase(before[place], mine[place], row) : row
  }) as Value
}

/**
 * A value of a form that is filled from a record. After the record has been loaded again, everything that the user has
 * not edited gets the new value. Lines that are no longer in the record are removed.
 *
 *     const data = reactive({ lines: useFilled(() => linesToTake(order.value, 3)), remark: '' })
 */
export function useFilled<Value extends object | string>(value: () => Value): Ref<Value> {
  const mine = ref(value()) as Ref<Value>
  let before = copyOf(mine.value)
  watch(
    value,
    now => {
      const next = copyOf(now)
      mine.value = renewed(before, mine.value, now)
      before = next
    },
    { flush: 'sync' },
  )
  return mine
}
