import type { Untyped } from '../commandModule'
import type { DlvyVehicle } from '../records/fleet'

/** Codes with their names; empty for all. */
export interface VehicleFilter {
  vehicleNoLike: string
  /** one of `vehicleColours` */
  vehicleColorList: string
  vehicleColorListName: string
  /** one of the store's `carTypeMap` */
  carTypeList: number | ''
  carTypeListName: string
}

/** Freight demands, quotes and dispatch. */
export interface FreightCommands extends Untyped<
  | 'font_dlvy_bill_page'
  | 'page_dlvy_demand_apply_list'
  | 'query_dlvy_demand_detail'
  | 'publish_dlvy_demand_apply'
  | 'revoke_dlvy_demand_apply'
  | 'page_dlvy_quote_list'
  | 'query_dlvy_quote_detail'
  | 'save_dlvy_quote'
  | 'revoke_dlvy_quote'
  | 'save_dlvy_quote_update'
  | 'revoke_dlvy_quote_update'
  | 'confirm_dlvy_quote_update'
  | 'save_dlvy_quote_car'
  | 'revoke_dlvy_quote_car'
  | 'save_dlvy_receipt_info'
  | 'revoke_dlvy_receipt_info'
  | 'upload_dlvy_contract_attachment'
  | 'close_dlvy_quote'
  | 'settle_dlvy_bill_revoke'
  | 'settle_dlvy_bill_update_revoke'
> {
  /** The monitoring asks by the flags: 0 for what is not subscribed to, 1 for what it sees. */
  page_dlvy_vehicle_info: {
    data: Partial<VehicleFilter> & { subFlag?: 0 | 1; onlineFlag?: 0 | 1; pageNo: number; pageSize: number }
    answer: { list?: DlvyVehicle[]; isLastPage?: boolean } | null
  }
}
