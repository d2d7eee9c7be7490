/*
 * Checks that `useGetters` gathers the values of several stores as refs under their own names.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useAppStore } from './app'
import { useGetters } from './getters'

test('what the stores hold is found by its name alone, and follows them', () => {
  setActivePinia(createPinia())
  // Taken out before the keyword is set: the refs must show the later change, which plain values
  // copied here would miss.
  const { homeKeyword, cartNum, weightCfg, ...others } = useGetters()
  useAppStore().setHomeKeyword('螺纹钢')
  expect([homeKeyword.value, cartNum.value, weightCfg.value.globalWeightData]).toEqual(['螺纹钢', 0, 3])
  expect(others).toMatchObject({
    homeSearchMode: { value: 1 },
    updateSearchDataFlag: { value: 0 },
    isLogisticsProvider: { value: false },
    isAuctionCompany: { value: undefined },
    userIpAddress: { value: {} },
    companyInfo: { value: {} },
    carTypeMap: { value: [] },
    settleMethods: { value: [] },
  })
})
