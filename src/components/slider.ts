/** A size in CSS pixels: "310px". */
export interface Size {
  width: string
  height: string
}

/**
 * Where the block stands when its middle follows the finger, from 0 at the left end, in pixels of the picture. `ground`
 * and `block` are their widths. A narrow phone shows the picture smaller.
 */
export function blockOffset(
  finger: number,
  bar: { left: number; width: number },
  ground: number,
  block: number,
): number {
  const middle = ((finger - bar.left) * ground) / bar.width
  return Math.min(Math.max(Math.round(middle - block / 2), 0), ground - block - 1)
}
