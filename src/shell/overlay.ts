import { type Component, createApp, watch } from 'vue'
import { topPage } from './stack'

let latest = 0

/**
 * Shows a component over the page until it emits `done`, and resolves to the value of that event. The back key closes
 * it, and so does a page that a notification opens. Then there is no value, nor if another one is wanted while it loads.
 */
export async function showOver<Result = void>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
): Promise<Result | undefined> {
  const mine = ++latest
  const page = topPage.value
  const { default: component } = await load()
  if (mine !== latest || topPage.value !== page) return
  return new Promise(resolve => {
    const place = document.body.appendChild(document.createElement('div'))
    const end = (result?: Result) => {
      page?.onBack.delete(back)
      stopWatching()
      app.unmount()
      place.remove()
      resolve(result)
    }
    const back = () => {
      end()
      return true
    }
    const app = createApp(component, { ...props, onDone: end })
    page?.onBack.add(back)
    const stopWatching = watch(topPage, () => end())
    app.mount(place)
  })
}
