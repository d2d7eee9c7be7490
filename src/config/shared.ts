import { reactive, shallowRef } from 'vue'
import type { Bank } from './banks'

/** State of the store that option lists and figures read, too. They can't import the store, and only the store sets it. */

export const bankList = shallowRef<Bank[]>([])

/** `globalWeightData` is the number of places with which weights are written. */
export const weightCfg = reactive({ saveValidNumber: false, globalWeightData: 3 })
