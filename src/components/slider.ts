/** In pixels of the picture, which a narrow phone shows smaller. */
export const PICTURE = { width: 310, height: 160 }
export const BLOCK = { width: 60, height: 50 }

/** Where the block stands when its middle follows the finger, from 0 at the left end. */
export function blockOffset(finger: number, bar: { left: number; width: number }): number {
  const middle = ((finger - bar.left) * PICTURE.width) / bar.width
  return Math.min(Math.max(Math.round(middle - BLOCK.width / 2), 0), PICTURE.width - BLOCK.width - 1)
}
