import { computed, onScopeDispose, ref } from 'vue'

/** Seconds that run down to 0, also while another page covers this one. */
export function useCountdown(seconds = 60) {
  const remaining = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(): void {
    clearInterval(timer)
    // While the phone sleeps only its clock goes on, and that may be put right meanwhile.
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
