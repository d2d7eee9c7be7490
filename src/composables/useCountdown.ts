import { computed, onScopeDispose, ref } from 'vue'

/**
 * Seconds that run down to 0, also while another page covers this one. They go by the clock: a phone puts the app to
 * sleep.
 */
export function useCountdown(seconds = 60) {
  const remaining = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(): void {
    clearInterval(timer)
    const end = Date.now() + seconds * 1000
    remaining.value = seconds
    timer = setInterval(() => {
      remaining.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
      if (!remaining.value) clearInterval(timer)
    }, 1000)
  }

  onScopeDispose(() => clearInterval(timer))

  return { remaining, counting: computed(() => remaining.value > 0), start }
}
