/**
 * Trap: an em doesn't grow when the user sets a larger text size on the phone. `--em` is how many times larger the text
 * is, so write a width of 5 characters as `calc(5em * var(--em))`.
 */
const probe = document.createElement('span')
probe.textContent = '一'.repeat(10)
probe.ariaHidden = 'true'
probe.style.cssText = 'position: absolute; top: 0; visibility: hidden; font-size: 14px; white-space: nowrap'
new ResizeObserver(() => {
  const em = String(probe.getBoundingClientRect().width / 140)
  // Setting it styles the whole page again.
  if (em !== (document.documentElement.style.getPropertyValue('--em') || '1'))
    document.documentElement.style.setProperty('--em', em)
}).observe(probe)
document.body.append(probe)
