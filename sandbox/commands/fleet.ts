/*
 * Keeps the vehicles and drivers of a user's fleet, with listing, adding, changing and deleting
 * for each. Forms pass through vehicleFrom or driverFrom, which check the required fields and
 * build a record without an id. Adding then gives it a new id, while changing writes it over the
 * stored one. Pictures arrive as file ids and are stored as file records.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { DriverToSave, VehicleToSave } from '../../src/api/commands/fleet.ts'
import type { DlvyDriver, DlvyVehicle, DriverPaper, PaperRecords, VehiclePaper } from '../../src/api/records/fleet.ts'
import { type Handlers, need } from '../contract.ts'
import { findById, holds, newId, pageOf, removeById } from '../world/basics.ts'
import { filesOf } from '../world/files.ts'
import { fleetOf } from '../world/fleet.ts'

/**
 * Names of the form fields that hold picture ids. recordsOf stores each under its name plus
 * Attach, so drivingLicensePhoto becomes drivingLicensePhotoAttach, with null when no file is
 * found.
 */
const VEHICLE_PAPERS: VehiclePaper[] = [
  'drivingLicensePhoto',
  'drivingLicenseSecondPhoto',
  'roadTransport',
  'roadTransportSecond',
  'carHeadPhoto',
]
/**
 * Unlike a vehicle's papers, these are all required, second pages included.
 */
const DRIVER_PAPERS: DriverPaper[] = [
  'idCardEmblemPhoto',
  'idCardPersonPhoto',
  'driverLicensePhoto',
  'driverLicenseSecondPhoto',
  'roadTransportPermitPhoto',
  'roadTransportPermitSecondPhoto',
]

/** The records of pictures that a form has sent as ids. */
export const recordsOf = <Name extends string>(papers: Name[], form: Record<Name, number | string>) =>
  Object.fromEntries(papers.map(name => [`${name}Attach`, filesOf(form[name])[0] ?? null])) as PaperRecords<Name>

/** A vehicle from the form. Codes are stored as they are sent, so the app has to send them with the right type. */
function vehicleFrom(form: VehicleToSave): Omit<DlvyVehicle, 'id'> {
  // Second pages may be missing, which leaves three required pictures: drivingLicensePhoto,
  // roadTransport and carHeadPhoto.
  need(
    form,
    'vehicleNo',
    'vehicleColor',
    'carType',
    'energyType',
    'emissionStandard',
    'roadTransportCertNo',
    ...VEHICLE_PAPERS.filter(isFirstPage),
  )
  const {
    vehicleNo,
    vehicleColor,
    carType,
    carLength,
    carWidth,
    carHeight,
    energyType,
    emissionStandard,
    roadOperationLicenseNo,
    roadTransportCertNo,
    driverCardEndTime,
    roadTransportCertEndTime,
  } = form
  // Built from named fields, so an id in the form cannot reach the record and replace the stored
  // one.
  return {
    vehicleNo,
    vehicleColor,
    carType: carType as number,
    carLength,
    carWidth,
    carHeight,
    energyType: energyType as number,
    emissionStandard,
    roadOperationLicenseNo,
    roadTransportCertNo,
    driverCardEndTime,
    roadTransportCertEndTime,
    ...recordsOf(VEHICLE_PAPERS, form),
  }
}

/**
 * Declared below its first use, which works because vehicleFrom runs only after the module has
 * loaded.
 */
const isFirstPage = (name: string) => !name.includes('Second')

function driverFrom(form: DriverToSave): Omit<DlvyDriver, 'id'> {
  need(
    form,
    'driver',
    'phone',
    'idCard',
    'identityCardAddress',
    'prospectiveDrivingModels',
    'driveLicenseStartTime',
    'driveLicenseEndTime',
    'roadTransportNo',
    'roadTransportEndTime',
    ...DRIVER_PAPERS,
  )
  // Picks the fields to store by name; a new field in the form has to be added here and in the
  // result to be kept.
  const {
    driver,
    phone,
    idCard,
    identityCardAddress,
    prospectiveDrivingModels,
    driveLicenseStartTime,
    driveLicenseEndTime,
    roadTransportNo,
    roadTransportEndTime,
  } = form
  return {
    driver,
    phone,
    idCard,
    identityCardAddress,
    prospectiveDrivingModels,
    driveLicenseStartTime,
    driveLicenseEndTime,
    roadTransportNo,
    roadTransportEndTime,
    ...recordsOf(DRIVER_PAPERS, form),
  }
}

/** Whether a row fits a filter. An empty filter fits all rows. */
const asks = <Value>(wanted: Value | '' | undefined, value: Value | undefined) =>
  wanted === undefined || wanted === '' || wanted === value

export const fleet = {
  // The filters are taken out of the query, and the rest goes to pageOf. The two filters named as
  // lists are compared as single values, and strictly, so a text '1' does not fit a number 1.
  page_dlvy_vehicle_info({ vehicleNoLike, vehicleColorList, carTypeList, subFlag, onlineFlag, ...query }, user) {
    const wanted = fleetOf(user).vehicles.filter(
      vehicle =>
        holds(vehicle.vehicleNo, vehicleNoLike) &&
        asks(vehicleColorList, vehicle.vehicleColor) &&
        asks(carTypeList, vehicle.carType) &&
        asks(subFlag, vehicle.subFlag) &&
        asks(onlineFlag, vehicle.onlineFlag),
    )
    return pageOf(wanted, query)
  },
  save_dlvy_vehicle_info(form, user) {
    // New vehicles go to the front of the list. The two flags are set here only, as the form does
    // not supply them.
    fleetOf(user).vehicles.unshift({ ...vehicleFrom(form), id: newId(), onlineFlag: 1, subFlag: 0 })
  },
  modify_dlvy_vehicle_info(form, user) {
    // The form is checked before anything is written, so an incomplete one leaves the vehicle as
    // it was. An optional field that is missing is still copied as undefined and clears the old
    // value; the flags are not touched.
    Object.assign(findById(fleetOf(user).vehicles, form.id), vehicleFrom(form))
  },
  delete_dlvy_vehicle_info_batch({ idList }, user) {
    // The ids come as one text with commas: '3,7' removes two vehicles.
    for (const id of idList.split(',')) removeById(fleetOf(user).vehicles, id)
  },

  page_dlvy_driver_info: ({ driverLike, phoneLike, ...query }, user) =>
    pageOf(
      fleetOf(user).drivers.filter(({ driver, phone }) => holds(driver, driverLike) && holds(phone, phoneLike)),
      query,
    ),
  query_dlvy_driver_info_single: ({ id }, user) => findById(fleetOf(user).drivers, id),
  save_dlvy_driver_info(form, user) {
    fleetOf(user).drivers.unshift({ ...driverFrom(form), id: newId() })
  },
  modify_dlvy_driver_info(form, user) {
    // Replaces the driver's fields in place, so the id and the position in the list stay the same.
    Object.assign(findById(fleetOf(user).drivers, form.id), driverFrom(form))
  },
  delete_dlvy_driver_info_batch({ idList }, user) {
    for (const id of idList.split(',')) removeById(fleetOf(user).drivers, id)
  },
} satisfies Handlers<Commands>
