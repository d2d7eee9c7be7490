/*
 * Carries a provider's work forward: it places a quote, assigns or changes vehicles and uploads
 * receipts. Each command first finds its demand or waybill and turns the form into records, then
 * moves the status, stores the records and tells the shipper. That order matters, as a form that
 * fails its checks must stop before anything has changed. A quote with a bond is the exception to
 * acting at once: its waybill is made when the bond is paid, from values captured when the form
 * was sent.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { VehicleToSend } from '../../src/api/commands/freight.ts'
import type { FreightPaper, FreightVehicle } from '../../src/api/records/freight.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { findById, newId, now } from '../world/basics.ts'
import { owe } from '../world/custody.ts'
import { tellOtherSide } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import '../world/firstFreight.ts'
import {
  addWaybill,
  DEMAND,
  demands,
  findQuote,
  step,
  takesQuotes,
  untilDone,
  type Waybill,
  WAYBILL_STATUS,
} from '../world/freight.ts'
import { keepBond } from '../world/freightMoney.ts'
import { companyOf, type Person } from '../world/people.ts'
import { recordsOf } from './fleet.ts'
import { mayQuote } from './quotes.ts'

/** The provider's steps: quote, vehicles and receipts. */

const PAPERS: FreightPaper[] = [
  'carHeadPhoto',
  'drivingLicensePhoto',
  'roadTransport',
  'idCardEmblemPhoto',
  'idCardPersonPhoto',
  'driverLicensePhoto',
  'roadTransportPermitPhoto',
]

/**
 * Each vehicle gets a new id and starts as unused, even if it was on the waybill before, so a
 * caller that replaces vehicles must carry the used mark over itself. All seven papers are needed
 * for each vehicle.
 */
const vehiclesFrom = (sent: VehicleToSend[]): FreightVehicle[] =>
  sent.map(form => {
    need(form, 'vehicleNo', 'vehicleColour', 'carType', 'driver', 'phone', ...PAPERS)
    const { vehicleNo, vehicleColour, carType, vehicleId, driver, phone, cardNumber } = form
    return {
      id: newId(),
      vehicleNo,
      vehicleColour,
      carType: Number(carType),
      vehicleId,
      driver,
      phone,
      cardNumber,
      isUsed: 'N',
      ...recordsOf(PAPERS, form),
    }
  })

/** Asks the shipper to decide on a step. */
const tellShipper = (waybill: Waybill, user: Person, subject: string, page: string): void =>
  tellOtherSide(waybill, user, {
    msgType: `${subject}确认`,
    simpleContent: `运单${waybill.billCode}的${subject}待贵公司确认`,
    appJumpUrl: `/pages/${page}?id=${waybill.id}`,
    closed: untilDone(waybill),
  })

export const quoting = {
  // A quote passes three gates: the demand still takes quotes, the company may quote at all, and,
  // where isSpecify is 0, the company is among the members. This last check is needed because
  // mayQuote ignores it.
  save_dlvy_quote({ demandId, itemList: [offer], vehicleDTOList }, user) {
    const demand = findById(demands, demandId, '物流需求不存在')
    const { members, terms, item, shipper, bonds } = demand
    const seller = companyOf(user)
    if (!takesQuotes(demand)) throw refuse('该需求已结束报价')
    if (!mayQuote(demand, user)) throw refuse('暂无该操作权限，请联系平台管理员')
    if (terms.isSpecify === 0 && !members.some(({ companyId }) => companyId === seller.id))
      throw refuse('该场次为定向场次，仅定向会员可参与报价')
    // Form values may be text, so they become numbers before they are compared and stored.
    const [transportCapacity, quotePrice, quoteAmount] = [
      offer.transportCapacity,
      offer.quotePrice,
      offer.quoteAmount,
    ].map(Number)
    // The test is written as a negated "greater than" so that NaN fails too: a capacity of "abc"
    // becomes NaN, which isn't above 0. The item id must match, so that an offer can't land on
    // another item.
    if (!(transportCapacity > 0 && quoteAmount > 0) || offer.demandItemId !== item.id) throw new Error('报价信息不完整')
    const vehicles = vehiclesFrom(vehicleDTOList)

    // Kept as a function so that it can run later. All checks of the form lie outside it, which
    // means they are over before a bond is asked for.
    const carryOut = () => {
      const quote = addWaybill({
        buyer: shipper,
        seller,
        demand,
        terms,
        quotePerson: user.userName,
        vehicles,
        item: { ...item, transportCapacity, quotePrice, quoteAmount },
      })
      // Not if the shipper has ended the demand while the bond was being paid.
      if (demand.status === DEMAND.open) demand.status = DEMAND.quoted
      tellOtherSide(quote, user, {
        msgType: '报价确认',
        simpleContent: `${seller.name}已对需求${demand.demandCode}报价`,
        appJumpUrl: `/pages/myLogistics/confirm?id=${demand.id}`,
      })
      // The caller needs the new waybill, since keepBond records the paid bond on it.
      return quote
    }

    // Where a bond is due, it counts once that is paid. Quoting again before that replaces the earlier quote.
    const code = `${demand.demandCode}-${seller.id}`
    // The code joins demand and seller, so a company has one debt per demand at a time. Without a
    // bond the quote is made right here.
    if (bonds.provider) owe(code, (payer, bond) => keepBond(carryOut(), 1, bonds.provider, payer, bond))
    else carryOut()
    // The client gets the amount and the code of the debt, so it can go on to pay.
    return { amt: bonds.provider, resourceCodeList: [code] }
  },

  // The vehicles are built before the step, so an incomplete form leaves the status as it was;
  // they are stored after it, so a waybill in the wrong status keeps its old ones.
  save_dlvy_quote_car({ id, vehicleDTOList }, user) {
    const waybill = findQuote(user, id, 1)
    const vehicles = vehiclesFrom(vehicleDTOList)
    step(waybill, WAYBILL_STATUS.waitsForVehicles, WAYBILL_STATUS.dispatched, user, '运单派车')
    waybill.vehicles = vehicles
    tellShipper(waybill, user, '派车', 'myLogistics/carConfirm')
  },

  save_dlvy_quote_update({ id, vehicleDTOList }, user) {
    const waybill = findQuote(user, id, 1)
    const vehicles = vehiclesFrom(vehicleDTOList)
    // A vehicle that has already been used must stay, with the same plate and the same driver.
    // Changing only the driver of a used vehicle is refused as well. The match gets its mark back
    // here, because vehiclesFrom set it to N.
    for (const used of waybill.vehicles.filter(({ isUsed }) => isUsed === 'Y')) {
      const kept = vehicles.find(({ vehicleNo, driver }) => vehicleNo === used.vehicleNo && driver === used.driver)
      if (!kept) throw refuse(`车辆${used.vehicleNo}已使用，不能更换`)
      kept.isUsed = 'Y'
    }
    step(waybill, WAYBILL_STATUS.underWay, WAYBILL_STATUS.changed, user, '派车变更')
    // The proposal is held apart from the current vehicles until the shipper decides, which lets
    // revoke_dlvy_quote_update drop it without losing anything.
    waybill.newVehicles = vehicles
    tellShipper(waybill, user, '派车变更', 'waybill/quoteChangeConfirm')
  },

  save_dlvy_receipt_info({ quoteId, dlvyReceiptInfoListDTOList }, user) {
    const waybill = findQuote(user, quoteId, 1)
    const receipts = dlvyReceiptInfoListDTOList.map(form => {
      need(
        form,
        'vehicleNo',
        'driver',
        'attachmentId',
        'startTime',
        'endTime',
        'deliveryWeight',
        'transportWeight',
        'transportCinderWeight',
      )
      // Equal times pass; only an end before the start is refused.
      if (form.startTime > form.endTime) throw refuse('送达时间不能小于起始运输时间')
      // The four fields are taken out so that the spread below doesn't carry the raw attachment id
      // or unconverted weights into the record.
      const { attachmentId, deliveryWeight, transportWeight, transportCinderWeight, ...receipt } = form
      return {
        ...receipt,
        id: newId(),
        cardNumber: form.idCard,
        sysAttachment: filesOf(attachmentId),
        deliveryWeight: Number(deliveryWeight),
        transportWeight: Number(transportWeight),
        transportCinderWeight: Number(transportCinderWeight),
      }
    })
    step(waybill, WAYBILL_STATUS.underWay, WAYBILL_STATUS.receipts, user, '回单上传')
    // New batches go to the front: revoke_dlvy_receipt_info and the vehicle list both take index 0
    // as the latest.
    waybill.batches.unshift({ id: newId(), createTime: now(), statusStr: '待确认', receipts })
    tellShipper(waybill, user, '回单', 'myLogistics/receiptConfirm')
  },
} satisfies Handlers<Commands>
