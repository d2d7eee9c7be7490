import dayjs from 'dayjs'
import type { ReceiptToSend } from '@/api/commands/freight'
import { partOf } from '@/api/inForm'
import type { DeliveryReceipt, FreightVehicle } from '@/api/records/freight'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import type { Check } from '@/composables/useForm'
import { fieldChecks, isDecimal, isIdentity, isZeroAmount } from '@/util/pcValidate'
import { showTime } from '@/util/utils'
import { identityOf } from './vehicleRows'

/** The receipt of a vehicle on the provider's form. Tons are texts as typed, times are texts. */
export interface ReceiptRow extends Pick<DeliveryReceipt, 'phone' | 'vehicleColour' | 'weight'> {
  vehicleNo: string
  deliveryWeight: string
  transportWeight: string
  transportCinderWeight: string
  driver: string
  cardNumber: string
  startTime: string
  endTime: string
  attachmentId: Attachments
}

const files = (stored?: Attachments) => useAttachments({ maxCount: 10 }, stored?.items)

const timeText = (time?: number | null) => (time ? showTime(time) : '')
/** A net weight for its field. 0 means that it is missing. */
const netWeight = (weight?: number) => (weight ? String(weight) : '')

/** One that has been handed in before needs its pictures again. Once the goods are weighed, no slag means 0. */
export const receiptRow = (stored: DeliveryReceipt = {}): ReceiptRow =>
  partOf(stored, {
    vehicleNo: stored.vehicleNo ?? '',
    deliveryWeight: netWeight(stored.deliveryWeight),
    transportWeight: netWeight(stored.transportWeight),
    transportCinderWeight: String(stored.transportCinderWeight ?? (stored.transportWeight ? 0 : '')),
    driver: stored.driver ?? '',
    cardNumber: identityOf(stored),
    startTime: timeText(stored.startTime),
    endTime: timeText(stored.endTime),
    phone: stored.phone,
    vehicleColour: stored.vehicleColour,
    weight: stored.weight,
    attachmentId: files(),
  })

export const copyReceipt = (row: ReceiptRow): ReceiptRow => ({ ...row, attachmentId: files(row.attachmentId) })

/** Takes over a chosen vehicle and its driver. Removes the pictures, which belong to the vehicle before. */
export function takeCarrier(row: ReceiptRow, vehicle: FreightVehicle): void {
  const { vehicleNo, driver, phone, vehicleColour, weight } = vehicle
  Object.assign(
    row,
    partOf(vehicle, { vehicleNo, driver, cardNumber: identityOf(vehicle), phone, vehicleColour, weight }),
  )
  row.attachmentId.set([])
}

type Carrier = Pick<FreightVehicle, 'vehicleNo'>

/** The plates of vehicles without a receipt. They would be settled without any weight. */
export const withoutReceipt = (rows: readonly Carrier[], vehicles: readonly Carrier[]): string[] =>
  vehicles.flatMap(({ vehicleNo = '' }) => (rows.some(row => row.vehicleNo === vehicleNo) ? [] : [vehicleNo]))

const weightChecks = (
  field: 'deliveryWeight' | 'transportWeight' | 'transportCinderWeight',
  name: string,
): Check<ReceiptRow>[] => [
  [field, `请输入${name}`],
  [field, '请保留7位正整数,4位小数', row => !isDecimal(row[field], 7, 4)],
]

const arrivesBefore = ({ startTime, endTime }: ReceiptRow): boolean => !!endTime && startTime > endTime

export const receiptChecks: readonly Check<ReceiptRow>[] = [
  ['vehicleNo', '请选择车牌号'],
  ...weightChecks('deliveryWeight', '发货磅单净重'),
  ['deliveryWeight', '发货磅单净重不能为0', ({ deliveryWeight }) => isZeroAmount(deliveryWeight)],
  ...weightChecks('transportWeight', '收货磅单净重'),
  ['transportWeight', '收货磅单净重不能为0', ({ transportWeight }) => isZeroAmount(transportWeight)],
  ...weightChecks('transportCinderWeight', '收货磅单扣渣'),
  ['driver', '请输入司机姓名'],
  ...fieldChecks('cardNumber', isIdentity),
  ['startTime', '起始运输时间不能为空'],
  ['startTime', '起始运输时间不能大于送达时间', arrivesBefore],
  ['endTime', '送达时间不能为空'],
  ['endTime', '送达时间不能小于起始运输时间', arrivesBefore],
  ['attachmentId', '请上传附件'],
]

export const receiptToSend = ({ cardNumber, attachmentId, startTime, endTime, ...row }: ReceiptRow): ReceiptToSend => ({
  ...row,
  idCard: cardNumber,
  attachmentId: attachmentId.ids,
  startTime: dayjs(startTime).valueOf(),
  endTime: dayjs(endTime).valueOf(),
})
