/*
 * Checks a shipper's forms and stores them as freight demands or waybills in the shared world
 * modules. Typed figures become numbers here, so what is stored no longer holds the form's text. A
 * demand passes through `demandFrom`, which builds on `termsOf` and `itemOf`; a direct waybill
 * uses these two itself and adds the quote. The money owed comes from `dueFrom`: where it is 0 the
 * provider is asked to confirm at once, otherwise the request waits in a callback until the bond
 * is paid.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type {
  FreightConfirmationCommands,
  ItemToSave,
  TermsToSave,
} from '../../src/api/commands/freightConfirmations.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { findById, newId } from '../world/basics.ts'
import { companies, recycler } from '../world/companies.ts'
import { owe } from '../world/custody.ts'
import { tellOtherSide } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import { memberOf } from '../world/firstFreight.ts'
import {
  addDemand,
  addWaybill,
  demandOf,
  depositFor,
  isUnquoted,
  openBill,
  untilDone,
  WAYBILL_STATUS,
} from '../world/freight.ts'
import { keepBond } from '../world/freightMoney.ts'
import { tellCompany } from '../world/messages.ts'
import { companyOf, type Person, staffOf } from '../world/people.ts'

/** The shipper's forms: freight demands, and waybills for a chosen provider. */

/** The deposit in fen. Only this company has to pay one. */
const dueFrom = ({ company }: Person, fen: number): number => (company === recycler ? fen : 0)

/**
 * Serves both demands and waybills, so `need` lists just the fields that the two forms share.
 * Callers check their own extra fields, such as `endTime` for a demand.
 */
function termsOf(form: TermsToSave, { userName }: Person) {
  need(
    form,
    'goodsName',
    'deliveryTime',
    'startAddress',
    'endAddress',
    'deliveryPerson',
    'deliveryPhone',
    'receivePerson',
    'receivePhone',
    'settleType',
    'competeType',
    'transportType',
  )
  const {
    goodsName,
    deliveryTime,
    endTime,
    publishDate,
    startAddress,
    endAddress,
    num,
    deliveryPerson,
    deliveryPhone,
    receivePerson,
    receivePhone,
    settleType,
    amount,
    carRemark,
    remark,
    competeType,
    transportType,
    isSpecify,
    attachmentIds,
  } = form
  // `num` and `amount` are optional: an empty text, 0 or something that isn't a number becomes
  // undefined, while "12.5" becomes 12.5. The three type fields have no such fallback, because
  // `need` has already asked for them.
  return {
    goodsName,
    deliveryTime,
    endTime,
    publishDate,
    startAddress,
    endAddress,
    num: Number(num) || undefined,
    deliveryPerson,
    deliveryPhone,
    receivePerson,
    receivePhone,
    settleType: Number(settleType),
    amount: Number(amount) || undefined,
    carRemark,
    remark,
    competeType: Number(competeType),
    transportType: Number(transportType),
    isSpecify,
    demandPerson: userName,
    sysAttachmentList: filesOf(attachmentIds),
  }
}

/**
 * Takes a new id on each call, so a demand that is modified gets an item with another id than
 * before.
 */
function itemOf(item: ItemToSave) {
  need(item, 'breed', 'spec', 'weight', 'carType')
  const { breed, spec, weight, weightUnit, carType, attachmentIds } = item
  return {
    id: newId(),
    breed,
    spec,
    weight: Number(weight),
    weightUnit,
    carType: Number(carType),
    sysAttachmentList: filesOf(attachmentIds),
  }
}

type DemandSent = FreightConfirmationCommands['save_dlvy_demand_apply']['data']

/**
 * Reads the first entry of `itemList` only. `specifyCompanyIds` is a comma-separated text;
 * dropping empty parts makes '' an empty member list instead of a search for a company without id,
 * and "12,,15" gives the two ids 12 and 15.
 */
function demandFrom(form: DemandSent, user: Person) {
  need(form, 'endTime', 'publishDate')
  const {
    businessType,
    deliveryMaterialName,
    transportMaterialName,
    specifyCompanyIds,
    itemList: [item],
  } = form
  need(item, 'price', 'maxPriceRate')
  return {
    terms: { ...termsOf(form, user), businessType, deliveryMaterialName, transportMaterialName },
    item: { ...itemOf(item), price: Number(item.price), maxPriceRate: Number(item.maxPriceRate) },
    members: specifyCompanyIds
      .split(',')
      .filter(Boolean)
      .map(id => memberOf(findById(companies, id, '会员不存在'))),
  }
}

export const freightForms = {
  // 50,000 fen are 500 yuan; for a company that owes no deposit the value is 0.
  save_dlvy_demand_apply: (form, user) =>
    depositFor(addDemand({ ...demandFrom(form, user), shipper: companyOf(user), deposit: dueFrom(user, 50_000) })),

  modify_dlvy_demand_apply(form, user) {
    const demand = demandOf(user, form.id)
    if (!isUnquoted(demand)) throw refuse('该需求已有报价，不能修改')
    // `demandFrom` builds the whole new content before anything is assigned, so a form that fails
    // its checks leaves the demand as it was. Shipper and deposit aren't part of that content and
    // keep their values.
    Object.assign(demand, demandFrom(form, user))
    return depositFor(demand)
  },

  create_bill(form, user) {
    const seller = findById(companies, form.quoteCompanyId, '物流商不存在')
    // The quoter is looked up among the provider's own staff, so a user id from another company is
    // refused before a waybill exists.
    const quoter = staffOf(seller).find(({ userId }) => userId === form.quoteUserId)
    if (!quoter) throw refuse('报价人不属于该物流商')
    const [item] = form.itemList
    need(item, 'transportCapacity', 'quotePrice', 'quoteAmount')
    const amt = dueFrom(user, 100_000)
    const waybill = addWaybill({
      buyer: companyOf(user),
      seller,
      status: WAYBILL_STATUS.created,
      terms: termsOf(form, user),
      quotePerson: quoter.userName,
      bonds: { provider: 200_000, shipper: amt },
      item: {
        ...itemOf(item),
        transportCapacity: Number(item.transportCapacity),
        quotePrice: Number(item.quotePrice),
        quoteAmount: Number(item.quoteAmount),
      },
    })
    openBill(waybill)
    const code = waybill.billCode!
    // A function rather than a direct call, because the message goes out either right now or later
    // from the payment callback.
    const askProvider = () =>
      tellOtherSide(waybill, user, {
        msgType: '运单确认',
        simpleContent: `运单${code}待贵公司确认`,
        appJumpUrl: `/pages/waybill/confirm?id=${waybill.id}`,
        closed: untilDone(waybill),
      })
    if (!amt) {
      askProvider()
      return { amt }
    }
    // The provider gets a message only when the bond has been paid.
    const order = { amt, resourceCodeDTOList: [{ amt, resourceCodeList: [code] }] }
    // The open bond is set to 0 and recorded with its payer before the provider is asked. That 0
    // also closes the payment reminder below.
    owe(code, (payer, bond) => {
      waybill.bonds.shipper = 0
      keepBond(waybill, 0, amt, payer, bond)
      askProvider()
    })
    tellCompany(waybill.buyer, {
      msgType: '履约金提醒',
      simpleContent: `运单${code}的履约金待缴纳`,
      appJumpUrl: `/pages/sellerCenter/shopManage/performancePayment?info=${JSON.stringify(order)}&from=waybill`,
      // Returns undefined while the payment is still wanted, and otherwise the text that says why
      // the message is closed. With 100,000 fen open on a newly created waybill the reminder
      // works; once the bond is 0 or the status has moved on, it doesn't.
      closed: () =>
        waybill.bonds.shipper && waybill.status === WAYBILL_STATUS.created ? undefined : '该履约金无需缴纳',
    })
    return order
  },
} satisfies Handlers<Commands>
