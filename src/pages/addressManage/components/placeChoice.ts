import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { ignoreRefusal } from '@/api/httpRequest'
import { type FoundPlace, type Located, type Place, reverseGeocode, searchPlaces } from '@/api/mapService'
import { tell } from '@/shell/feedback'

/** The place on the map that goods go to. Where its address is not found out, the last one stays. */
export function usePlaceChoice() {
  /** tapped, but its address is still being looked up */
  const wanted = shallowRef<Place>()
  const chosen = shallowRef<Located & { id?: string }>()
  const own = ref<string>()
  const locating = ref(false)
  let question = 0
  onScopeDispose(() => {
    question++
  })

  /** Takes a place, or without one the place where the phone is. */
  async function choose(place?: Place): Promise<void> {
    const mine = ++question
    wanted.value = place
    locating.value = true
    try {
      const located = await reverseGeocode(place?.location)
      if (mine !== question) return
      chosen.value = { ...located, id: place?.id }
      if (!place) own.value = located.location
    } catch (reason) {
      ignoreRefusal(reason)
      if (mine === question) void tell('', { title: String(reason) })
    } finally {
      if (mine === question) {
        wanted.value = undefined
        locating.value = false
      }
    }
  }

  const shown = computed(() => wanted.value ?? chosen.value)

  return {
    chosen,
    locating,
    choose,
    /** where the phone was when it was asked */
    own,
    point: computed(() => shown.value?.location),
    activeId: computed(() => shown.value?.id),
  }
}

/** Looking for a place by its name. */
export function usePlaceSearch(point: () => string | undefined) {
  const open = ref(false)
  const key = ref('')
  const results = shallowRef<FoundPlace[]>([])
  let timer: ReturnType<typeof setTimeout> | undefined
  let question = 0
  onScopeDispose(close)

  function close(): void {
    clearTimeout(timer)
    question++
    open.value = false
    key.value = ''
    results.value = []
  }

  async function search(): Promise<void> {
    if (!key.value) return
    const mine = ++question
    const found = await searchPlaces(key.value, point()).catch(ignoreRefusal)
    if (mine !== question || !found) return
    if (found.length) results.value = found
    else void tell('没有搜索到结果')
  }

  return {
    open,
    key,
    results,
    close,
    /** Searches when the confirm key has come to rest. */
    confirm(): void {
      clearTimeout(timer)
      timer = setTimeout(search, 500)
    },
  }
}
