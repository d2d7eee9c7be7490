/*
 * Supplies the vehicles, receipts and files of a waybill, and lets users add or remove files. Each
 * command exists twice, once for the bill id and once for the quote id. The pair differs only in
 * whether findBill or findQuote does the lookup; after that both work on a waybill with the same
 * helper. Adding and removing files also writes a log entry in the user's name.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { WaybillFiles } from '../../src/api/commands/waybills.ts'
import type { FreightVehicle, ReceiptBatch } from '../../src/api/records/freight.ts'
import { type Handlers, refuse } from '../contract.ts'
import { writeLog } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstFreight.ts'
import { findBill, findQuote, type Waybill } from '../world/freight.ts'
import { invoicesOf } from '../world/freightInvoices.ts'
import { freightSettlementsOf } from '../world/freightMoney.ts'
import { watchOf } from '../world/monitoring.ts'
import type { Person } from '../world/people.ts'

/** The vehicles, receipts and files for the cards of a waybill. */

const vehiclesOf = ({ vehicles }: Waybill): FreightVehicle[] =>
  vehicles.map(vehicle => ({ ...vehicle, ...watchOf(vehicle) }))

/**
 * The batches stay as stored; the copies only carry the receipts under the name that the API
 * expects.
 */
const receiptsOf = ({ batches }: Waybill): ReceiptBatch[] =>
  batches.map(({ receipts, ...batch }) => ({ ...batch, dlvyReceiptInfoVOList: receipts }))

/**
 * Gathers the four groups afresh on each call. Only the first holds the waybill's own files, which
 * addFiles and removeFile change. The others come from the terms and contract, the invoices and
 * the settlements, and missing lists count as empty.
 */
function filesByKind(waybill: Waybill): WaybillFiles {
  const { files, terms, contract } = waybill
  return {
    otherAttachList: files,
    dlvyAttachList: [...(terms.sysAttachmentList ?? []), ...(contract ? [contract] : [])],
    invoceAttachList: invoicesOf(waybill).flatMap(({ sysAttachmentList }) => sysAttachmentList ?? []),
    settleAttachList: freightSettlementsOf(waybill).flatMap(settlement => settlement.files),
  }
}

function addFiles(waybill: Waybill, attachmentIds: string, { userName }: Person): void {
  // Builds a new array instead of pushing, so whoever still holds the former list does not see it
  // change.
  waybill.files = [...waybill.files, ...filesOf(attachmentIds)]
  writeLog(waybill, userName, '上传附件')
}

function removeFile(waybill: Waybill, attachmentId: number | string, { userName }: Person): void {
  // Searches the waybill's own files only, so contracts, invoices and settlement files cannot be
  // removed this way. The id is compared as it comes, without conversion.
  const left = waybill.files.filter(({ id }) => id !== attachmentId)
  // An unchanged length means that nothing matched. Refusing before the log entry keeps removals
  // that never happened out of the log.
  if (left.length === waybill.files.length) throw refuse('附件不存在或不可删除')
  waybill.files = left
  writeLog(waybill, userName, '删除附件')
}

export const waybillCards = {
  query_bill_vehicle_detail: ({ id }, user) => vehiclesOf(findBill(user, id)),
  query_quote_vehicle_detail: ({ id }, user) => vehiclesOf(findQuote(user, id)),
  query_bill_receipt_detail: ({ id }, user) => receiptsOf(findBill(user, id)),
  query_quote_receipt_detail: ({ id }, user) => receiptsOf(findQuote(user, id)),
  query_bill_sys_attach_detail: ({ id }, user) => filesByKind(findBill(user, id)),
  query_quote_sys_attach_detail: ({ id }, user) => filesByKind(findQuote(user, id)),
  upload_bill_attachmentids: ({ id, attachmentIds }, user) => addFiles(findBill(user, id), attachmentIds, user),
  upload_quote_attachmentids: ({ id, attachmentIds }, user) => addFiles(findQuote(user, id), attachmentIds, user),
  remove_bill_files: ({ id, attachmentId }, user) => removeFile(findBill(user, id), attachmentId, user),
  remove_quote_files: ({ id, attachmentId }, user) => removeFile(findQuote(user, id), attachmentId, user),
} satisfies Handlers<Commands>
