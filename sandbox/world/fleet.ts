/*
 * Keeps the vehicles and drivers of each company in memory and fills three fleets at loading.
 * Records are made from a name or number plate and an index, which decides their variations, so
 * the order of the lists matters. The pictures of their papers are drawn once and shared by all
 * records. Other code reaches a fleet through a company or through a user's company.
 */
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { DlvyDriver, DlvyVehicle } from '../../src/api/records/fleet.ts'
import { svg } from '../pictures.ts'
import { newId } from './basics.ts'
import { buyer, carrier, type Company, hauler } from './companies.ts'
import { keepPicture } from './files.ts'
import { companyOf, type Person } from './people.ts'

/** A vehicle of a company. `subFlag` is 1 while its monitoring is subscribed. */
interface Vehicle extends DlvyVehicle {
  subFlag: 0 | 1
}

interface Fleet {
  vehicles: Vehicle[]
  drivers: DlvyDriver[]
}

const fleets = new Map<Company, Fleet>()

/**
 * Stores a new empty fleet at the first request, so that callers can change what they get and find
 * it again later. The key is the company object itself: a copy with the same data would get a
 * fleet of its own.
 */
export function fleetBehind(company: Company): Fleet {
  const fleet = fleets.get(company) ?? { vehicles: [], drivers: [] }
  fleets.set(company, fleet)
  return fleet
}

export const fleetOf = (user: Person): Fleet => fleetBehind(companyOf(user))

/** A picture of a paper, with its name in it. */
function paper(name: string): SysAttachment {
  return keepPicture(
    `${name}.svg`,
    svg(
      240,
      160,
      `<path fill="#dfe9f5" d="M0 0h240v160H0z"/><path fill="#fff" d="M12 12h216v136H12z"/>
    <path fill="#c5d3e3" d="M28 70h120v8H28zM28 90h150v8H28zM28 110h90v8H28z"/>
    <text x="120" y="48" font-size="20" font-weight="700" fill="#2a4d77" text-anchor="middle">${name}</text>`,
    ),
  )
}

/**
 * The names must stay in the order of the variables, as they are matched by position alone.
 */
const [licence, licenceBack, permit, permitBack, front] = [
  '行驶证',
  '行驶证副页',
  '道路运输证',
  '道路运输证副页',
  '车头照',
].map(paper)
const [emblem, portrait, driving, drivingBack, certificate, certificateBack] = [
  '国徽面',
  '人像面',
  '驾驶证',
  '驾驶证副页',
  '从业资格证',
  '从业资格证副页',
].map(paper)

/** Makes a vehicle. Its data vary with `index`. */
const vehicle = (vehicleNo: string, index: number): Vehicle => ({
  id: newId(),
  vehicleNo,
  vehicleColor: ['2', '2', '1', '6'][index % 4],
  carType: 1 + (index % 5),
  carLength: '13000',
  carWidth: '2550',
  carHeight: '',
  energyType: index % 4 === 3 ? 2 : 0,
  emissionStandard: index % 3 ? 'Ⅵ' : 'Ⅴ',
  roadOperationLicenseNo: index % 2 ? '' : '鄂交运管许可武字420107004512号',
  roadTransportCertNo: `42010700${3100 + index}`,
  driverCardEndTime: '2031-05-31',
  roadTransportCertEndTime: index % 2 ? '' : '2029-08-15',
  onlineFlag: index === 2 ? 0 : 1,
  subFlag: index === 4 ? 1 : 0,
  drivingLicensePhotoAttach: licence,
  roadTransportAttach: permit,
  carHeadPhotoAttach: front,
  ...(index % 2 === 0 && { drivingLicenseSecondPhotoAttach: licenceBack, roadTransportSecondAttach: permitBack }),
})

/**
 * The index keeps phone and identity numbers apart: 0 gives a phone ending in 6200 and the digits
 * 017 before the X. Up to index 49 these are three digits (997); from 50 on the identity number
 * would grow too long.
 */
const driver = (name: string, index: number): DlvyDriver => ({
  id: newId(),
  driver: name,
  phone: `1390000${6200 + index}`,
  idCard: `42010719830622${String(17 + index * 20).padStart(3, '0')}X`,
  identityCardAddress: '湖北省武汉市青山区工人村路2号',
  prospectiveDrivingModels: index % 2 ? 'B2' : 'A2',
  driveLicenseStartTime: '2012-06-18',
  driveLicenseEndTime: '2032-06-18',
  roadTransportNo: `4201070${22017 + index}`,
  roadTransportEndTime: '2028-11-30',
  idCardEmblemPhotoAttach: emblem,
  idCardPersonPhotoAttach: portrait,
  driverLicensePhotoAttach: driving,
  driverLicenseSecondPhotoAttach: drivingBack,
  roadTransportPermitPhotoAttach: certificate,
  roadTransportPermitSecondPhotoAttach: certificateBack,
})

/**
 * The position sets the peculiarities: the third vehicle is offline, the fifth has its monitoring
 * subscribed, and the fourth, eighth and twelfth have energy type 2. Inserting a plate shifts them
 * to other vehicles.
 */
const plates = [
  '鄂A6102挂',
  '鄂A6115挂',
  '鄂A6128',
  '鄂AD61433',
  '鄂A6156挂',
  '鄂A6169挂',
  '鄂A6171',
  '鄂AD61842',
  '鄂A6190挂',
  '鄂A6203挂',
  '鄂A6216',
  '鄂AD62291',
  '鄂A6304',
  '鄂AD63172',
]
fleetBehind(carrier).vehicles = plates.map(vehicle)

const [first, second, third, fourth] = ['丁海洋', '佟国庆', '阿不都热合曼·买买提', '穆怀远'].map(driver)
// The changed drivers are copies that keep their ids and lack one or two papers, so that screens
// also meet null.
fleetBehind(carrier).drivers = [
  first,
  { ...second, driverLicenseSecondPhotoAttach: null, roadTransportPermitSecondPhotoAttach: null },
  third,
  // as some were stored before every paper was asked for
  { ...fourth, roadTransportPermitPhotoAttach: null },
]

// Driver index 5 lies outside the carrier's 0 to 3, so no phone number occurs twice.
Object.assign(fleetBehind(buyer), { vehicles: [vehicle('苏A8F213', 0)], drivers: [driver('梁大海', 5)] })

// Starts at 7 for the same reason. The drivers who share a name can be told apart by their phones,
// which end in 6207 and 6208.
Object.assign(fleetBehind(hauler), {
  vehicles: ['皖A3K518', '皖A5527挂', '皖AD30916'].map(vehicle),
  // Two of them have the same name.
  drivers: ['李强', '李强', '谭新华'].map((name, index) => driver(name, index + 7)),
})
