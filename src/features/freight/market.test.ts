/*
 * Checks which typed ranges the market's filter turns down, how a filter becomes a query, and who
 * may quote. The filter cases set just the fields they are about, on top of `noMarketFilter`.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { barred, marketChecks, type MarketFilter, marketQuery, noMarketFilter } from './market'

// An upper bound of 0 passes below a lower one of 5, as it means no limit, while 100.5 above
// 100.49 is refused.
test.each<[Partial<MarketFilter>, string | undefined]>([
  [{}, undefined],
  [{ waitWeight: ['0', '99999.9999'], price: ['1234567.89', ''] }, undefined],
  [{ waitWeight: ['5', '0'], price: ['0', '5'] }, undefined],
  [{ waitWeight: ['100000', ''] }, '请保留5位正整数,4位小数'],
  [{ waitWeight: ['', '1.'] }, '请保留5位正整数,4位小数'],
  [{ waitWeight: ['30', '4'] }, '区间设置不合理,请重新输入'],
  [{ price: ['', '1.005'] }, '请保留7位正整数,2位小数'],
  [{ price: ['100.5', '100.49'] }, '区间设置不合理，请重新输入'],
])('the market is searched by %o, or says %s', (filter, text) => {
  expect(firstWrong({ ...noMarketFilter(), ...filter }, marketChecks)?.text).toBe(text)
})

// `toEqual` ignores keys that are undefined, so the unset end address needn't be listed.
// `competeType` 0 is a real choice and must not be dropped as if it were empty.
test('regions are sent by their names, bounds as numbers, and a lump sum is no unit price', () => {
  expect(
    marketQuery({
      ...noMarketFilter(),
      startAddress: ['河北省', '唐山市', '丰润区'],
      waitWeight: ['', '30.5'],
      competeType: 0,
    }),
  ).toEqual({
    breed: '',
    carRemark: '',
    startProvince: '河北省',
    startCity: '唐山市',
    startCounty: '丰润区',
    waitWeightStart: null,
    waitWeightEnd: 30.5,
    priceStart: null,
    priceEnd: null,
    competeType: 0,
  })
})

const NO_RIGHT = '暂无该操作权限，请联系平台管理员'
const NO_MEMBER = '该场次为定向场次，仅定向会员可参与报价'

// Ids are compared whole: 34 is not found in "12,345". Without the right to quote, even a listed
// company reads `NO_RIGHT`.
test.each([
  [{ hasButton: 1, isSpecify: 1, specifyCompanyIds: '' }, 34, undefined],
  [{ hasButton: 1, isSpecify: 0, specifyCompanyIds: '12,345' }, 345, undefined],
  [{ hasButton: 1, isSpecify: 0, specifyCompanyIds: '12,345' }, 34, NO_MEMBER],
  [{ hasButton: 1, isSpecify: 0, specifyCompanyIds: null }, 34, NO_MEMBER],
  [{ hasButton: 0, isSpecify: 0, specifyCompanyIds: '34' }, 34, NO_RIGHT],
  [{ isSpecify: 1 }, 34, NO_RIGHT],
  [{ hasButton: 1, isSpecify: 0, specifyCompanyIds: '12/34' }, 34, undefined],
])('a demand with %o lets company %i quote, or says %s', (demand, customerId, text) =>
  expect(barred(demand, { customerId })).toBe(text),
)
