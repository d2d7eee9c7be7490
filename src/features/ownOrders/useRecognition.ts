import { type Ref, ref } from 'vue'
import type { OwnOrderLine, ParsedOrder } from '@/api/commands/ownOrders'
import { orderFlowApi } from '@/api/orderFlowApi'
import { useSubmit } from '@/composables/useSubmit'
import { ask, toast } from '@/shell/feedback'
import { isEmpty } from '@/util/isEmpty'
import { joinParsed, type OrderForm, takeText, textParts } from './order'

/** Fills an order from a pasted text, which the platform reads. `after` runs when the form has been filled. */
export function useRecognition(order: Ref<OrderForm>, after: () => unknown) {
  const text = ref('')

  /** What the last text has said, and the lines made from it. A line that was edited since is the user's own. */
  let last: ParsedOrder = {}
  let read = new WeakSet<OwnOrderLine>()

  async function take(parsed: ParsedOrder): Promise<void> {
    if (Object.values(parsed).flat().every(isEmpty)) return toast('未识别到物资、地址或联系人，请补充后重试')
    const { lines } = order.value
    const own = lines.filter(line => !read.has(line))
    const [found, old] = [parsed.itemList?.length ?? 0, lines.length - own.length]

    // Some customers send their address in a second message.
    const isRest = !found && (!old || !(await ask(`文本中没有物资明细，是否清空上次识别的${old}条？`, CLEAR)))
    if (isRest) {
      takeText(order.value, parsed, lines)
      last = { ...last, ...parsed, itemList: [] }
      return
    }

    const question = `识别出${found}条明细，是否替换手动填写的${own.length}条？`
    const isReplaced = !!found && !!own.length && (await ask(question, REPLACE))
    takeText(order.value, parsed, isReplaced ? [] : own, last)
    last = parsed
    read = new WeakSet(order.value.lines.filter(line => !own.includes(line)))
  }

  const recognise = useSubmit({
    async send() {
      const answers = await Promise.all(
        textParts(text.value).map(part => orderFlowApi.parse_orderdto_by_text({ text: part })),
      )
      await take(joinParsed(answers.map(({ data }) => data ?? {})))
      after()
    },
    lost: 'harmless',
  })

  return { text, recognise }
}

const CLEAR = { confirmText: '清空', cancelText: '保留' }
const REPLACE = { confirmText: '替换', cancelText: '都保留' }
