import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'
import { APP_NAME, PUSH_PLUGIN } from '@/config/settings'
import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** A message from outside, or the tap on a notification. */
export interface PushEvent {
  /** what the sender, or the app itself, put into it */
  payload: unknown
  title?: string
  content?: string
}

/**
 * What a push service has to offer. None is built in, because there is none that all phones know; a release names
 * a native plugin that wraps the one it uses.
 */
interface PushService {
  getClientId: () => Promise<{ clientId: string }>
  /** `click`: the user tapped a notification of the service. `receive`: a message came while the app runs. */
  addListener: (name: 'click' | 'receive', handler: (event: PushEvent) => void) => Promise<PluginListenerHandle>
}

const service = isNative && PUSH_PLUGIN ? registerPlugin<PushService>(PUSH_PLUGIN) : undefined

const notifications = () => import('@capacitor/local-notifications')

/** Where the platform sends this phone's messages; empty without a push service. */
export async function pushClientId(): Promise<string> {
  try {
    return (await service?.getClientId())?.clientId ?? ''
  } catch (failure) {
    debugLog('device/push', failure)
    return ''
  }
}

/** Tells of messages and of taps on notifications, also of the tap that started the app. A browser has its own ones. */
export function watchPush(events: { tapped: (event: PushEvent) => void; received: (event: PushEvent) => void }): void {
  void service?.addListener('click', events.tapped)
  void service?.addListener('receive', events.received)
  void notifications().then(({ LocalNotifications }) => {
    void LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => {
      events.tapped({ payload: notification.extra })
    })
  })
}

/** Shows a notification of the app's own. A tap on it brings the payload back. */
export async function notify({ title, content, payload }: PushEvent): Promise<void> {
  const { LocalNotifications } = await notifications()
  if ((await LocalNotifications.requestPermissions()).display !== 'granted') return
  const [id] = crypto.getRandomValues(new Int32Array(1)) // of its own, so that it replaces no other
  await LocalNotifications.schedule({
    notifications: [{ id, title: title || APP_NAME, body: content ?? '', extra: payload }],
  })
}
