// The forms of the answers are compiled when they are first imported. That takes seconds, and a test has only five.
import 'virtual:answer-forms'

/** Replaces the parts of a browser that modules use, because unit tests run without one. */
const kept = new Map<string, string>()

Object.assign(globalThis, {
  location: new URL('http://localhost/'),
  localStorage: {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
    clear: () => kept.clear(),
  },
})

// Tests don't show the debug log.
console.debug = () => {}
