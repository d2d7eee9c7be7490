import type { PaperLabels } from '@/features/fleet/papers'

/** The pictures that a vehicle is sent with, its own and those of its driver. */
export const carPapers = { carHeadPhoto: '车头照', drivingLicensePhoto: '行驶证', roadTransport: '道路运输证' } as const satisfies PaperLabels<string>
export const driverPapers = {
  idCardEmblemPhoto: '身份证国徽照', idCardPersonPhoto: '身份证人面照', driverLicensePhoto: '驾驶证', roadTransportPermitPhoto: '道路运输从业资格证',
} as const satisfies PaperLabels<string>
