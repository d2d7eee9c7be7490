export interface Size { width: string; height: string }

/** What `sucessCheck` tells: the code that the next SMS request must carry, and what the slider was opened for. */
export interface SliderResult { sucessFlag: true; authCode: string; type: number | null }

/**
 * Where the block stands when its middle follows the finger, from 0 at the left end. In pixels of the picture,
 * which a narrow phone shows smaller.
 */
export function blockOffset(finger: number, bar: { left: number; width: number }, pictureWidth: number, blockWidth: number): number {
  const middle = (finger - bar.left) * pictureWidth / bar.width
  return Math.min(Math.max(Math.round(middle - blockWidth / 2), 0), pictureWidth - blockWidth - 1)
}
