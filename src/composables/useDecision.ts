import { computed, ref, shallowReactive, shallowRef } from 'vue'

interface Decision {
  question: string
  /** it refuses something */
  grave?: true
}

/**
 * Lets the user choose one of several decisions and write a reason for it:
 *
 *     const { decision, opinion, isAsking, asked, decide } = useDecision(ACCEPT)
 *
 *     <van-button @click="decide(REFUSE)">驳回</van-button>
 *     <OpinionDialog v-model="opinion" v-model:show="isAsking" v-bind="asked" :submit="submit" />
 *
 * Each decision keeps its own reason for the next try. Who agrees needs to write none.
 */
export function useDecision<Taken extends Decision>(first: Taken) {
  const decision = shallowRef(first)
  const isAsking = ref(false)
  const opinions = shallowReactive(new Map<Taken, string>())

  return {
    decision,
    isAsking,
    opinion: computed({
      get: () => opinions.get(decision.value) ?? (decision.value.grave ? '' : '同意'),
      set: text => opinions.set(decision.value, text),
    }),
    asked: computed(() => ({
      title: decision.value.question,
      grave: decision.value.grave,
      placeholder: '请输入内容',
      required: true,
      missing: '请输入1-200字',
    })),
    decide(next: Taken): void {
      decision.value = next
      isAsking.value = true
    },
  }
}
