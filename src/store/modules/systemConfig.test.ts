/*
 * Checks that weights are rounded to the places in `globalWeightData`, and that a change of it
 * counts at once.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { formatWeightFun } from '@/util/utils'
import { useSystemConfigStore } from './systemConfig'

test('weights have as many places as the platform sets', () => {
  setActivePinia(createPinia())
  const { weightCfg } = useSystemConfigStore()
  expect([formatWeightFun(12.3456), weightCfg]).toEqual(['12.346', { saveValidNumber: false, globalWeightData: 3 }])
  weightCfg.globalWeightData = 2
  expect(formatWeightFun(12.3456)).toBe('12.35')
  // Put back, because the store returns the module's own object, which a new Pinia doesn't reset.
  weightCfg.globalWeightData = 3
})
