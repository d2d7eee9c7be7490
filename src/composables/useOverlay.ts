import type { Ref } from 'vue'
import { onBackPress } from '@/shell/page'

/** Makes the back key close a popup instead of the page. */
export function useOverlay(
  shown: Ref<boolean>,
  close = () => {
    shown.value = false
  },
): void {
  onBackPress(() => {
    if (!shown.value) return
    close()
    return true
  })
}
