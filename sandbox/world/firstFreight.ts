/*
 * Seeds the freight market with demands, quotes and waybills, and gives other modules a way to
 * make a waybill in a chosen status. Data is built up in layers: want makes a demand from
 * defaults, offer turns it into a provider's quote with vehicles, and carried adds what a waybill
 * has gathered by its status, such as receipts, settlement and payment. The calls further down run
 * on import and append to shared lists, so their order shapes those lists. Companies, their
 * contacts and their fleets must exist before that.
 */
import dayjs from 'dayjs'
import type { DeliveryReceipt, FreightItem, FreightVehicle } from '../../src/api/records/freight.ts'
import { amountOf, DAY, HOUR, newId, now } from './basics.ts'
import { companyRecordOf } from './certifications.ts'
import { buyer, carrier, type Company, hauler, recycler, seller } from './companies.ts'
import { accountBehind, freezeIn } from './custody.ts'
import { keepPicture } from './files.ts'
import { fleetBehind } from './fleet.ts'
import {
  addDemand,
  addWaybill,
  askForContract,
  type Demand,
  DEMAND,
  openBill,
  toSettle,
  type Waybill,
  WAYBILL_STATUS,
} from './freight.ts'
import { keepBond, settledFreightOf } from './freightMoney.ts'
import { contactOf } from './people.ts'

/** The freight that the sandbox begins with: demands in every status, and a waybill on every step of its road. */

const day = (offset: number): number => dayjs().startOf('day').add(offset, 'day').valueOf()
const goodsPicture = keepPicture('货物.svg')
const TICKET = keepPicture('磅单.svg')
const CONTRACT = keepPicture('运输合同.svg')

/**
 * Fields given in item and terms are merged one by one over the defaults, while the other fields
 * of a demand are replaced as a whole.
 */
interface Wanted extends Partial<Omit<Demand, 'terms' | 'item'>> {
  item?: Partial<FreightItem>
  terms?: Partial<Demand['terms']>
}

/** Makes a demand of a company. */
function want(shipper: Company, { item, terms, ...about }: Wanted = {}): Demand {
  // The contact of the shipper serves as both the receiver of the goods and the person behind the
  // demand.
  const { userName, mobile } = contactOf(shipper)
  return addDemand({
    shipper,
    status: DEMAND.open,
    ...about,
    terms: {
      goodsName: '螺纹钢',
      deliveryTime: day(3) + 8 * HOUR,
      publishDate: day(-1),
      endTime: day(7),
      startAddress: '河北省唐山市丰润区北岭大街6号',
      endAddress: shipper.address,
      num: 3,
      deliveryPerson: '库管老赵',
      deliveryPhone: '13900000311',
      receivePerson: userName,
      receivePhone: mobile,
      settleType: 1,
      amount: 356_000,
      carRemark: '13米平板，带苫布',
      remark: '',
      competeType: 0,
      transportType: 0,
      businessType: 0,
      isSpecify: 1,
      demandPerson: userName,
      sysAttachmentList: [],
      ...terms,
    },
    item: {
      id: newId(),
      breed: '螺纹钢',
      spec: 'Φ12×9m',
      weight: 96.5,
      weightUnit: '吨',
      price: 120,
      maxPriceRate: 10,
      carType: 1,
      sysAttachmentList: [goodsPicture],
      ...item,
    },
  })
}

/**
 * A company without a certification record still becomes a member, with its businessScope
 * undefined.
 */
export const memberOf = (company: Company) => {
  const { userName: operator, mobile: operatorMobile } = contactOf(company)
  return {
    companyId: company.id,
    companyName: company.name,
    address: company.address,
    operator,
    operatorMobile,
    businessScope: companyRecordOf(company)?.businessScope,
  }
}

/** A vehicle of the provider with a driver. */
function vehicleOf(provider: Company, index: number): FreightVehicle {
  // Indexes wrap around separately for vehicles and drivers, so a small fleet repeats itself: with
  // two vehicles, index 2 is the first again. An empty list of either makes the destructuring
  // throw.
  const { vehicles, drivers } = fleetBehind(provider)
  const {
    id: vehicleId,
    vehicleNo,
    vehicleColor,
    carType,
    carHeadPhotoAttach,
    drivingLicensePhotoAttach,
    roadTransportAttach,
  } = vehicles[index % vehicles.length]
  const {
    driver,
    phone,
    idCard,
    idCardEmblemPhotoAttach,
    idCardPersonPhotoAttach,
    driverLicensePhotoAttach,
    roadTransportPermitPhotoAttach,
  } = drivers[index % drivers.length]
  // Copies the details of vehicle and driver into the waybill under an id of its own, while
  // vehicleId still points to the fleet. It starts as not used; carried marks the first one when
  // the waybill is under way.
  return {
    id: newId(),
    vehicleId,
    vehicleNo,
    vehicleColour: vehicleColor,
    carType,
    driver,
    phone,
    cardNumber: idCard,
    isUsed: 'N',
    carHeadPhotoAttach,
    drivingLicensePhotoAttach,
    roadTransportAttach,
    idCardEmblemPhotoAttach,
    idCardPersonPhotoAttach,
    driverLicensePhotoAttach,
    roadTransportPermitPhotoAttach,
  }
}

/** Makes a provider's quote for a demand. */
function offer(
  demand: Demand,
  provider: Company,
  capacity: number,
  quotePrice: number,
  about: Partial<Waybill> = {},
): Waybill {
  // For a lump sum the quoted number is the total, and the price per tonne becomes 0. Otherwise
  // the total is derived: 64 t at 118 make 7552.
  const isLumpSum = demand.terms.competeType === 1
  const { demandPerson } = demand.terms
  // Since about comes after the defaults, it can remove the demand or empty the vehicles. The item
  // comes last and is always built from the demand passed in.
  return addWaybill({
    buyer: demand.shipper,
    seller: provider,
    demand,
    terms: { ...demand.terms, demandPerson },
    quotePerson: contactOf(provider).userName,
    createTime: now() - 2 * HOUR,
    vehicles: [vehicleOf(provider, 0), vehicleOf(provider, 1)],
    ...about,
    item: {
      ...demand.item,
      transportCapacity: capacity,
      quotePrice: isLumpSum ? 0 : quotePrice,
      quoteAmount: isLumpSum ? quotePrice : amountOf(capacity, quotePrice),
    },
  })
}

/** The receipt of a vehicle, with a little less weight on arrival. */
const receiptOf = (
  { vehicleNo, vehicleColour, driver, phone, cardNumber }: FreightVehicle,
  index: number,
): DeliveryReceipt => ({
  id: newId(),
  vehicleNo,
  vehicleColour,
  driver,
  phone,
  idCard: cardNumber,
  cardNumber,
  deliveryWeight: 32.1234 + index,
  transportWeight: 32.05 + index,
  transportCinderWeight: 0,
  startTime: now() - 30 * HOUR,
  endTime: now() - 6 * HOUR,
  sysAttachment: [TICKET],
})

const UNDER_WAY = [WAYBILL_STATUS.underWay, WAYBILL_STATUS.changed]
/**
 * Keep these in the order of the steps, because SETTLED is cut from this list by position.
 */
const DELIVERED = [
  WAYBILL_STATUS.receipts,
  WAYBILL_STATUS.delivered,
  WAYBILL_STATUS.settled,
  WAYBILL_STATUS.resettled,
  WAYBILL_STATUS.payable,
  WAYBILL_STATUS.paid,
  WAYBILL_STATUS.done,
]
/**
 * Drops the first two, receipts and delivered, for which no settlement exists yet.
 */
const SETTLED = DELIVERED.slice(2)
const PAID = [WAYBILL_STATUS.paid, WAYBILL_STATUS.done]

/** Makes a waybill with this status. */
export function carried(
  status: number,
  about: Partial<Waybill> = {},
  provider = carrier,
  shipper = buyer,
  terms: Partial<Demand['terms']> = {},
): Waybill {
  // A waybill that was created directly has no demand with quotes.
  const demand = want(shipper, { status: 'demand' in about ? DEMAND.void : DEMAND.done, item: { weight: 64 }, terms })
  // The lump sum of 7552 equals 64 t at 118, so both kinds of quote come to the same total. If
  // about holds demand as undefined, the waybill loses its link here but keeps the terms and the
  // item.
  const waybill = offer(demand, provider, 64, terms.competeType === 1 ? 7552 : 118, {
    createTime: now() - 3 * DAY,
    status,
    ...about,
  })
  // A mere quote gets neither a contract request nor a bill. All statuses other than these two
  // open a bill, void and broken ones included.
  if (status === WAYBILL_STATUS.unsigned) askForContract(waybill)
  else if (status !== WAYBILL_STATUS.quoted) openBill(waybill)
  // The proposed change keeps the first vehicle and exchanges only the second. The current
  // vehicles stay as they are beside it.
  if (status === WAYBILL_STATUS.changed) waybill.newVehicles = [waybill.vehicles[0], vehicleOf(provider, 2)]
  if (status === WAYBILL_STATUS.resettled) waybill.showSettleUpdate = 1
  if (UNDER_WAY.includes(status)) waybill.vehicles[0].isUsed = 'Y'
  // Everything from the receipts onwards has a contract and one batch with a receipt for each
  // vehicle. The batch is still unconfirmed only in the receipts status itself.
  if (DELIVERED.includes(status)) {
    waybill.contract = CONTRACT
    waybill.batches = [
      {
        id: newId(),
        createTime: now() - 5 * HOUR,
        statusStr: status === WAYBILL_STATUS.receipts ? '待确认' : '已确认',
        receipts: waybill.vehicles.map(receiptOf),
      },
    ]
  }
  // Builds on the steps above: the waybill already has its bill, contract and batch when toSettle
  // receives it.
  if (SETTLED.includes(status)) {
    waybill.settlement = toSettle(waybill).map(row => {
      const [settleWeight, price] = [Number(row.settleWeight), Number(row.quotePrice)]
      // An amount already in the row wins. If it is 0, empty or not a number, weight times price
      // takes its place, so a row of 32.05 t at 118 would give 3781.90.
      const amount = Number(row.settleAmount) || amountOf(settleWeight, price)
      return {
        ...row,
        id: newId(),
        settleWeight,
        settlePrice: price,
        settleAmount: amount,
        depositFare: 0,
        settleTotalAmount: amount,
        settleTotalPrice: price,
      }
    })
    // With showSettleUpdate set, a waybill can have the status paid while no payment is recorded,
    // as the sample for the hauler further down does.
    if (PAID.includes(status) && !waybill.showSettleUpdate) waybill.paid = settledFreightOf(waybill)
  }
  return waybill
}

// The market

want(seller, {
  terms: { goodsName: '热轧卷板', endAddress: '江苏省南京市栖霞区龙潭港区2号仓' },
  item: { breed: '热轧卷板', spec: '3.0×1250×C', weight: 126, price: 95, carType: 5 },
})
// As this is a lump-sum demand, 21,600 is the price for all 300 t, not for one.
want(seller, {
  terms: {
    goodsName: '中厚板',
    competeType: 1,
    transportType: 1,
    endAddress: '江苏省南京市雨花台区板桥街道新亭路88号',
  },
  item: { breed: '中厚板', spec: '16×2200×8000', weight: 300, price: 21_600, maxPriceRate: 5 },
})
// With isSpecify 0 the demand is meant for named members only, here the hauler.
want(seller, {
  terms: { goodsName: '槽钢', isSpecify: 0 },
  item: { breed: '槽钢', spec: '20#×12m', weight: 45.5, price: 130 },
  members: [memberOf(hauler)],
})
want(recycler, {
  isClosed: true,
  terms: { goodsName: '废钢', startAddress: '安徽省滁州市来安县汊河镇' },
  item: { breed: '重型折旧废钢', spec: '厚度≥6mm', weight: 80, price: 88, carType: 4 },
})
want(recycler, {
  bonds: { provider: 200_000, shipper: 100_000 },
  terms: { goodsName: '废钢', startAddress: '江苏省镇江市丹徒区' },
  item: { breed: '中型折旧废钢', spec: '厚度4–6mm', weight: 120, price: 76.5, maxPriceRate: 10, carType: 4 },
})

// The buyer's own demands

want(buyer, { status: DEMAND.void, terms: { publishDate: day(-40), endTime: day(-30) } })
want(buyer, { status: DEMAND.void, terms: { goodsName: '角钢', publishDate: day(-20), endTime: day(-12) } })
want(buyer, {
  status: DEMAND.done,
  terms: { goodsName: 'H型钢' },
  item: { breed: 'H型钢', spec: '400×200×8×13', weight: 60 },
})
want(buyer, { terms: { goodsName: '方管', businessType: 1 }, item: { breed: '方管', spec: '100×100×4' } })
want(buyer, {
  status: DEMAND.draft,
  terms: { goodsName: '角钢' },
  item: { breed: '角钢', spec: '∠100×10×9m', weight: 38.25, price: 115 },
})
// An explicit undefined overrides the default of 356,000, whereas leaving the key out would keep
// it.
want(buyer, {
  terms: {
    goodsName: '中厚板',
    isSpecify: 0,
    amount: undefined,
    carRemark: '',
    remark: '夜间可卸货，到厂前一小时请电话联系收货人',
  },
  members: [memberOf(carrier), memberOf(hauler)],
  item: { breed: '中厚板', spec: '30×2500×12000', weight: 210.75, price: 135.5 },
})
want(buyer, { terms: { goodsName: '螺纹钢', competeType: 1 }, item: { weight: 200, price: 24_000 } })

/**
 * Of the 160 t, 32 are accepted and have a bill. The two quotes without a status offer 64 t each,
 * which is exactly the remaining 128. The withdrawn and the refused one come on top of that.
 */
const quoted = want(buyer, { status: DEMAND.quoted, item: { weight: 160 } })
offer(quoted, hauler, 40, 126, { status: WAYBILL_STATUS.withdrawn })
offer(quoted, hauler, 64, 131, { status: WAYBILL_STATUS.refused })
openBill(offer(quoted, carrier, 32, 119, { status: WAYBILL_STATUS.waitsForVehicles }))
offer(quoted, hauler, 64, 117.5)
offer(quoted, carrier, 64, 122)

// Created for a provider who has to pay a bond first
carried(WAYBILL_STATUS.created, { demand: undefined, vehicles: [], bonds: { provider: 150_000, shipper: 0 } }, hauler)

// Settled, but neither paid nor invoiced; delivered for a lump sum; payable, with bonds that both sides have paid

carried(WAYBILL_STATUS.paid, { showSettleUpdate: 1 }, hauler)
// Uses the lump-sum branch, so the quote has a price of 0 and an amount of 7552.
carried(WAYBILL_STATUS.delivered, {}, hauler, buyer, { competeType: 1 })
const secured = carried(WAYBILL_STATUS.payable, {}, hauler, recycler)
// The position in the array is the side: 0 for the buyer, 1 for the seller. The result of freezeIn
// is an argument of keepBond, so the money is frozen before the bond is recorded.
for (const [side, company] of [secured.buyer, secured.seller].entries()) {
  keepBond(
    secured,
    side,
    100_000,
    contactOf(company),
    freezeIn(accountBehind(company), 'lyjamount', 1000, secured.billCode!),
  )
}

// The road, the latest step first in the lists

carried(WAYBILL_STATUS.void)
carried(WAYBILL_STATUS.broken)
// Each step gets a waybill with a demand of its own, so this loop also adds as many finished
// demands. A waybill in breach needs statusBefore as well, the step at which it stood.
for (const status of [
  WAYBILL_STATUS.done,
  WAYBILL_STATUS.paid,
  WAYBILL_STATUS.payable,
  WAYBILL_STATUS.resettled,
  WAYBILL_STATUS.settled,
  WAYBILL_STATUS.delivered,
  WAYBILL_STATUS.receipts,
  WAYBILL_STATUS.changed,
  WAYBILL_STATUS.underWay,
  WAYBILL_STATUS.dispatched,
  WAYBILL_STATUS.waitsForVehicles,
  WAYBILL_STATUS.inBreach,
  WAYBILL_STATUS.unsigned,
])
  carried(
    status,
    status === WAYBILL_STATUS.inBreach ? { statusBefore: WAYBILL_STATUS.waitsForVehicles, claimedBy: 0 } : {},
  )
carried(WAYBILL_STATUS.signing, {}, carrier, seller)
carried(WAYBILL_STATUS.waitsForVehicles, { lockStatus: 1 })
// The key demand is present though undefined, which is what makes carried treat this as created
// directly and its helper demand as void.
carried(WAYBILL_STATUS.created, { demand: undefined, vehicles: [] })

// Demands for which the shipper has to pay: before publishing one, and for each accepted quote

want(recycler, {
  status: DEMAND.draft,
  deposit: 80_000,
  terms: { goodsName: '废钢' },
  item: { breed: '重型废钢', spec: '厚度≥10mm', weight: 60, price: 82, carType: 4 },
})
/**
 * The two quotes below, 30 t and 60 t, add up to the 90 t wanted, so both can be accepted, each
 * with its own payment.
 */
const bonded = want(recycler, {
  status: DEMAND.quoted,
  bonds: { provider: 0, shipper: 100_000 },
  terms: { goodsName: '废钢' },
  item: { breed: '剪切废钢', spec: '厚度≥8mm', weight: 90, price: 80, carType: 4 },
})
offer(bonded, carrier, 30, 79)
offer(bonded, hauler, 60, 78.5)

// A lump sum is for the whole weight

const whole = want(buyer, {
  status: DEMAND.quoted,
  terms: { goodsName: 'H型钢', competeType: 1 },
  item: { breed: 'H型钢', spec: '400×200×8×13', weight: 64, price: 7800 },
})
// The empty list replaces the two vehicles that offer adds by default, giving a quote that names
// none.
offer(whole, hauler, 64, 7500, { vehicles: [] })
offer(whole, carrier, 64, 7650)

// Vehicles on their way for a shipper and a provider who both may watch them

const scrap = want(recycler, {
  status: DEMAND.done,
  terms: { goodsName: '废钢' },
  item: { breed: '破碎料', spec: '堆比重≥1.2', weight: 90, price: 84, carType: 4 },
})
// Asks for three vehicles instead of the usual two. If the hauler's fleet is smaller, some of them
// repeat.
openBill(
  offer(scrap, hauler, 90, 82, {
    status: WAYBILL_STATUS.underWay,
    vehicles: [0, 1, 2].map(index => vehicleOf(hauler, index)),
  }),
)
