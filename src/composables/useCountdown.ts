import { computed, onScopeDispose, ref } from 'vue'

/** Seconds that run down to 0, also while another page covers this one. */
export function useCountdown(seconds = 60) {
  const remaining = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(): void {
    clearInterval(timer)
    remaining.value = seconds
    timer = setInterval(() => {
      if (--remaining.value <= 0) clearInterval(timer)
    }, 1000)
  }

  onScopeDispose(() => clearInterval(timer))

  return { remaining, counting: computed(() => remaining.value > 0), start }
}
