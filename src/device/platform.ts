import { Capacitor } from '@capacitor/core'

/** 'ios' or 'android' in the app, 'web' in a browser. Known from the first moment. */
export const platform = Capacitor.getPlatform() as 'ios' | 'android' | 'web'

/**
 * Trap: a plugin answers to every name, `then` too, so a promise that resolves to one never settles. Always
 * `const { Badge } = await import(…)`, never a function that returns `Badge` from a promise.
 */
export const isNative = Capacitor.isNativePlatform()

/** An installed app may be older than these scripts, which an update has brought, and lack what they call. */
export const hasPlugin = (name: string): boolean => Capacitor.isPluginAvailable(name)
