/*
 * Follows a vehicle row from the stored record through its checks to the data that is sent, and
 * covers copying a row and choosing another driver or vehicle for it. Rows are changed in place by
 * takeDriver and takeVehicle, and vehicleToSend shows the outcome. Each picture has its own id, so
 * the sent data tells which record a picture came from.
 */
import { expect, test } from 'vitest'
import type { DlvyDriver } from '@/api/records/fleet'
import type { FreightVehicle } from '@/api/records/freight'
import { firstWrong } from '@/composables/useForm'
import {
  copyFreightVehicle,
  identityOf,
  namedOptions,
  takeDriver,
  takeVehicle,
  freightVehicleChecks,
  freightVehicleRow,
  type FreightVehicleRow,
  vehicleToSend,
} from './vehicleRows'

const picture = (id: number) => ({ id, path: `/${id}.png` })
/**
 * The car type 1 is the only one offered, so a row with 9 counts as not chosen.
 */
const carTypes = [{ label: '平板车', value: 1 }]
/**
 * Pictures 1 to 3 belong to the vehicle and 4 to 7 to the driver, which matters when one of the
 * two is replaced.
 */
const stored: FreightVehicle = {
  id: 3,
  vehicleId: 30,
  vehicleNo: '皖A3K518',
  vehicleColour: '2',
  carType: 1,
  driver: '谭新华',
  phone: '13900006209',
  cardNumber: '42010719830622197X',
  carHeadPhotoAttach: picture(1),
  drivingLicensePhotoAttach: picture(2),
  roadTransportAttach: picture(3),
  idCardEmblemPhotoAttach: picture(4),
  idCardPersonPhotoAttach: picture(5),
  driverLicensePhotoAttach: picture(6),
  roadTransportPermitPhotoAttach: picture(7),
}
const wrongWith = (row: FreightVehicleRow) => firstWrong(row, freightVehicleChecks(row, carTypes))?.text

// A missing identity number is accepted, but a wrong one is not: the one here has 13 as its month
// of birth. A colour or car type outside the known options gets the same text as an empty one.
test.each<[Partial<FreightVehicle>, string | undefined]>([
  [{}, undefined],
  [{ cardNumber: null }, undefined],
  [{ vehicleNo: '' }, '请选择车牌号'],
  [{ vehicleColour: '' }, '请选择车牌颜色'],
  [{ vehicleColour: '9' }, '请选择车牌颜色'],
  [{ carType: 9 }, '请选择车型'],
  [{ roadTransportAttach: null }, '请上传道路运输证'],
  [{ phone: '12900006209' }, '请输入正确的手机号码'],
  [{ cardNumber: '42010719831322197X' }, '请输入正确的身份证号码'],
  [{ roadTransportPermitPhotoAttach: null }, '请上传道路运输从业资格证'],
  // Nobody could mend it.
  [{ carType: 9, roadTransportAttach: null, isUsed: 'Y' }, undefined],
])('a vehicle with %o says %s', (change, text) =>
  expect(wrongWith(freightVehicleRow({ ...stored, ...change }))).toBe(text),
)

// An empty `cardNumber` has to fall through to `idCard` just as null does, so a test for null
// alone would not be enough.
test.each([
  [{ cardNumber: '1', idCard: '2' }, '1'],
  [{ cardNumber: null, idCard: '2' }, '2'],
  [{ cardNumber: '', idCard: '2' }, '2'],
  [{}, ''],
])('a driver known by %o has the number "%s"', (record, number) => expect(identityOf(record)).toBe(number))

test('a copy of a vehicle that is in use can be changed, and its pictures are its own', () => {
  const row = freightVehicleRow({ ...stored, isUsed: 'Y' })
  // The original is in use and would report nothing, so the error below shows that the copy
  // doesn't inherit that state. Emptying the copy's picture must leave picture 1 in the original.
  // The sent data has neither the row's own `id` nor `isUsed`.
  const copy = copyFreightVehicle(row)
  copy.carHeadPhoto.set([])
  expect(wrongWith(copy)).toBe('请上传车头照')
  expect(vehicleToSend(row)).toEqual({
    vehicleNo: '皖A3K518',
    vehicleColour: '2',
    carType: 1,
    vehicleId: 30,
    driver: '谭新华',
    phone: '13900006209',
    cardNumber: '42010719830622197X',
    carHeadPhoto: 1,
    drivingLicensePhoto: 2,
    roadTransport: 3,
    idCardEmblemPhoto: 4,
    idCardPersonPhoto: 5,
    driverLicensePhoto: 6,
    roadTransportPermitPhoto: 7,
  })
})

test('of two drivers with one name the chosen one comes, and the vehicle stays; another vehicle leaves the driver', () => {
  const driver = (id: number): DlvyDriver => ({
    id,
    driver: '李强',
    phone: `1390000620${id}`,
    idCard: `4201071983062215${id}X`,
    idCardEmblemPhotoAttach: picture(10 + id),
  })
  // The phone is added to a label only where a name occurs more than once, and only if there is a
  // phone. The last record shares its name but has none, so its label stays bare.
  const drivers = namedOptions(
    [driver(7), driver(8), { ...driver(9), driver: '丁海洋' }, { ...driver(6), phone: '' }],
    ({ driver }) => driver,
    ({ phone }) => phone,
  )
  expect(drivers.map(({ label }) => label)).toEqual(['李强（13900006207）', '李强（13900006208）', '丁海洋', '李强'])

  const row = freightVehicleRow(stored)
  // The second option is the driver with id 8, whose name alone would not tell him from the first.
  takeDriver(row, drivers[1].value)
  takeVehicle(row, {
    id: 31,
    vehicleNo: '皖A5527挂',
    vehicleColor: '1',
    carType: 1,
    energyType: 0,
    emissionStandard: 'Ⅵ',
    roadTransportCertNo: '1',
    carHeadPhotoAttach: picture(20),
  })
  // Pictures that the new records lack are sent as empty, not left over from the old ones: 2 and 3
  // go with the vehicle, 5 to 7 with the driver. Picture 18 is 10 + 8, from the chosen driver, and
  // outlasts the later change of vehicle.
  expect(vehicleToSend(row)).toEqual({
    vehicleNo: '皖A5527挂',
    vehicleColour: '1',
    carType: 1,
    vehicleId: 31,
    driver: '李强',
    phone: '13900006208',
    cardNumber: '42010719830622158X',
    carHeadPhoto: 20,
    drivingLicensePhoto: '',
    roadTransport: '',
    idCardEmblemPhoto: 18,
    idCardPersonPhoto: '',
    driverLicensePhoto: '',
    roadTransportPermitPhoto: '',
  })
})
