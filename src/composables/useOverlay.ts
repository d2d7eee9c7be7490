import type { Ref } from 'vue'
import { onBackPress } from '@/shell/page'

/** The back key closes what lies over the page before it leaves the page. */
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
