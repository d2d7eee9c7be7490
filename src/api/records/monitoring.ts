/**
 * The platform watches vehicles while they carry goods: a company's own for whole years, or those of one waybill for
 * that trip.
 */

/** A vehicle that is watched for years, or was. */
export interface VehicleSubscription {
  vehicleNo?: string
  /** of `vehicleColours` */
  vehicleColor?: string
  subEndTime?: number | null
}

/** A vehicle of a waybill under way. Trap: `id` is that of this row, not the vehicle's. */
export interface WatchedVehicle {
  id: number
  vehicleId?: number | null
  vehicleNo?: string
  vehicleColor?: string
  /** a text, shown as it comes */
  xunTongWatch?: string
  /** the sides that watch it already, of `xunTongWatchTypes` */
  xunTongWatchType?: number
}

/** An order for the monitoring of a vehicle. */
export interface MonitoringOrder {
  subOrderCode?: string
  vehicleNo?: string
  /** for one waybill: its number for the shipper, and its number for the provider */
  buzCode?: string | null
  buzId?: number | null
  buzSecondCode?: string | null
  buzSecondId?: number | null
  /** 0 for years, 1 for one waybill */
  subType?: number
  /** yuan */
  subAmt?: number
  createTime?: number | null
  /** 0 not yet, 1 at work, 2 done */
  invoiceStatus?: number
}
