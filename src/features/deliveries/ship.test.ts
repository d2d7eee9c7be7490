/*
 * Follows a bill through the shipping form: stored lines and vehicles become rows of texts, the
 * rows are checked, and what was typed is turned back into records to send. Lines and vehicles
 * take this path separately. The sample item and truck are spread into new objects for the cases,
 * so no test changes what another one reads. Warnings are compared as whole sentences, so a new
 * wording has to be changed here, too.
 */
import { expect, test } from 'vitest'
import type { BillToShip } from '@/api/commands/shipments'
import type { PickUpItem } from '@/api/records/delivery'
import { firstWrong } from '@/composables/useForm'
import {
  isComing,
  shippedLineChecks,
  linesToShip,
  lostByShipping,
  lostVehicles,
  type LineToShip,
  netWeight,
  nothingShipped,
  shippedLines,
  shippedVehicles,
  shippedVehicleChecks,
  vehiclesToShip,
} from './ship'
import { type DeliveryVehicleRow, deliveryVehicleRows } from './vehicles'

/**
 * Of 12 pieces only a weight of 7.2 is stored as shipped. The count of 0 alone must not make the
 * line look unshipped, so wasShipped accepts either amount.
 */
const item: PickUpItem = {
  id: 1,
  breed: '高线',
  spec: 'Φ6.5',
  material: 'HPB300',
  num: 12,
  weight: 25.32,
  numUnit: '件',
  weightUnit: '吨',
  deliverNum: 0,
  deliverWeight: 7.2,
  tareWeight: 0,
  grossWeight: 0,
  transportNum: 0,
  transportWeight: 0,
}

/**
 * An untouched line with the given fields typed in. The shipped weight is set to 0 first, so that
 * linesToShip leaves all four amounts empty; with the 7.2 of the item, the cases would start with
 * a weight that nobody typed.
 */
const line = (about: Partial<LineToShip>): LineToShip => {
  const [empty] = linesToShip([{ ...item, deliverWeight: 0 }])
  return { ...empty, ...about }
}

test('a stored shipment is shown with four decimals and empty fields, and goes back as it came', () => {
  const lines = linesToShip([item])
  expect(lines[0]).toMatchObject({ deliverNum: '', tareWeight: '', grossWeight: '', deliverWeight: '7.2000' })
  // Number('') is 0, so the empty fields turn back into the zeros they came from, and '7.2000'
  // into 7.2.
  expect(shippedLines(lines)).toEqual([item])
})

// While only the tare is typed, the net weight is negative: 0 - 3 gives '-3.0000'. netWeight
// doesn't hold that back; the checks of the line refuse it.
test.each<[tare: string, gross: string, net: string]>([
  ['12.5', '45.1234', '32.6234'],
  ['', '12.5', '12.5000'],
  ['3', '', '-3.0000'],
  ['8', '8', '0.0000'],
  ['', '', ''],
])('with a tare of %j and a gross weight of %j, %j has been shipped', (tareWeight, grossWeight, net) => {
  expect(netWeight(line({ tareWeight, grossWeight }))).toBe(net)
})

const WEIGHED = { tareWeight: '12.5', grossWeight: '45.1234', deliverWeight: '32.6234' }

// The expected text is that of the first check that fails, so their order counts. With a tare of 3
// alone, the missing gross weight is named before the net weight of -3.0000 is looked at. With a
// tare of 9 and a gross weight of 8 nothing is missing, and the net weight of -1.0000 fails as a
// decimal.
test.each<[about: string, line: Partial<LineToShip>, wrong?: string]>([
  ['weighed', WEIGHED],
  ['gross equal to tare', { tareWeight: '8', grossWeight: '8', deliverWeight: '0.0000' }],
  ['a count with a point', { ...WEIGHED, deliverNum: '1.5' }, '最多为6位正整数'],
  ['no tare', { grossWeight: '8', deliverWeight: '8.0000' }, '请输入皮重'],
  ['no gross weight', { tareWeight: '3', deliverWeight: '-3.0000' }, '请输入毛重'],
  ['tare above gross', { tareWeight: '9', grossWeight: '8', deliverWeight: '-1.0000' }, '重量请保留6位正整数,4位小数'],
  ['a tare of 0', { ...WEIGHED, tareWeight: '0' }, '重量不能为0'],
  ['a fifth decimal', { ...WEIGHED, grossWeight: '45.12345' }, '重量请保留6位正整数,4位小数'],
  ['machines without weights', { weightUnit: '台', deliverNum: '2' }],
  ['machines without a count either', { weightUnit: '台' }, '请输入发货数量'],
  ['a line that stays in the yard', { deliverNum: '0' }],
  ['nothing of it, and yet on the scales', { deliverNum: '0', tareWeight: '12' }, '请输入毛重'],
  ['machines with a weight of 0', { weightUnit: '辆', deliverWeight: '0' }, '重量不能为0'],
])('a line is checked: %s', (_, about, wrong) => {
  const checked = line(about)
  // The checks are built from the same line that they test, because the required fields depend on
  // its unit, its count and whether any weight is filled in.
  expect(firstWrong(checked, shippedLineChecks(checked))?.text).toBe(wrong)
})

/**
 * Without a zone this is read as local time, just as timeOf reads the texts of the form, so the
 * same number comes back when the truck is sent.
 */
const truckTime = Date.parse('2027-01-01 08:00:00')
const [truck] = deliveryVehicleRows([
  {
    vehicleNo: '冀B7H553',
    vehicleColour: '2',
    startAddress: '唐山',
    endAddress: '南京',
    startTime: truckTime,
    endTime: Date.parse('2027-01-01 13:00:00'),
  },
])

// Start and arrival are compared as texts. Only a later start is wrong, so equal times pass, and
// so does an empty arrival, because arrivesBefore needs both.
test.each<[about: string, vehicle: Partial<DeliveryVehicleRow>, wrong?: string]>([
  ['complete', {}],
  ['no plate, hence no colour', { vehicleNo: '无车牌', vehicleColour: '-' }],
  ['a plate without a colour', { vehicleColour: '-' }, '请选择车牌号颜色'],
  ['leaving when it arrives', { startTime: truck.endTime }],
  ['leaving after it arrives', { startTime: '2027-01-01 13:01:00' }, '起始运输时间需小于送达时间'],
  ['no arrival yet', { endTime: '' }],
])('a vehicle is checked: %s', (_, about, wrong) => {
  expect(firstWrong({ ...truck, ...about }, shippedVehicleChecks)?.text).toBe(wrong)
})

test('of a bill one line may stay behind: it says so when the shipment is corrected', () => {
  const left = { ...item, id: 2, deliverNum: 0, deliverWeight: 0 }
  // The first line was shipped, so the 0 of the second one is known to be meant and is shown. On
  // its own, the same record would begin with an empty count.
  expect(linesToShip([item, left])[1]).toMatchObject({ deliverNum: '0', deliverWeight: '' })
  expect(nothingShipped(linesToShip([item, left]))).toBeUndefined()
  expect(nothingShipped(linesToShip([left]))).toBe('请至少发一种物资')
})

test('who ships a part is told what stays behind, and which truck', () => {
  const lines = [line({ deliverNum: '6', deliverWeight: '12.6600' })]
  // 12 - 6 leaves 6 pieces. As long as pieces are missing, restOf reports no weight, so the other
  // 12.66 tons aren't mentioned.
  expect(lostByShipping(lines)).toBe('其余6件不能再按此提单发货。')
  // All 12 pieces are loaded, so the 0.22 tons between 25.32 and 25.1 are put down to the scales.
  expect(lostByShipping([line({ deliverNum: '12', deliverWeight: '25.1' })])).toBe('')
  expect(lostVehicles([truck, { ...truck, isAbsent: true }])).toBe('冀B7H553未到场，不能再加入此提单。')
})

test('only vehicles that came are shipped, without blanks, and without a colour where there is no plate', () => {
  const shipped = shippedVehicles([
    { ...truck, vehicleNo: '冀B7H553 ' },
    { ...truck, isAbsent: true },
    { ...truck, vehicleNo: '无车牌 ' },
  ])
  expect(shipped).toHaveLength(2)
  expect(shipped[0]).toMatchObject({ vehicleNo: '冀B7H553', vehicleColour: '2', startTime: truckTime })
  // The colour is set to undefined, not deleted, and toHaveProperty would still find the key.
  // JSON.stringify drops it.
  expect(JSON.parse(JSON.stringify(shipped[1]))).not.toHaveProperty('vehicleColour')
})

test('a bill without a vehicle gets a row that can stay empty, and the minute of a booking is no time on the road', () => {
  const goods = { ...item, deliveryCity: '唐山', transportCity: '南京' }
  const [spare] = vehiclesToShip({ deliveryItemList: [goods], vehicleInfoList: [] } as unknown as BillToShip)
  expect(spare).toMatchObject({ vehicleNo: '', startAddress: '唐山', endAddress: '南京', startTime: '' })
  // The addresses are filled in beforehand and don't count as input. A driver's name alone is
  // enough to make the spare row a vehicle that comes.
  expect([shippedVehicles([spare]).length, isComing({ ...spare, driver: '马宏' })]).toEqual([0, true])
  const booked = { vehicleNo: '冀B7H560', startTime: truckTime, endTime: truckTime }
  const sent = { ...booked, endTime: truckTime + 1000 }
  // No line here was shipped, so equal times are blanked. One second of difference is enough to
  // keep them.
  expect(vehiclesToShip({ vehicleInfoList: [booked, sent] } as BillToShip)).toMatchObject([
    { vehicleNo: '冀B7H560', startTime: '', endTime: '' },
    { startTime: truck.startTime },
  ])
  // What the seller has entered himself stays, also when both were the same minute.
  expect(
    vehiclesToShip({ deliveryItemList: [item], vehicleInfoList: [booked] } as unknown as BillToShip),
  ).toMatchObject([{ startTime: truck.startTime, endTime: truck.startTime }])
})
