import { allRows } from '@/api/allRows'
import { quietly } from '@/api/commandModule'
import type { VehicleToSend } from '@/api/commands/freight'
import { partOf } from '@/api/inForm'
import { portalApi } from '@/api/portalApi'
import type { DlvyDriver, DlvyVehicle, PaperRecords } from '@/api/records/fleet'
import type { FreightPaper, FreightVehicle } from '@/api/records/freight'
import { tradeApi } from '@/api/tradeApi'
import type { Check } from '@/composables/useForm'
import { useOptions } from '@/composables/useOptions'
import { vehicleColours } from '@/config/appConfig'
import type { Option } from '@/config/option'
import {
  copiedPapers,
  namesOf,
  paperIds,
  type PaperLabels,
  type Papers,
  papersOf,
  storedPaper,
} from '@/features/fleet/papers'
import { carTypeChecks } from '@/features/fleet/vehicles'
import { onPageShow } from '@/shell/page'
import { fieldChecks, isIdentity, isMobilePhone } from '@/util/pcValidate'
import { getLabelName } from '@/util/utils'
import { carPapers, driverPapers } from './papers'

/** The vehicles and drivers on a provider's forms. */

const papers: PaperLabels<FreightPaper> = { ...carPapers, ...driverPapers }

/** A vehicle with its driver. Codes are empty until they are chosen. */
export interface FreightVehicleRow extends Papers<FreightPaper> {
  /** missing for a new one */
  id?: number
  vehicleNo: string
  vehicleColour: string
  carType: number | ''
  vehicleId?: number | null
  driver: string
  phone: string
  cardNumber: string
  /** it has carried something and can't be changed */
  isUsed: boolean
}

/** The driver's identity number, which records have under one of two names. */
export const identityOf = ({ cardNumber, idCard }: Pick<FreightVehicle, 'cardNumber' | 'idCard'>): string =>
  cardNumber || idCard || ''

export const freightVehicleRow = (stored: Partial<FreightVehicle> = {}): FreightVehicleRow =>
  partOf(stored, {
    id: stored.id,
    vehicleNo: stored.vehicleNo ?? '',
    vehicleColour: stored.vehicleColour ?? '',
    carType: stored.carType ?? '',
    vehicleId: stored.vehicleId,
    driver: stored.driver ?? '',
    phone: stored.phone ?? '',
    cardNumber: identityOf(stored),
    isUsed: stored.isUsed === 'Y',
    ...papersOf(papers, stored),
  })

export const copyFreightVehicle = (row: FreightVehicleRow): FreightVehicleRow => ({
  ...row,
  ...copiedPapers(papers, row),
  id: undefined,
  isUsed: false,
})

export const vehicleToSend = (row: FreightVehicleRow): VehicleToSend => {
  const { vehicleNo, vehicleColour, carType, vehicleId, driver, phone, cardNumber } = row
  const sent = { vehicleNo, vehicleColour, carType, vehicleId, driver, phone, cardNumber, ...paperIds(papers, row) }
  return partOf(row, sent)
}

const missing = <Name extends FreightPaper>(labels: PaperLabels<Name>) =>
  namesOf(labels).map(name => [name, `请上传${labels[name]}`] as const)

/** A vehicle that can't be changed any more isn't checked: nobody could correct it. */
export const freightVehicleChecks = (
  { isUsed }: FreightVehicleRow,
  carTypes: readonly Option[],
): Check<FreightVehicleRow>[] =>
  isUsed
    ? []
    : [
        ['vehicleNo', '请选择车牌号'],
        ['vehicleColour', '请选择车牌颜色'],
        ['vehicleColour', '请选择车牌颜色', ({ vehicleColour }) => !getLabelName(vehicleColour, vehicleColours)],
        ...carTypeChecks(carTypes),
        ...missing(carPapers),
        ['driver', '请输入司机姓名'],
        ['phone', '请输入司机联系方式'],
        ...fieldChecks('phone', isMobilePhone),
        ...fieldChecks('cardNumber', isIdentity),
        ...missing(driverPapers),
      ]

// The provider's fleet

function takePapers<Name extends FreightPaper>(
  row: FreightVehicleRow,
  labels: PaperLabels<Name>,
  record: PaperRecords<Name>,
): void {
  for (const name of namesOf(labels)) row[name].set(storedPaper(record, name))
}

/** Puts another vehicle in the row. The driver stays. */
export function takeVehicle(row: FreightVehicleRow, vehicle: DlvyVehicle): void {
  const { id: vehicleId, vehicleNo, vehicleColor, carType } = vehicle
  Object.assign(row, partOf(vehicle, { vehicleId, vehicleNo, vehicleColour: vehicleColor, carType }))
  takePapers(row, carPapers, vehicle)
}

export function takeDriver(row: FreightVehicleRow, driver: DlvyDriver): void {
  Object.assign(row, { driver: driver.driver, phone: driver.phone, cardNumber: driver.idCard })
  takePapers(row, driverPapers, driver)
}

/** Options with the names of these rows. If several have the same name, another text is added, where there is one. */
export const namedOptions = <Row>(
  rows: readonly Row[],
  nameOf: (row: Row) => string,
  detailOf: (row: Row) => string | undefined,
): Option<Row>[] =>
  rows.map(value => {
    const name = nameOf(value)
    const detail = rows.some(row => row !== value && nameOf(row) === name) && detailOf(value)
    return { value, label: detail ? `${name}（${detail}）` : name }
  })

/**
 * The provider's vehicles and drivers, for `VehicleRows`. They are loaded whenever the page is shown, because the user
 * may have added some. A user without the right to see them can still quote.
 */
export function useFleet() {
  const vehicles = useOptions(async () =>
    (await allRows(quietly(portalApi).page_dlvy_vehicle_info)).map(value => ({
      label: value.vehicleNo,
      value,
    })),
  )
  const drivers = useOptions(async () =>
    namedOptions(
      await allRows(quietly(tradeApi).page_dlvy_driver_info),
      ({ driver }) => driver,
      ({ phone }) => phone,
    ),
  )
  onPageShow(() => {
    void vehicles.load()
    void drivers.load()
  })
  return { vehicles, drivers }
}

export type Fleet = ReturnType<typeof useFleet>
