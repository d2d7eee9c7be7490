import type { SysAttachment } from './attachment'

/** Pictures as they are read; each is sent as its id, under the name without `Attach`. */
export type PaperRecords<Name extends string> = { [Key in `${Name}Attach`]?: SysAttachment | null }

export type VehiclePaper =
  'drivingLicensePhoto' | 'drivingLicenseSecondPhoto' | 'roadTransport' | 'roadTransportSecond' | 'carHeadPhoto'

/** A vehicle of the company's fleet. Days are texts, "YYYY-MM-DD". */
export interface DlvyVehicle extends PaperRecords<VehiclePaper> {
  id: number
  vehicleNo: string
  /** of `vehicleColours` */
  vehicleColor: string
  /** of the store's `carTypeMap` */
  carType: number
  /** in millimetres, as are the others */
  carLength?: string
  carWidth?: string
  carHeight?: string
  /** of `energyTypeList` */
  energyType: number
  /** of `emissionStandardList` */
  emissionStandard: string
  roadOperationLicenseNo?: string
  roadTransportCertNo: string
  /** last day of the vehicle's own licence, whatever the name says */
  driverCardEndTime?: string
  roadTransportCertEndTime?: string
  /** 0 where the monitoring does not see it */
  onlineFlag?: number
}

export type DriverPaper =
  | 'idCardEmblemPhoto'
  | 'idCardPersonPhoto'
  | 'driverLicensePhoto'
  | 'driverLicenseSecondPhoto'
  | 'roadTransportPermitPhoto'
  | 'roadTransportPermitSecondPhoto'

/** A driver of the company. Days are texts, "YYYY-MM-DD". */
export interface DlvyDriver extends PaperRecords<DriverPaper> {
  id: number
  driver: string
  phone: string
  idCard: string
  identityCardAddress?: string
  /** of `carTypeList` */
  prospectiveDrivingModels?: string
  driveLicenseStartTime?: string
  driveLicenseEndTime?: string
  /** the certificate that allows to drive for others */
  roadTransportNo?: string
  roadTransportEndTime?: string
}

/** One vehicle on its way with the goods of an order. Times are epoch ms. */
export interface Transport {
  id: number
  orderCode?: string
  transportNo?: string
  vehicleNo?: string
  /** of `vehicleColours`, "-" for none */
  vehicleColor?: string
  startAddress?: string
  endAddress?: string
  startTime?: number | null
  endTime?: number | null
}
