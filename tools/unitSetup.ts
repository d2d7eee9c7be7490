/** What modules that are tested without a browser expect of one. */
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

// The debug log is for a developer at the app.
console.debug = () => {}
