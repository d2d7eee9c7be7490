/*
 * Checks which buttons a shipper's demand offers at each status. An empty object can stand for the
 * list, because no button is pressed.
 */
import { expect, test, vi } from 'vitest'
import type { DlvyDemand } from '@/api/records/freight'
import type { PagedListState } from '@/composables/usePagedList'
import { demandActions } from './demandActions'

// Sending needs a page around it.
vi.mock('@/composables/useSubmit', () => ({ useSubmit: () => ({}) }))

test.each([
  [0, ['发布', '修改', '撤销']],
  [1, ['修改', '撤销']],
  [2, ['确认']],
  [3, []],
  [99, []],
])('a shipper with a demand at %i may do %j', (status, steps) => {
  // A button without `shown` is always offered, as 查看 is.
  const offered = demandActions({} as PagedListState<DlvyDemand>).filter(
    ({ shown }) => shown?.({ id: 1, status }) ?? true,
  )
  expect(offered.map(({ text }) => text)).toEqual(['查看', ...steps])
})
