import dayjs from 'dayjs'
import type { DeliveryVehicle } from '@/api/records/delivery'
import type { Check } from '@/composables/useForm'
import { deliveryTypeOpts, vehicleColours } from '@/config/appConfig'
import { optionOf, showTime } from '@/util/utils'

export const NO_COLOUR = '-'
const [SELF_PICK_UP] = deliveryTypeOpts

/** A vehicle of a delivery on a form, with its times as texts and the code of its colour. All other fields are kept. */
export interface DeliveryVehicleRow extends Omit<DeliveryVehicle, 'vehicleColour' | 'startTime' | 'endTime'> {
  vehicleColour: string
  startTime: string
  endTime: string
}

/** The code of a plate's colour, as `vehicleColours` has it; "-" if it is unknown. */
export const colourCode = (code?: string): string => optionOf(code, vehicleColours)?.value ?? NO_COLOUR

const timeText = (time?: number | '') => (time ? showTime(time) : '')

/** epoch ms of what a time field holds; empty stays empty */
export const timeOf = (text: string): number | '' => (text ? dayjs(text).valueOf() : '')

/** The vehicles for a form. If the buyer fetches the goods, the default start time is that of the handover. */
export const deliveryVehicleRows = (
  vehicles: readonly DeliveryVehicle[] | null | undefined,
  deliveryType?: number,
): DeliveryVehicleRow[] =>
  (vehicles ?? []).map(vehicle => ({
    ...vehicle,
    vehicleColour: colourCode(vehicle.vehicleColour),
    startTime: timeText(vehicle.startTime || (deliveryType === SELF_PICK_UP.value ? vehicle.deliveryTime : '')),
    endTime: timeText(vehicle.endTime),
  }))

export const vehiclesToSend = (rows: readonly DeliveryVehicleRow[]): DeliveryVehicle[] =>
  rows.map(row => ({ ...row, startTime: timeOf(row.startTime), endTime: timeOf(row.endTime) }))

const PHONE = /^(1[3-9]\d{9}|0\d{10,11}|\d{7,8}|\d{3,4}-\d{7,8})$/
const ID_CARD = /^[1-9]\d{5}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

/** Checks of the driver's phone and identity number. Both may be empty. */
export const deliveryDriverChecks: readonly Check<Pick<DeliveryVehicle, 'phone' | 'idCard'>>[] = [
  ['phone', '请输入正确手机格式', ({ phone }) => !!phone && !PHONE.test(phone)],
  ['idCard', '请输入正确的身份证格式', ({ idCard }) => !!idCard && !ID_CARD.test(idCard)],
]
