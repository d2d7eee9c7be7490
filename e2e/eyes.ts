/** Watches the page from inside, for the helpers in `support.ts`. */
export interface Eyes {
  /**
   * Waits until all these texts are shown, or none of them, but at most `patience` milliseconds. Resolves to the texts
   * that are still wrong. A message that was shown since the last tap counts as shown, even when it has gone.
   */
  wait: (texts: string[], shown: boolean, patience: number) => Promise<string[]>
  /** Call it before each tap. Forgets earlier messages, and makes sure that two taps are not taken for a double tap. */
  beforeTap: () => void
  /** Whether the page has received a tap since then. */
  isTapped: () => boolean
  /** The messages since then. */
  told: () => string[]
  /** Whether all answers have come and are drawn. */
  isIdle: () => boolean
  /** Presses the back key, and waits until the app has handled that. */
  back: () => Promise<void>
  /** the element that `find` has chosen last */
  found?: HTMLElement
  /** True gives all taps the same time, so that two are a double tap even on a slow machine. False ends that. */
  quicken: (isQuick: boolean) => void
}

declare global {
  interface Window {
    eyes: Eyes
  }
}

/** Runs in each page before the app. Trap: it can use nothing from outside, because only its own text is sent there. */
export function openEyes(): void {
  const after = window.setTimeout.bind(window)

  // The app's own pauses, such as those for reading a message, take only a fifth of the time.
  const quick = (wait = 0) => (wait >= 500 && wait <= 6000 ? wait / 5 : wait)
  window.setTimeout = ((run: TimerHandler, wait?: number, ...given: unknown[]) =>
    after(run, quick(wait), ...given)) as typeof setTimeout

  // The app recognises a double tap by the time of the events.
  let ahead = 0
  let isQuick = false
  const time = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!.get!
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get() {
      return isQuick ? 0 : time.call(this) + ahead
    },
  })

  let changes = 0
  let told: string[] = []
  const squeeze = (text: string) => text.replace(/\s/g, '')
  const listen = () => {
    changes++
    for (const { textContent } of document.querySelectorAll('[role=alert]')) {
      const text = squeeze(textContent)
      if (text && !told.includes(text)) told.push(text)
    }
  }
  new MutationObserver(listen).observe(document, {
    subtree: true,
    childList: true,
    characterData: true,
    attributes: true,
  })
  for (const event of ['input', 'scroll', 'load', 'transitionend'])
    addEventListener(
      event,
      () => {
        changes++
      },
      true,
    )

  let awaited = 0
  const send = window.fetch
  window.fetch = (...request) => {
    awaited++
    return send(...request).finally(() => after(() => awaited--, 50))
  }

  let taps = 0
  addEventListener('click', () => taps++, true)

  /** Whether no animation runs: while a page slides in, the one below still shows. Endless ones don't count. */
  const isStill = () =>
    document
      .getAnimations()
      .every(({ playState, effect }) => playState !== 'running' || effect?.getComputedTiming().iterations === Infinity)

  const read = () =>
    squeeze(
      [
        document.body.innerText,
        ...[...document.querySelectorAll<HTMLInputElement>('input, textarea')]
          .filter(field => field.checkVisibility())
          .map(field => field.value),
      ].join('\n'),
    )

  /** What a screen shows if the app doesn't know how to show a value. */
  const GARBAGE = /.{0,20}(Invalid Date|NaN|\bnull|undefined|\[object).{0,20}/
  const complained = new Set<string>()
  const complain = () => {
    const [text] = GARBAGE.exec(document.body.innerText) ?? []
    if (text && !complained.has(text)) console.error(`The screen shows "${text}".`)
    if (text) complained.add(text)
  }

  const pause = (wait: number) => new Promise<void>(go => after(go, wait))

  window.eyes = {
    async wait(texts, shown, patience) {
      const end = performance.now() + patience
      for (;;) {
        const seen = changes
        const screen = document.body && isStill() ? read() : undefined
        const isSeen = (text: string) =>
          screen!.includes(text) || (shown && told.some(message => message.includes(text)))
        const wrong = screen === undefined ? texts : texts.filter(text => isSeen(squeeze(text)) !== shown)
        if (!wrong.length || performance.now() > end) {
          complain()
          return wrong
        }
        // Reads the screen again after a change, or after 250 ms, because styles can change unnoticed.
        for (let look = 0; look < 10 && (!look || changes === seen); look++) await pause(25)
      }
    },
    beforeTap() {
      complain()
      told = []
      taps = 0
      ahead += 1000
    },
    isTapped: () => taps > 0,
    told: () => told,
    isIdle: () => !awaited,
    async back() {
      // Right after something has closed, the app takes no press. So its clock moves on.
      const now = performance.now.bind(performance)
      performance.now = () => now() + 400
      const handled = new Promise<void>(go => {
        addEventListener('popstate', () => after(go), { once: true })
        // An outside page may go back within itself.
        for (const frame of document.querySelectorAll('iframe'))
          frame.addEventListener('load', () => after(go), { once: true })
      })
      history.back()
      await Promise.race([handled, pause(3000)]) // Within itself, an outside page may also go back without loading.
    },
    quicken(on) {
      isQuick = on
    },
  }
}
