/*
 * Turns a stored driver into a form row, checks the row and turns it back into the data to save.
 * The list of papers drives the picture fields throughout: reading, copying, checking and sending
 * all go through it. To change a driver, the stored record is laid down first and the saved form
 * over it, so the form wins wherever both have a field.
 */
import type { DriverToSave } from '@/api/commands/fleet'
import type { DlvyDriver, DriverPaper } from '@/api/records/fleet'
import type { Check } from '@/composables/useForm'
import { omit } from '@/util/omit'
import { fieldChecks, isIdCard, isInteger, validatePhone } from '@/util/pcValidate'
import { copiedPapers, namesOf, paperIds, type PaperLabels, type Papers, papersOf } from './papers'

/**
 * The keys decide which pictures the form holds, requires and sends; the labels end up in the
 * messages for missing ones. A paper added here becomes required at once, as second pages are.
 */
export const fleetDriverPapers: PaperLabels<DriverPaper> = {
  idCardEmblemPhoto: '身份证国徽照',
  idCardPersonPhoto: '身份证人面照',
  driverLicensePhoto: '驾驶证(主页)',
  driverLicenseSecondPhoto: '驾驶证(副页)',
  roadTransportPermitPhoto: '道路运输从业资格证(正页)',
  roadTransportPermitSecondPhoto: '道路运输从业资格证(副页)',
}

/** A driver on the form. */
export interface DriverRow extends Papers<DriverPaper> {
  driver: string
  phone: string
  idCard: string
  identityCardAddress: string
  prospectiveDrivingModels: string
  driveLicenseStartTime: string
  driveLicenseEndTime: string
  /**
   * It stays a text although only digits are accepted, so leading zeros survive.
   */
  roadTransportNo: string
  roadTransportEndTime: string
  /**
   * driverRow doesn't set it, but if it is on a row, driverToSave passes it on with the other
   * fields.
   */
  typeDefaultIndex?: number[]
}

/**
 * Without a record this gives the empty form. Null and undefined become '', so the text fields can
 * be relied on to be strings.
 */
export const driverRow = (stored: Partial<DlvyDriver> = {}): DriverRow => ({
  driver: stored.driver ?? '',
  phone: stored.phone ?? '',
  idCard: stored.idCard ?? '',
  identityCardAddress: stored.identityCardAddress ?? '',
  prospectiveDrivingModels: stored.prospectiveDrivingModels ?? '',
  driveLicenseStartTime: stored.driveLicenseStartTime ?? '',
  driveLicenseEndTime: stored.driveLicenseEndTime ?? '',
  roadTransportNo: stored.roadTransportNo ?? '',
  roadTransportEndTime: stored.roadTransportEndTime ?? '',
  ...papersOf(fleetDriverPapers, stored),
})

/**
 * The spread copies one level only, which is enough for the texts. The papers are taken from
 * copiedPapers, which has to come last to replace the shared ones.
 */
export const copyDriver = (row: DriverRow): DriverRow => ({ ...row, ...copiedPapers(fleetDriverPapers, row) })

/**
 * For one field, the check for empty input stands before the one for its format, so an empty
 * number is reported as missing. Both licence dates share one message.
 */
export const fleetDriverChecks: readonly Check<DriverRow>[] = [
  ...namesOf(fleetDriverPapers).map(name => [name, `请上传${fleetDriverPapers[name]}`] as const),
  ['driver', '请输入司机姓名'],
  ['phone', '请输入联系方式'],
  ...fieldChecks('phone', validatePhone),
  ['idCard', '请输入司机身份证号'],
  ['idCard', '请输入正确的身份证号', ({ idCard }) => !isIdCard(idCard)],
  ['identityCardAddress', '请输入身份证住址'],
  ['prospectiveDrivingModels', '请选择准驾车型'],
  ['driveLicenseStartTime', '请选择驾驶证起止时间'],
  ['driveLicenseEndTime', '请选择驾驶证起止时间'],
  ['roadTransportNo', '请输入道路运输从业资格证号'],
  ['roadTransportNo', '请输入数字', ({ roadTransportNo }) => !isInteger(roadTransportNo)],
  ['roadTransportEndTime', '请选择从业资格证有效日期'],
]

/**
 * The ids must come after the row, because they replace its papers. The licence dates are sent
 * twice: as single fields and as a pair, start first.
 */
export const driverToSave = (row: DriverRow): DriverToSave => ({
  ...row,
  ...paperIds(fleetDriverPapers, row),
  driveLicenseTime: [row.driveLicenseStartTime, row.driveLicenseEndTime],
})

/**
 * The data to change a driver. Fields that the form doesn't show are sent back unchanged. The pictures of second pages
 * are sent by their ids.
 */
export const driverToChange = (stored: DlvyDriver, row: DriverRow) =>
  ({
    ...omit(stored, [
      'idCardEmblemPhotoAttach',
      'idCardPersonPhotoAttach',
      'driverLicensePhotoAttach',
      'roadTransportPermitPhotoAttach',
    ]),
    ...driverToSave(row),
    type: 0,
  }) as const
