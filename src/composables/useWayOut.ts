import { onBackPress } from '@/shell/page'

/** Makes this the page's way out for the back key and arrow too, wherever the page was opened from. */
export function useWayOut<Way extends () => unknown>(leave: Way): Way {
  onBackPress(() => {
    void leave()
    return true
  })
  return leave
}
