import { computed, onScopeDispose, ref } from 'vue'

/** Counts seconds down to 0, even while another page is on top. */
export function useCountdown(seconds = 60) {
  const remaining = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(): void {
    clearInterval(timer)
    // Trap: `performance` may stand still while the phone sleeps, and `Date` jumps when the phone's clock is set. So
    // the one that shows more time counts.
    const clocks = [Date, performance]
    const starts = clocks.map(clock => clock.now())
    remaining.value = seconds
    timer = setInterval(() => {
      const passed = Math.max(...clocks.map((clock, index) => clock.now() - starts[index]))
      remaining.value = Math.max(0, Math.ceil(seconds - passed / 1000))
      if (!remaining.value) clearInterval(timer)
    }, 1000)
  }

  onScopeDispose(() => clearInterval(timer))

  return { remaining, counting: computed(() => remaining.value > 0), start }
}
