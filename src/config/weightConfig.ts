/** The platform's weight setting: `globalWeightData` is the number of decimal places. */
export const weightCfg = { saveValidNumber: false, globalWeightData: 3 }
