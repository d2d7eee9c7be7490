import { computed, shallowRef } from 'vue'

/** Seconds that run down to 0. They run on when the page is left: the platform's own waiting time does too. */
export function useCountdown(seconds = 60) {
  const remaining = shallowRef(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(): void {
    clearInterval(timer)
    remaining.value = seconds
    timer = setInterval(() => {
      if (--remaining.value <= 0) clearInterval(timer)
    }, 1000)
  }

  return { remaining, counting: computed(() => remaining.value > 0), start }
}
