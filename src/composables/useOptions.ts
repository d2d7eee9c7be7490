import { shallowReactive } from 'vue'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'
import type { Option } from '@/config/option'

/**
 * Options that are loaded from the platform. Call `load` to load them, and to try again after a failure:
 *
 *     const breeds = useOptions(queryBreedList)
 *     void breeds.load()
 *
 *     <OptionField v-model="row.breed" :options="breeds.options" :failed="breeds.failed" … @retry="breeds.load" />
 */
export function useOptions<Value>(find: () => Promise<readonly Option<Value>[]>) {
  let question = 0
  const list = shallowReactive({
    options: [] as readonly Option<Value>[],
    loading: false,
    /** null until that is known: an empty list of options is still loading then. A text is the reason. */
    failed: null as boolean | string | null,
    /** If it is called again meanwhile, the older answer is dropped. */
    async load(): Promise<void> {
      const mine = ++question
      Object.assign(list, { loading: true, failed: null })
      let reason = ''
      const options = await find().catch(failure => {
        reason = reasonText(failure)
        ignoreRefusal(failure)
      })
      if (mine === question)
        Object.assign(list, {
          options: options ?? list.options,
          loading: false,
          failed: options ? false : reason || true,
        })
    },
  })
  return list
}

export type OptionList<Value> = Omit<ReturnType<typeof useOptions<Value>>, 'loading'>
