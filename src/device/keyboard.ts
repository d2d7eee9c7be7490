import { hasPlugin, platform } from './platform'

/**
 * An iPhone lays its keyboard over the app. The plugin makes the app smaller meanwhile, as Android does by itself, so
 * that what stands at the foot stays in sight.
 */
export async function makeRoomForKeyboard(): Promise<void> {
  if (platform !== 'ios' || !hasPlugin('Keyboard')) return
  // On keys for numbers its "完成" is the only one that puts them away. The plugin hides it unless told otherwise.
  const { Keyboard } = await import('@capacitor/keyboard')
  await Keyboard.setAccessoryBarVisible({ isVisible: true })
  // What is typed into may lie below the new edge.
  addEventListener('resize', () => {
    const field = document.activeElement as (Element & { scrollIntoViewIfNeeded?: () => void }) | null
    if (field?.matches('input, textarea')) field.scrollIntoViewIfNeeded?.()
  })
}
