import { type Component, createApp } from 'vue'
import { topPage } from './stack'

/**
 * Shows a component over the page until it emits `done`, and resolves to what came with that. The back key takes it
 * away, and so does the end of the page below it: then there is no result.
 */
export async function showOver<Result = void>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
): Promise<Result | undefined> {
  const { default: component } = await load()
  const page = topPage.value
  return new Promise(resolve => {
    const place = document.body.appendChild(document.createElement('div'))
    const end = (result?: Result) => {
      page?.onBack.delete(back)
      page?.onClose.delete(leave)
      app.unmount()
      place.remove()
      resolve(result)
    }
    const leave = () => end()
    const back = () => {
      end()
      return true
    }
    const app = createApp(component, { ...props, onDone: end })
    page?.onBack.add(back)
    page?.onClose.add(leave)
    app.mount(place)
  })
}
