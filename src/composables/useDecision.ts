import { computed, ref, shallowRef } from 'vue'

interface Decision {
  question: string
  /** it refuses something */
  grave?: true
}

/**
 * One of several decisions, each sent with a few words about it:
 *
 *     const { decision, opinion, isAsking, asked, decide } = useDecision(ACCEPT)
 *
 *     <van-button @click="decide(REFUSE)">驳回</van-button>
 *     <OpinionDialog v-model="opinion" v-model:show="isAsking" v-bind="asked" :submit="submit" />
 *
 * What was written stays for the next try.
 */
export function useDecision<Taken extends Decision>(first: Taken) {
  const decision = shallowRef(first)
  const isAsking = ref(false)

  return {
    decision,
    isAsking,
    opinion: ref(''),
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
