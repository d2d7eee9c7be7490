/*
 * Runs four option loaders through the real API modules, with only `httpRequest` mocked. Each row
 * gives the command, the call, the parameters to be sent, the platform's rows and the options
 * expected from them.
 */
import { expect, it, vi } from 'vitest'
import { httpRequest } from './httpRequest'
import {
  query_breed_goods_list_method,
  query_material_goods_list_method,
  query_warehouse_address_method,
  queryPriceSetList,
} from './optionLoaders'

vi.mock('./httpRequest', () => ({ httpRequest: vi.fn() }))

const warehouse = { id: 7, name: '合肥新站库', address: '合肥市新站区' }

// `disabled: 0` replaces the loader's default of 1, because the caller's query is spread last. The
// warehouse and material rows show defaults being sent without the caller naming them.
it.each([
  [
    'query_warehouse_address',
    () => query_warehouse_address_method(),
    { companyId: 0 },
    [warehouse],
    [{ label: '合肥新站库', value: 7, ...warehouse }],
  ],
  [
    'query_breed_goods_list',
    () => query_breed_goods_list_method({ disabled: 0 }),
    { level: 2, breed: '', disabled: 0 },
    ['螺纹钢', '盘螺'],
    [
      { label: '螺纹钢', value: '螺纹钢' },
      { label: '盘螺', value: '盘螺' },
    ],
  ],
  [
    'query_material_goods_list',
    () => query_material_goods_list_method({ breed: '' }),
    { level: 2, breed: '' },
    ['HRB400E'],
    [{ label: 'HRB400E', value: 'HRB400E' }],
  ],
  [
    'list_valid_price_set',
    () => queryPriceSetList(),
    {},
    [{ id: 3, priceSetName: '网价' }],
    [{ label: '网价', value: 3, name: '网价' }],
  ],
])('%s', async (command, load, sent, data, expected) => {
  const request = vi.mocked(httpRequest).mockResolvedValueOnce({ code: 200, mess: '', data })
  expect(await load()).toMatchObject(expected)
  expect(request).toHaveBeenLastCalledWith(command, sent, 'POST', true)

  // The first mocked answer is used up, so the second load needs its own. Missing data must give
  // an empty list, not an error.
  request.mockResolvedValueOnce({ code: 200, mess: '', data: undefined })
  expect(await load()).toEqual([])
})
