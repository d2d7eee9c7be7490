import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { ignoreRefusal } from '@/api/httpRequest'
import { type FoundPlace, type Located, type Place, reverseGeocode, searchPlaces } from '@/api/mapService'
import { tell } from '@/shell/feedback'

/** The chosen place on the map. If the address of a new one can't be found, the last one stays. */
export function usePlaceChoice() {
  /** the place that was tapped, while its address is being loaded */
  const wanted = shallowRef<Place>()
  const chosen = shallowRef<Located & { id?: string }>()
  const own = ref<string>()
  const locating = ref(false)
  let question = 0
  onScopeDispose(() => {
    question++
  })

  /** Chooses a place, by default the phone's position. */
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
    /** the phone's position */
    own,
    point: computed(() => shown.value?.location),
    activeId: computed(() => shown.value?.id),
  }
}

/** Searches for places by name. */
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
    /** Searches a moment after the last press of the confirm key. */
    confirm(): void {
      clearTimeout(timer)
      timer = setTimeout(search, 500)
    },
  }
}
