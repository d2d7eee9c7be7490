import { Capacitor } from '@capacitor/core'

/** 'ios' or 'android' in the installed app, 'web' in a browser. */
export const platform = Capacitor.getPlatform() as 'ios' | 'android' | 'web'

/**
 * Whether this is the installed app, which has plugins. Trap: a plugin has every property, even `then`, so a promise
 * that resolves to a plugin never settles. Write `const { Badge } = await import(…)`, and return no plugin from an
 * `async` function.
 */
export const isNative = Capacitor.isNativePlatform()

/** Whether the installed app has this plugin. It may be too old: updates replace the scripts, but not the plugins. */
export const hasPlugin = (name: string): boolean => Capacitor.isPluginAvailable(name)
