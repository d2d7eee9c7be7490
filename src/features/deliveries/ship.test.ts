import { expect, test } from 'vitest'
import type { PickUpItem } from '@/api/records/delivery'
import { firstWrong } from '@/composables/useForm'
import {
  lineChecks,
  linesToShip,
  type LineToShip,
  netWeight,
  shippedLines,
  shippedVehicles,
  vehicleChecks,
} from './ship'
import { type VehicleRow, vehicleRows } from './vehicles'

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

const line = (about: Partial<LineToShip>): LineToShip => {
  const [empty] = linesToShip([{ ...item, deliverWeight: 0 }])
  return { ...empty, ...about }
}

test('a stored shipment is shown with four decimals and empty fields, and goes back as it came', () => {
  const lines = linesToShip([item])
  expect(lines[0]).toMatchObject({ deliverNum: '', tareWeight: '', grossWeight: '', deliverWeight: '7.2000' })
  expect(shippedLines(lines)).toEqual([item])
})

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

test.each<[about: string, line: Partial<LineToShip>, wrong?: string]>([
  ['weighed', WEIGHED],
  ['gross equal to tare', { tareWeight: '8', grossWeight: '8', deliverWeight: '0.0000' }],
  ['a count with a point', { ...WEIGHED, deliverNum: '1.5' }, '最多为6位正整数'],
  ['no tare', { grossWeight: '8', deliverWeight: '8.0000' }, '请输入皮重'],
  ['no gross weight', { tareWeight: '3', deliverWeight: '-3.0000' }, '请输入毛重'],
  ['tare above gross', { tareWeight: '9', grossWeight: '8', deliverWeight: '-1.0000' }, '重量请保留6位正整数,4位小数'],
  ['a tare of 0', { ...WEIGHED, tareWeight: '0' }, '重量不能为0'],
  ['a fifth decimal', { ...WEIGHED, grossWeight: '45.12345' }, '重量请保留6位正整数,4位小数'],
  ['machines without weights', { weightUnit: '台' }],
  ['machines with a weight of 0', { weightUnit: '辆', deliverWeight: '0' }, '重量不能为0'],
])('a line is checked: %s', (_, about, wrong) => {
  const checked = line(about)
  expect(firstWrong(checked, lineChecks(checked))?.text).toBe(wrong)
})

const [truck] = vehicleRows([
  {
    vehicleNo: '冀B7H553',
    vehicleColour: 2,
    startAddress: '唐山',
    endAddress: '南京',
    startTime: Date.parse('2027-01-01 08:00:00'),
    endTime: Date.parse('2027-01-01 13:00:00'),
  },
])

test.each<[about: string, vehicle: Partial<VehicleRow>, wrong?: string]>([
  ['complete', {}],
  ['no plate, hence no colour', { vehicleNo: '无车牌', vehicleColour: '-' }],
  ['a plate without a colour', { vehicleColour: '-' }, '请选择车牌号颜色'],
  ['leaving when it arrives', { startTime: truck.endTime }],
  ['leaving after it arrives', { startTime: '2027-01-01 13:01:00' }, '起始运输时间需小于送达时间'],
  ['no arrival yet', { endTime: '' }],
])('a vehicle is checked: %s', (_, about, wrong) => {
  expect(firstWrong({ ...truck, ...about }, vehicleChecks)?.text).toBe(wrong)
})

test('a vehicle without a plate is shipped without a colour, whatever it had before', () => {
  const [shipped, bare] = shippedVehicles([truck, { ...truck, vehicleNo: '无车牌' }])
  expect(shipped).toMatchObject({ vehicleColour: '2', startTime: Date.parse('2027-01-01 08:00:00') })
  expect(JSON.parse(JSON.stringify(bare))).not.toHaveProperty('vehicleColour')
})
