/*
 * Checks what the vehicle and driver forms accept, and how a stored vehicle travels through the
 * form and back. The form tests change one field of a row and read the first failing check of that
 * field alone, so gaps elsewhere in the row don't matter. The last test turns a stored record into
 * a row, then into the data to send, and finally copies the row.
 */
import { expect, test } from 'vitest'
import type { DlvyVehicle } from '@/api/records/fleet'
import { type Check, firstWrong } from '@/composables/useForm'
import { fleetDriverChecks, driverRow, type DriverRow } from './drivers'
import {
  copyFleetVehicle,
  fleetVehicleChecks,
  fleetVehicleRow,
  type FleetVehicleRow,
  vehicleToChange,
} from './vehicles'

const carTypes = [{ label: '平板车', value: 1 }]
const picture = (id: number) => ({ id, path: `/${id}.png` })
const stored: DlvyVehicle = {
  id: 7,
  vehicleNo: '鄂A6102挂',
  vehicleColor: '2',
  carType: 1,
  energyType: 0,
  emissionStandard: 'Ⅵ',
  roadTransportCertNo: '4201',
  onlineFlag: 0,
  drivingLicensePhotoAttach: picture(1),
  roadTransportAttach: picture(2),
  carHeadPhotoAttach: picture(3),
  drivingLicenseSecondPhotoAttach: null,
}

/** What is wrong with one field of a form. */
const wrongWith = <Row extends object>(row: Row, field: keyof Row, checks: readonly Check<Row>[]) =>
  firstWrong(
    row,
    checks.filter(([checked]) => checked === field),
  )?.text

test('what a vehicle may be', () => {
  // Only the first key of `change` picks the checks that run, so give it one field at a time.
  const wrong = (change: Partial<FleetVehicleRow>) =>
    wrongWith(
      { ...fleetVehicleRow(stored), ...change },
      Object.keys(change)[0] as keyof FleetVehicleRow,
      fleetVehicleChecks(carTypes),
    )
  for (const carWidth of ['', '0', '002550', '999999.9999']) expect(wrong({ carWidth }), carWidth).toBeUndefined()
  // The pattern covers the whole text, so a leading space fails too. 1.23456 has one decimal too
  // many, 1234567 one digit too many.
  for (const carWidth of ['2.', '.5', '1.23456', '1234567', '-1', '1e3', ' 2550']) {
    expect(wrong({ carWidth }), carWidth).toBe('请输入整数不超过6位,小数4位正数')
  }
  expect(wrong({ carType: 9 })).toBe('请选择车型')
  // 0 is a real code here and must not count as a missing choice. Only the empty text does.
  expect(wrong({ energyType: 0 })).toBeUndefined()
  expect(wrong({ energyType: '' })).toBe('请选择能源类型')
})

test('what a driver may be', () => {
  const wrong = (change: Partial<DriverRow>) =>
    wrongWith({ ...driverRow(), ...change }, Object.keys(change)[0] as keyof DriverRow, fleetDriverChecks)
  expect([wrong({ phone: '12345678901' }), wrong({ phone: '1234567890' }), wrong({ phone: '' })]).toEqual([
    undefined,
    '手机号码格式不正确',
    '请输入联系方式',
  ])
  // A small x may stand at the end. The second number has 13 in the place of the month.
  expect([wrong({ idCard: '42010719830231001x' }), wrong({ idCard: '420107198313220017' })]).toEqual([
    undefined,
    '请输入正确的身份证号',
  ])
  expect([wrong({ roadTransportNo: '42A' }), wrong({ roadTransportNo: '' })]).toEqual([
    '请输入数字',
    '请输入道路运输从业资格证号',
  ])
})

test('a stored vehicle goes back with its pictures by their ids, and with the names of its codes', () => {
  const row = fleetVehicleRow(stored)
  const sent = vehicleToChange(stored, row, carTypes)
  // `roadTransportAttach` is still there because `vehicleToChange` takes out just three of the
  // stored pictures. A paper without a picture is sent as an empty text.
  expect(sent).toMatchObject({
    id: 7,
    type: 0,
    onlineFlag: 0,
    vehicleColor: '2',
    vehicleColorName: '黄色',
    carType: 1,
    carTypeName: '平板车',
    energyTypeName: '柴油',
    carLength: '',
    drivingLicensePhoto: 1,
    drivingLicenseSecondPhoto: '',
    roadTransport: 2,
    roadTransportSecond: '',
    carHeadPhoto: 3,
    roadTransportAttach: picture(2),
  })
  expect(sent).not.toHaveProperty('carHeadPhotoAttach')

  // The copy needs fields of its own: with a mere spread of the row, removing the picture here
  // would also empty the original.
  const copy = copyFleetVehicle(row)
  copy.carHeadPhoto.remove(copy.carHeadPhoto.items[0])
  expect(row.carHeadPhoto.ids).toBe('3')
})
