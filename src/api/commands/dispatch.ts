import type { RowPage } from '../answer'
import type { Numeric } from '@/util/bigNumberHelpers'
import type {
  Capacity,
  Dispatch,
  DispatchItem,
  DispatchPlanRow,
  DispatchVehicle,
  PickUpToDispatch,
  Transfer,
  WaybillVehicle,
} from '../records/dispatch'

interface Paged {
  pageNo: number
  pageSize: number
}

/** A capacity as its form sends it: without an id a new one. */
export interface CapacityForm extends Required<
  Pick<Capacity, 'vehicleNo' | 'vehicleColor' | 'driverName' | 'driverMobile' | 'driverIdCard'>
> {
  vehicleColorName: string
  id: number | ''
  companyId?: number
  /** the place of the chosen colour in its list */
  roleDefaultIndex?: number[]
}

export interface TransferQuery {
  transhipmentCode: string
  orderCode: string
  operatorIdList: number[]
  /** the picked days as texts */
  applyTime: string[]
  /** the same in epoch ms */
  applyTimeStart?: number | ''
  applyTimeEnd?: number | ''
  pageNum: number
  pageSize: number
}

export interface DispatchQuery extends Paged {
  orderCode: string
  dispatchCode: string
  startApplyTime: number | ''
  endApplyTime: number | ''
  buzUserIdList: number[]
  deliveryNo: string
  transportModeList: number[]
  /** 0 asks for pick-ups that wait for vehicles, 1 for the plans that were made */
  deliveryDispatchStatus: 0 | 1
}

/** One vehicle and what it fetches. */
export interface DispatchPlan extends DispatchVehicle, Pick<Dispatch, 'orderCodeList' | 'orderIdList'> {
  deliveryIdList: Dispatch['deliveryIds']
  deliveryDispatchItemSaveVOList: (DispatchItem & {
    deliveryItemId: number
    dispatchNum: Numeric
    dispatchWeight: Numeric
  })[]
  sourceType: 0
}

/** The buyer's own vehicles, the plans to send them, and goods that changed owner. */
export interface DispatchCommands {
  page_dlvy_quote_vehicle_list: {
    data: Paged & {
      billCode: string
      vehicleNoLike: string
      startAddress: string
      endAddress: string
      carTypeList: number[]
      dlvyBillStatusList: readonly number[]
    }
    answer: RowPage<WaybillVehicle> | null
  }

  page_tranship_ment_4customer: { data: TransferQuery; answer: RowPage<Transfer> | null }
  get_tranship_ment_detail_4customer: { data: { id: string }; answer: Transfer | null }

  page_delivery_dispatch_4customer: {
    data: DispatchQuery
    answer: RowPage<PickUpToDispatch | DispatchPlanRow> | null
  }
  /** A pick-up by `deliveryIds`, a plan by `id`. */
  query_delivery_detail_4customer: { data: { deliveryIds: string } | { id: number | string }; answer: Dispatch | null }
  save_deliver_dispatch_4_customer: { data: DispatchPlan; answer: unknown }
  /** All receipts of a plan, in place of those that it had; `deliveryId` is the plan's id. */
  save_deliver_dispatch_back_bill: { data: { deliveryId: number; attachmentIds: string }; answer: unknown }
  delivery_capacity_select_list_4customer: { data: { statusList: number[] }; answer: Capacity[] | null }

  page_delivery_capacity_4customer: {
    data: Paged & {
      vehicleNo: string
      driverName: string
      driverMobile: string
      applyUserIdList: number[]
      statusList: number[]
    }
    answer: RowPage<Capacity> | null
  }
  save_deliver_capity_4_customer: { data: CapacityForm; answer: unknown }
  edit_deliver_capity_4_customer: { data: CapacityForm; answer: unknown }
  enable_or_disable_deliver_capity_4_customer: {
    data: { deliveryCapacityIdList: number[]; enable: 0 | 1 }
    answer: unknown
  }
  delete_deliver_capity_4_customer: { data: { id: number }; answer: unknown }
}
