import type { Untyped } from '../commandModule'

/** Own contract orders. */
export interface OwnOrderCommands extends Untyped<
  | 'save_self_order_4customer'
  | 'parse_orderdto_by_text'
  | 'match_goods_list'
> {
  close_order: { data: { id: number; orderUserType: number }; answer: unknown }
}
