import type { CardData } from '@/composables/useCardData'
import { tell, waitVisibly } from '@/shell/feedback'

/**
 * Whether a record still says what the user has read of it. Before he decides it is loaded anew: the other side may
 * have withdrawn what it had sent, and sent something else. Then he is told, and nothing is decided.
 */
export async function isAsRead(card: CardData, said: () => unknown, subject: string): Promise<boolean> {
  const read = JSON.stringify(said())
  await waitVisibly(card.reload())
  if (card.state.value !== 'loaded') return false
  if (JSON.stringify(said()) === read) return true
  void tell(`${subject}信息已更新，请重新核对`)
  return false
}
