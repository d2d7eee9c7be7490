import { hasPlugin, platform } from './platform'

/**
 * An iPhone's keyboard covers the lower part of the app. The plugin makes the app smaller instead, as Android does by
 * itself, so that the buttons at the bottom stay visible.
 */
export async function makeRoomForKeyboard(): Promise<void> {
  if (platform !== 'ios' || !hasPlugin('Keyboard')) return
  // The bar above the keyboard has the button "完成", the only way to close the number keys. The plugin would hide it.
  const { Keyboard } = await import('@capacitor/keyboard')
  await Keyboard.setAccessoryBarVisible({ isVisible: true })
  // The field may now be below the visible part.
  addEventListener('resize', () => {
    const field = document.activeElement as (Element & { scrollIntoViewIfNeeded?: () => void }) | null
    if (field?.matches('input, textarea')) field.scrollIntoViewIfNeeded?.()
  })
}
