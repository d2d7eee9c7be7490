import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'
import { APP_NAME, PUSH_PLUGIN } from '@/config/settings'
import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** A message that has come in, or a notification that the user has tapped. */
export interface PushEvent {
  /** the data that the sender has added */
  payload: unknown
  title?: string
  content?: string
}

/**
 * What the plugin of a push service must have. None is built in, because no service works on all phones. The setting
 * VITE_PUSH_PLUGIN names the one of a release.
 */
interface PushService {
  getClientId: () => Promise<{ clientId: string }>
  /** `click`: the user tapped a notification of the service. `receive`: a message came while the app runs. */
  addListener: (name: 'click' | 'receive', handler: (event: PushEvent) => void) => Promise<PluginListenerHandle>
}

const service = isNative && PUSH_PLUGIN ? registerPlugin<PushService>(PUSH_PLUGIN) : undefined

const notifications = () => import('@capacitor/local-notifications')

/** How long the login may wait for a push service, in ms. */
const PATIENCE = 1000

/** The phone's id at the push service, by which the platform sends it messages. Empty without a service. */
export async function pushClientId(): Promise<string> {
  try {
    const late = new Promise<undefined>(resolve => setTimeout(resolve, PATIENCE))
    return (await Promise.race([service?.getClientId(), late]))?.clientId ?? ''
  } catch (failure) {
    debugLog('device/push', failure)
    return ''
  }
}

/** Calls back for messages and for taps on notifications, also for the tap that has started the app. */
export function watchPush(events: { tapped: (event: PushEvent) => void; received: (event: PushEvent) => void }): void {
  void service?.addListener('click', events.tapped)
  void service?.addListener('receive', events.received)
  void notifications().then(({ LocalNotifications }) => {
    void LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => {
      events.tapped({ payload: notification.extra })
    })
  })
}

/** Shows a notification. When it is tapped, `watchPush` gets the payload. */
export async function notify({ title, content, payload }: PushEvent): Promise<void> {
  const { LocalNotifications } = await notifications()
  if ((await LocalNotifications.requestPermissions()).display !== 'granted') return
  const [id] = crypto.getRandomValues(new Int32Array(1)) // the same id would replace another notification
  await LocalNotifications.schedule({
    notifications: [
      {
        id,
        title: title || APP_NAME,
        body: content ?? '',
        extra: payload,
        isExactNotification: false, // Otherwise Android asks the user to let the app set alarms.
      },
    ],
  })
}
