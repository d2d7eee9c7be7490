import { watchApp } from './device/app'
import { watchNetwork } from './device/network'
import { isNative, platform } from './device/platform'
import { storage } from './device/storage'
import { toast } from './shell/feedback'
import { pageForeground, pressBack } from './shell/stack'
import { ignoreRefusal } from './util/httpRequest'

/**
 * What the app does by itself, beside its pages. Runs once, when the first page has been asked for; what is not
 * needed at once loads later.
 */
export function launch(): void {
  watchApp({
    back: pressBack,
    foreground() {
      pageForeground()
      void comeForward()
    },
  })
  tellWhenOffline()
  if (isNative) void import('./features/messages/push').then(push => push.watchMessages())
  if (platform === 'android') void checkForUpdate()
  void comeForward()
}

const checkForUpdate = () => import('./device/selfUpdate').then(({ update }) => update())

/** Runs at the start and on each return of the app to the foreground. */
async function comeForward(): Promise<void> {
  if (platform === 'ios') void checkForUpdate()
  const { useAppStore } = await import('./store/modules/app')
  const store = useAppStore()
  if (!storage.get('token')) return store.clearRole()
  void store.getCurrentRoleType()
  // What went wrong has been shown, and both are asked for again next time.
  void store.getCarTypeMap().catch(ignoreRefusal)
  void store.getBankList().catch(ignoreRefusal)
}

/** A phone changes between networks all the time: only one that stays away is worth a word. */
function tellWhenOffline(): void {
  let notice: ReturnType<typeof setTimeout> | undefined
  watchNetwork((connected) => {
    clearTimeout(notice)
    notice = connected ? undefined : setTimeout(() => toast('请检查当前网络是否正常'), 500)
  })
}
