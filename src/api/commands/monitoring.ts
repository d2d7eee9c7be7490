import type { RowPage } from '../answer'
import type { MonitoringOrder, VehicleSubscription, WatchedVehicle } from '../records/monitoring'

/** The fee in fen to pay before the monitoring begins. 0 means that it costs nothing. */
export interface MonitoringFee {
  amt?: number
  resourceCodeList?: string[] | null
}

interface VehicleToWatch {
  /** of the waybill's row */
  id: number
  vehicleId?: number | null
  planStartTime?: number
  planArriveTime?: number
  /** Trap: only the side that is added, not all that watch it then. */
  watchType: number
}

interface Paging {
  pageSize: number
  pageNo: number
}

/** The in-transit monitoring of vehicles. */
export interface MonitoringCommands {
  /** asks for the service; 0 or false where the application was not taken */
  open_xun_tong_audit_apply: { data: Record<never, never>; answer: number | boolean | null }
  /** `id` is the vehicle's */
  vehicle_sub_apply: { data: { subApplyItems: { id: number; year: number }[] }; answer: MonitoringFee | null }
  /** 1: in force, 0: past */
  page_vehicle_sub_info: {
    data: Paging & { subFlag: 0 | 1 }
    answer: RowPage<VehicleSubscription> | null
  }
  /** all vehicles of a waybill at once; an empty number leaves all in */
  xun_tong_query_bill_vehicle_detail: { data: { vehicleNo: string; id: number }; answer: WatchedVehicle[] | null }
  xun_tong_watch_apply: { data: { billId: number; items: VehicleToWatch[] }; answer: MonitoringFee | null }
  page_vehicle_order_info: {
    data: Paging & { vehicleNo: string; subTypeList: number[]; invoiceStatus: number[] }
    answer: RowPage<MonitoringOrder> | null
  }
}
