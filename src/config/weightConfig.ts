import { reactive } from 'vue'

/** The platform's weight setting. `globalWeightData` is the number of decimal places; the store offers the same object. */
export const weightCfg = reactive({ saveValidNumber: false, globalWeightData: 3 })
