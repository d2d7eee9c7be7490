/*
 * Shows what a form keeps when its record is loaded again while somebody is typing. The tests edit
 * the rows, replace the stored list and compare at once, without awaiting a tick, because
 * useFilled watches synchronously.
 */
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { useFilled } from './useFilled'

test('when a record is loaded again, what the user has typed stays, and a line that others have taken is gone', () => {
  const stored = ref([
    { id: 1, left: 52, num: '52' },
    { id: 2, left: 3, num: '3' },
    { id: 3, left: 9, num: '9' },
  ])
  // The rows are copied, so typing changes the form and not the stored record.
  const lines = useFilled(() => stored.value.map(line => ({ ...line })))
  lines.value[0].num = '20'
  lines.value[1].num = '1'
  stored.value = [
    { id: 1, left: 40, num: '40' },
    { id: 3, left: 5, num: '5' },
  ]
  expect(lines.value).toEqual([
    { id: 1, left: 40, num: '20' },
    { id: 3, left: 5, num: '5' },
  ])
})

test('vehicles have no number: each is known by its place', () => {
  const stored = ref([{ plate: '冀B1T001' }, { plate: '冀B1T002' }])
  const vehicles = useFilled(() => stored.value.map(vehicle => ({ ...vehicle, driver: '' })))
  vehicles.value[1].driver = '马宏'
  stored.value = [{ plate: '冀B1T003' }, { plate: '冀B1T002' }]
  expect(vehicles.value).toEqual([
    { plate: '冀B1T003', driver: '' },
    { plate: '冀B1T002', driver: '马宏' },
  ])
})
