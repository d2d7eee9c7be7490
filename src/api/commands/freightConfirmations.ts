import type { Untyped } from '../commandModule'

/** Freight demands, confirmations and waybill settlement. */
export interface FreightConfirmationCommands extends Untyped<
  | 'save_dlvy_demand_apply'
  | 'modify_dlvy_demand_apply'
  | 'confirm_dlvy_quote'
  | 'create_bill_check'
  | 'create_bill'
  | 'confirm_bill'
  | 'revoke_bill'
  | 'confirm_dlvy_quote_car'
  | 'confirm_dlvy_receipt_info'
  | 'settle_dlvy_bill'
  | 'settle_dlvy_bill_update'
  | 'query_dlvy_settle_confirm'
  | 'confirm_dlvy_settle'
  | 'query_settle_update_confirm_info'
  | 'settle_dlvy_bill_update_confirm'
> {}
