import type { Untyped } from '../commandModule'

/** Order settlements, order invoices and custody flows. */
export interface SettlementCommands extends Untyped<
  | 'page_settle'
  | 'query_settle_detail'
  | 'query_settle_confirm'
  | 'settlement_order_confirm'
  | 'update_settlement_confirm'
  | 'page_invoice'
  | 'page_user_bank_flow'
> {}
