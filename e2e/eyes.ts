/** What `eyes` can tell of the screen that it belongs to. */
export interface Eyes {
  /**
   * Waits until all these texts are shown, or none of them, for so many milliseconds at most. Resolves to those that
   * are wrong. A message that has been shown since the last tap counts as seen, even when it has gone.
   */
  wait: (texts: string[], shown: boolean, patience: number) => Promise<string[]>
  /** A finger taps next. What was told before is an old story, and the tap comes late enough to be no double tap. */
  beforeTap: () => void
  /** From now on all taps come at the same moment, as a busy machine can't make them, or each at its own time again. */
  hurry: (isHurried: boolean) => void
}

declare global {
  interface Window {
    eyes: Eyes
  }
}

/** Runs in each page before the app does. It stands for itself: nothing outside of it goes along. */
export function openEyes(): void {
  const after = window.setTimeout.bind(window)

  // What the app waits for by itself, so that somebody can read a message or the bank can work, is over in a fifth of
  // the time.
  const quick = (wait = 0) => (wait >= 500 && wait <= 6000 ? wait / 5 : wait)
  window.setTimeout = ((run: TimerHandler, wait?: number, ...given: unknown[]) =>
    after(run, quick(wait), ...given)) as typeof setTimeout

  // The time of an event is what tells a double tap from two taps.
  let ahead = 0
  let isHurried = false
  const time = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!.get!
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get() {
      return isHurried ? 0 : time.call(this) + ahead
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

  /** A page that slides in shows the one below for a moment. What turns while it waits goes on. */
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

  window.eyes = {
    async wait(texts, shown, patience) {
      const end = performance.now() + patience
      for (;;) {
        const seen = changes
        const screen = document.body && isStill() ? read() : undefined
        const isSeen = (text: string) =>
          screen!.includes(text) || (shown && told.some(message => message.includes(text)))
        const wrong = screen === undefined ? texts : texts.filter(text => isSeen(squeeze(text)) !== shown)
        if (!wrong.length || performance.now() > end) return wrong
        // The screen is read again when something has changed, and now and then for what changes by styles alone.
        for (let pause = 0; pause < 10 && (!pause || changes === seen); pause++) await new Promise(go => after(go, 25))
      }
    },
    beforeTap() {
      told = []
      ahead += 1000
    },
    hurry(on) {
      isHurried = on
    },
  }
}
