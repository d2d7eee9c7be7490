import { onBackPress } from '@/shell/page'

/** The back key closes what lies over the page before it leaves the page. */
export function useOverlay(isOpen: () => boolean, close: () => void): void {
  onBackPress(() => {
    if (!isOpen()) return
    close()
    return true
  })
}
