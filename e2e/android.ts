import { readFileSync } from 'node:fs'
import type { TodoMessage } from '../src/api/records/message.ts'
import { page } from './support.ts'

/**
 * Makes the browser look like an Android phone: the app's plugins run, and their calls to the phone are answered here.
 * Call it before opening the app.
 */

const BRIDGE = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js'

type Options = Record<string, string>
type Services = Record<string, Record<string, (options: Options) => unknown>>

export interface Android {
  /** the unencrypted storage */
  plain: Record<string, string>
  /** files that were opened in other apps, with their types */
  opened: string[]
  /** the app has told the updater that it has started */
  hasStarted: boolean
}

/** `tapped`: the message whose notification the user taps to start the app */
export async function beAndroid(
  plain: Record<string, string>,
  versionFile: object,
  tapped?: TodoMessage,
): Promise<Android> {
  const phone: Android = { plain, opened: [], hasStarted: false }
  const safe: Record<string, string> = {}
  const nothing = () => {}

  const services: Services = {
    Preferences: {
      keys: () => ({ keys: Object.keys(plain) }),
      get: ({ key }) => ({ value: plain[key] ?? null }),
      set: ({ key, value }) => void (plain[key] = value),
      remove: ({ key }) => void delete plain[key],
    },
    SecureStorage: {
      internalGetItem: ({ prefixedKey }) => ({ data: safe[prefixedKey] ?? null }),
      internalSetItem: ({ prefixedKey, data }) => void (safe[prefixedKey] = data),
      internalRemoveItem: ({ prefixedKey }) => ({ success: delete safe[prefixedKey] }),
    },
    CapacitorHttp: {
      request: ({ url, ...request }) =>
        url.includes('version.json') ? { status: 200, data: versionFile } : send(url, request as unknown as Request),
    },
    Filesystem: {
      mkdir: nothing,
      downloadFile: ({ path }) => ({ path: `/cache/${path}` }),
    },
    FileOpener: {
      open: ({ filePath, contentType }) => void phone.opened.push(`${filePath} ${contentType}`),
    },
    Camera: {
      checkPermissions: () => ({ camera: 'prompt', photos: 'granted' }),
      pickImages: ({ limit }) => ({
        photos: [1, 2].slice(0, Number(limit)).map(id => ({ webPath: `/album/${id}.jpeg` })),
      }),
    },
    CapacitorUpdater: {
      current: () => ({ bundle: { id: 'builtin' }, native: '1.0.11' }),
      notifyAppReady: () => void (phone.hasStarted = true),
    },
    App: { addListener: nothing },
    LocalNotifications: { addListener: nothing },
    SplashScreen: { hide: nothing },
  }

  await page.route('**/album/*', route => route.fulfill({ contentType: 'image/jpeg', body: 'a picture' }))
  await page.exposeFunction('askPhone', (service: string, method: string, options: Options) =>
    services[service][method](options),
  )
  await page.addInitScript(connect, [
    readFileSync(BRIDGE, 'utf8'),
    Object.entries(services).map(([name, methods]) => ({
      name,
      methods: Object.keys(methods).map(method => ({
        name: method,
        rtype: method === 'addListener' ? 'none' : 'promise',
      })),
    })),
    tapped && { notification: { extra: { ...tapped, isLocalMSG: true } } },
  ] as const)
  return phone
}

/** Runs in the page before the app, as the phone's own part of it does. */
function connect([bridge, PluginHeaders, tap]: readonly [string, object[], object?]): void {
  const app = window as unknown as {
    androidBridge: object
    askPhone: (service: string, method: string, options: object) => Promise<unknown>
    Capacitor: { Plugins: object; PluginHeaders: object[]; fromNative?: (answer: object) => void }
  }
  app.androidBridge = {
    async postMessage(text: string) {
      const { callbackId, pluginId, methodName, options } = JSON.parse(text)
      if (methodName === 'addListener') {
        // Nothing else happens that the app could hear of. The phone keeps the tap until the app listens.
        if (tap && options.eventName === 'localNotificationActionPerformed')
          app.Capacitor.fromNative!({ callbackId, pluginId, methodName, success: true, save: true, data: tap })
        return
      }
      const answer = await app.askPhone(pluginId, methodName, options).then(
        data => ({ success: true, data }),
        ({ message }) => ({ success: false, error: { message } }),
      )
      app.Capacitor.fromNative!({ callbackId, pluginId, methodName, ...answer })
    },
  }
  app.Capacitor = { Plugins: {}, PluginHeaders }
  ;(0, eval)(bridge)
}

interface Request {
  method: string
  headers: Record<string, string>
  /** a text, or the fields of a form */
  data?: string | { key: string; value: string; type: string; fileName: string }[]
}

/** Sends what the app has the phone send. */
async function send(url: string, { method, headers, data }: Request): Promise<object> {
  let body: BodyInit | undefined
  if (Array.isArray(data)) {
    body = new FormData()
    delete headers['content-type'] // It names what parts the fields, which is not known before.
    for (const { key, value, type, fileName } of data) {
      if (type === 'string') body.append(key, value)
      else body.append(key, new Blob([Buffer.from(value, 'base64')]), fileName)
    }
  } else body = data
  const answer = await fetch(url, { method, headers, body })
  return { status: answer.status, data: await answer.text() }
}
