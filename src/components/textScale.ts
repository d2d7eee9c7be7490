/**
 * An em doesn't grow with the text where the user has his phone enlarge it. `--em` says how much larger the text is, so
 * that a width of so many characters is `calc(5em * var(--em))`.
 */
const probe = document.createElement('span')
probe.textContent = '一'.repeat(10)
probe.ariaHidden = 'true'
probe.style.cssText = 'position: absolute; top: 0; visibility: hidden; font-size: 10px; white-space: nowrap'
new ResizeObserver(() =>
  document.documentElement.style.setProperty('--em', String(probe.getBoundingClientRect().width / 100)),
).observe(probe)
document.body.append(probe)
