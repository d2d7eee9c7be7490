import { Capacitor } from '@capacitor/core'

/** 'ios' or 'android' in the app, 'web' in a browser. Known from the first moment. */
export const platform = Capacitor.getPlatform() as 'ios' | 'android' | 'web'

export const isNative = Capacitor.isNativePlatform()
