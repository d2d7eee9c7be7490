import { openPageOf } from '@/shell/page'

/**
 * Makes the back key and arrow call `leave`, wherever the page was opened from. Returns it, for the page's own buttons.
 */
export function useWayOut<Way extends () => unknown>(leave: Way): Way {
  openPageOf().wayOut = leave
  return leave
}
