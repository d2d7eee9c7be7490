import type { VehicleToSave } from '@/api/commands/fleet'
import type { DlvyVehicle, VehiclePaper } from '@/api/records/fleet'
import type { Check } from '@/composables/useForm'
import { emissionStandardList, energyTypeList, vehicleColours } from '@/config/appConfig'
import type { Option } from '@/config/option'
import { omit } from '@/util/omit'
import { getLabelName, optionOf } from '@/util/utils'
import { copiedPapers, paperIds, type PaperLabels, type Papers, papersOf } from './papers'

export const vehiclePapers: PaperLabels<VehiclePaper> = {
  drivingLicensePhoto: '行驶证(主页)',
  drivingLicenseSecondPhoto: '行驶证(副页)',
  roadTransport: '道路运输证(主页)',
  roadTransportSecond: '道路运输证(副页)',
  carHeadPhoto: '车头照',
}

/** A vehicle on the form. Codes are empty until they are chosen. */
export interface FleetVehicleRow extends Papers<VehiclePaper> {
  vehicleNo: string
  vehicleColor: string
  carType: number | ''
  carLength: string
  carWidth: string
  carHeight: string
  energyType: number | ''
  emissionStandard: string
  roadOperationLicenseNo: string
  roadTransportCertNo: string
  driverCardEndTime: string
  roadTransportCertEndTime: string
}

/** Fills the form from a stored vehicle. Each code gets the type that it has in its option list. */
export const fleetVehicleRow = (stored: Partial<DlvyVehicle> = {}): FleetVehicleRow => ({
  vehicleNo: stored.vehicleNo ?? '',
  vehicleColor: optionOf(stored.vehicleColor, vehicleColours)?.value ?? '',
  // The options for this code may not have been loaded yet.
  carType: stored.carType ?? '',
  carLength: stored.carLength ?? '',
  carWidth: stored.carWidth ?? '',
  carHeight: stored.carHeight ?? '',
  energyType: optionOf(stored.energyType, energyTypeList)?.value ?? '',
  emissionStandard: optionOf(stored.emissionStandard, emissionStandardList)?.value ?? '',
  roadOperationLicenseNo: stored.roadOperationLicenseNo ?? '',
  roadTransportCertNo: stored.roadTransportCertNo ?? '',
  driverCardEndTime: stored.driverCardEndTime ?? '',
  roadTransportCertEndTime: stored.roadTransportCertEndTime ?? '',
  ...papersOf(vehiclePapers, stored),
})

export const copyFleetVehicle = (row: FleetVehicleRow): FleetVehicleRow => ({
  ...row,
  ...copiedPapers(vehiclePapers, row),
})

/** Whether a size in millimetres is valid. It may be empty. */
const isSize = (size: string) => size === '' || /^\d{1,6}(\.\d{1,4})?$/.test(size)
const WRONG_SIZE = '请输入整数不超过6位,小数4位正数'

/** If the types can't be loaded, the stored one counts. */
export const carTypeChecks = (carTypes: readonly Option[]): Check<{ carType: number | '' }>[] => [
  ['carType', '请选择车型'],
  ['carType', '请选择车型', ({ carType }) => !!carTypes.length && !getLabelName(carType, carTypes)],
]

export const fleetVehicleChecks = (carTypes: readonly Option[]): Check<FleetVehicleRow>[] => [
  ['vehicleNo', '请输入车牌号'],
  ['vehicleColor', '请选择车牌颜色'],
  ...carTypeChecks(carTypes),
  ['carLength', WRONG_SIZE, ({ carLength }) => !isSize(carLength)],
  ['carWidth', WRONG_SIZE, ({ carWidth }) => !isSize(carWidth)],
  ['carHeight', WRONG_SIZE, ({ carHeight }) => !isSize(carHeight)],
  ['energyType', '请选择能源类型'],
  ['emissionStandard', '请选择车辆尾气排放标准'],
  ['roadTransportCertNo', '请输入道路运输证号'],
  ['drivingLicensePhoto', '请上传行驶证(主页)'],
  ['roadTransport', '请上传道路运输证(主页)'],
  ['carHeadPhoto', '请上传车头照'],
]

export const vehicleToSave = (row: FleetVehicleRow, carTypes: readonly Option[]): VehicleToSave => ({
  ...row,
  ...paperIds(vehiclePapers, row),
  vehicleColorName: getLabelName(row.vehicleColor, vehicleColours),
  carTypeName: getLabelName(row.carType, carTypes),
  energyTypeName: getLabelName(row.energyType, energyTypeList),
  emissionStandardName: row.emissionStandard,
})

/**
 * The data to change a vehicle. Fields that the form doesn't show are sent back unchanged. Two papers that it doesn't
 * show are sent by their ids.
 */
export const vehicleToChange = (stored: DlvyVehicle, row: FleetVehicleRow, carTypes: readonly Option[]) =>
  ({
    ...omit(stored, ['carHeadPhotoAttach', 'drivingLicensePhotoAttach', 'drivingLicenseSecondPhotoAttach']),
    ...vehicleToSave(row, carTypes),
    type: 0,
  }) as const
