import type { DriverPaper, VehiclePaper } from '@/api/records/fleet'
import type { FreightPaper } from '@/api/records/freight'
import type { PaperLabels } from '@/features/fleet/papers'

/** The papers of a vehicle and of its driver on a quote or a waybill. */
export const carPapers: PaperLabels<Extract<FreightPaper, VehiclePaper>> = {
  carHeadPhoto: '车头照',
  drivingLicensePhoto: '行驶证',
  roadTransport: '道路运输证',
}
export const driverPapers: PaperLabels<Extract<FreightPaper, DriverPaper>> = {
  idCardEmblemPhoto: '身份证国徽照',
  idCardPersonPhoto: '身份证人面照',
  driverLicensePhoto: '驾驶证',
  roadTransportPermitPhoto: '道路运输从业资格证',
}
