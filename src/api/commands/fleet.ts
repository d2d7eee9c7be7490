import type { RowPage } from '../answer'
import type { SysAttachment } from '../records/attachment'
import type { DlvyDriver, DlvyVehicle, DriverPaper, PaperRecords, Transport, VehiclePaper } from '../records/fleet'
import type { CompanyWithContact, Partnership } from '../records/partner'
import type { Warehouse } from '../records/warehouse'

export interface WarehouseFilter {
  name: string
  province: string
  city: string
  area: string
  /** the three names run together, once a region was chosen */
  location?: string
}

type PaperIds<Name extends string> = Record<Name, SysAttachment['id'] | ''>

/** A vehicle as its form sends it, with the names of its codes. */
export type VehicleToSave = PaperIds<VehiclePaper> &
  Record<'carTypeName' | 'vehicleColorName' | 'energyTypeName' | 'emissionStandardName', string> &
  Omit<DlvyVehicle, 'id' | 'onlineFlag' | 'carType' | 'energyType' | keyof PaperRecords<VehiclePaper>> & {
    carType: number | ''
    energyType: number | ''
  }

export type DriverToSave = PaperIds<DriverPaper> &
  Omit<DlvyDriver, 'id' | keyof PaperRecords<DriverPaper>> & {
    /** the two days of the licence once more */
    driveLicenseTime: string[]
    /** the place of a class that was chosen, in its list */
    typeDefaultIndex?: number[]
  }

/** By codes, and by epoch ms of the start (`beg`) and of the arrival (`end`); empty for any. */
export interface TransportFilter {
  orderCode: string
  transportNo: string
  vehicleNo: string
  begBeginTime: number | ''
  begEndTime: number | ''
  endBeginTime: number | ''
  endEndTime: number | ''
}

/** Vehicles, drivers, warehouses and simple-levy partners. */
export interface FleetCommands {
  /** the vehicles that carry the company's goods; each range of days is also sent as a list */
  page_vehicle_info: {
    data: TransportFilter & {
      userType: 1
      rangeTime: (number | '')[]
      arrivalTime: (number | '')[]
      pageNo: number
      pageSize: number
    }
    answer: RowPage<Transport> | null
  }
  save_dlvy_vehicle_info: { data: VehicleToSave; answer: unknown }
  /** what the form doesn't show goes back as it came */
  modify_dlvy_vehicle_info: {
    data: VehicleToSave & Pick<DlvyVehicle, 'id' | 'onlineFlag'> & { type: 0 }
    answer: unknown
  }
  /** ids joined by "," */
  delete_dlvy_vehicle_info_batch: { data: { idList: string }; answer: unknown }
  page_dlvy_driver_info: {
    data: { driverLike?: string; phoneLike?: string; pageNo: number; pageSize: number }
    answer: RowPage<DlvyDriver> | null
  }
  query_dlvy_driver_info_single: { data: { id: string }; answer: DlvyDriver | null }
  save_dlvy_driver_info: {
    data: DriverToSave & { vehicleNo: ''; carType: ''; carHeadPhotoAttach: [] }
    answer: unknown
  }
  /** what the form doesn't show goes back as it came */
  modify_dlvy_driver_info: { data: DriverToSave & Pick<DlvyDriver, 'id'> & { type: 0 }; answer: unknown }
  /** ids joined by "," */
  delete_dlvy_driver_info_batch: { data: { idList: string }; answer: unknown }
  page_warehouse_address: {
    data: WarehouseFilter & { pageNo: number; pageSize: number }
    answer: RowPage<Warehouse> | null
  }
  save_warehouse_address: { data: Omit<Warehouse, 'id'>; answer: unknown }
  update_warehouse_address: { data: Warehouse; answer: unknown }
  /** `ids` joined by "," */
  deleteWarehouseAddress: { data: { ids: string }; answer: unknown }
  page_simple_proxy_user: {
    data: { companyName: string; userName: string; mobile: string; currentPage: number; pageSize: number }
    answer: RowPage<Partnership> | null
  }
  /** the company as `company_list` has found it, with the contact there */
  add_simple_proxy_user: { data: Partial<CompanyWithContact>; answer: unknown }
  /** one id */
  delete_simple_proxy_user: { data: { idList: number }; answer: unknown }
}
