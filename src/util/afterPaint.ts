/**
 * Resolves when the browser has drawn what is ready now. What isn't on the first screen waits for it, because a slow
 * phone is busy enough at the start.
 */
export const afterPaint = (): Promise<void> => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
