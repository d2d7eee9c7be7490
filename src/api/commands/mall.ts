import type { RowPage } from '../answer'
import type { Untyped } from '../commandModule'
import type { CompanyAddress, CompanyContact } from '../records/addressBook'
import type { SysAttachment } from '../records/attachment'
import type { CartGroup, CartLine } from '../records/cart'
import type { Listing } from '../records/listing'
import type { PaymentOrder } from '../records/payment'

/** Pieces in one place of a seller's stock. */
export interface StockEntry {
  key: number
  value: number
}

/** A resource that the mall lists. */
export interface MallResource {
  breed: string
  material: string
  spec: string
  warehouse: string
  factory?: string
  remark?: string
  /** pieces on offer, unless `numNull` says that they are not counted */
  num?: number
  numNull?: boolean
  numUnit?: string
  /** yuan a ton; 0 or none where it has no price */
  price?: number
  /** of one piece, in tons */
  curWeight?: number
  deliveryType: number
  transportMode: number
  deliveryCity: string
  /** 1 for goods to the railway's standard */
  isRailway?: number
  stockInfoList?: StockEntry[]
}

export interface ResourceQuery {
  breedList: string[]
  materialList: string[]
  warehouseList: string[]
  /** 1: listed */
  status: 1
  /** 0: resources, not purchase demands */
  type: 0
  priceSort: ''
  companyName: string
  nameAndSpec?: string
  priceSetId?: number
  deliveryTypeList: number[]
  pageSize: number
  pageNo: number
}

/** Pieces from one entry of a resource's stock, to put into the cart. */
export interface CartAddition {
  /** the stock entry's `key`, not the resource's id */
  id: number
  addNum: number
  curWeight?: number
  price?: number
  /** 0 into the cart, 1 to be ordered at once */
  type: 0 | 1
  /** empty where no price set is chosen */
  priceSetId: number | ''
  /** shared by the entries of one resource */
  uniqueId: string
}

/** An order's line while it is confirmed. */
export type PricedLine = CartLine & {
  /** YYYY-MM-DD */
  itemDeliveryDate: string
}

/** One cart entry that is ordered. */
export interface CartRequest {
  companyId: 0
  id?: number
  num?: number | string
  weight: number
  price?: number
  amount?: number
  /** epoch ms of the day's local midnight */
  itemDeliveryDate: number
  logisticsPrice?: number
  routePrice?: number
}

export interface DemandQuery {
  breedList: string[]
  deliveryCityList: string[]
  /** 1: published */
  status: 1
  /** 1: purchase demands */
  type: 1
  /** "1" and "0" for the two ways to sort by price */
  priceSort: '' | '0' | '1'
  companyName?: string
  nameAndSpec?: string
  pageSize: number
  pageNo: number
}

export interface Shop {
  id: number
  companyName: string
  /** 5 for a logistics provider */
  roleType?: number
  attachments?: SysAttachment[]
  /** where it trades mainly, and in what */
  coverage?: string
  businessScope?: string
  introduction?: string
}

/** A resource as its shop lists it. */
export type ShopGoods = Pick<
  Listing,
  | 'id'
  | 'breed'
  | 'spec'
  | 'num'
  | 'numUnit'
  | 'numNull'
  | 'weight'
  | 'weightUnit'
  | 'lockNum'
  | 'lockWeight'
  | 'minTradeWeight'
  | 'maxTradeWeight'
  | 'deliveryCity'
  | 'startTime'
  | 'attachments'
>

export interface ShopGoodsQuery {
  status: 1
  type: 0
  priceSort: ''
  breed: string
  /** as typed */
  minPrice: string | null
  maxPrice: string | null
  /** Trap: for all places it is an empty text, not an empty list. */
  deliveryCityList: string[] | ''
  /** Trap: if it is empty, the platform returns the goods of all companies. */
  companyName: string
  numPerPage: number
  currentPage: number
}

/** Names of places. */
interface RoutePlaces {
  startProvince: string
  startCity: string
  startCounty: string
  endProvince: string
  endCity: string
  endCounty: string
}

export interface FreightRoute extends Partial<RoutePlaces> {
  /** yuan a ton */
  dlvyPrice?: number
}

export interface RouteQuery extends Partial<RoutePlaces> {
  type: 1
  companyName: string
  /** the logistics provider */
  customerId: number
  numPerPage: number
  currentPage: number
}

/** A trade against a listing: the listing itself, with what is traded in place of its amounts. */
export interface ListingTrade extends Omit<Listing, 'num' | 'weight'> {
  /** as typed; the form's own fields repeat them */
  num: string
  weight: string
  saleNum: string
  saleWeight: string
  currentNumUnit: string
  currentWeightUnit: string
  /** yuan */
  amount: number | string
  orderUserType: 1 | null
}

/** Whether a person may sell to a company that issues the invoice for the seller. */
export interface ReverseInvoice {
  /** the agreement: 0 not signed, 1 being signed, 2 signed; then the user has to agree to `msg` for each sale */
  signStatus: number
  msg?: string
  /** the agreement to sign */
  buzId?: number
  buzNo?: string
}

/** Mall, shops, cart and immediate orders. */
export interface MallCommands extends Untyped<'shopping_cart_vitiation_remove'> {
  shop_info_page: {
    data: { companyName: string; numPerPage: number; currentPage: number }
    answer: RowPage<Shop> | null
  }
  /** Published purchase demands. */
  hot_resource_list: { data: DemandQuery; answer: RowPage<Listing> | null }
  /** Without data the answer's `mess` is for the user. */
  resource_detail: { data: { id: number }; answer: Listing | null }
  shopping_cart_add: { data: { id: number }; answer: unknown }
  /** Answers the bond that is due. */
  resource_submit: { data: ListingTrade; answer: PaymentOrder | null }
  check_reverse_invoice: { data: { companyId: number; taxRate: number }; answer: ReverseInvoice | null }
  shopping_cart_num: { answer: number }
  /** The goods of a shop. The home tab also sends it with a search, but doesn't use the answer. */
  resource_mall_list: {
    data:
      | ShopGoodsQuery
      | {
          status: 1
          type: 0
          keyWord: string
          priceSort: string
          breedList: string[]
          deliveryCityList: string[]
          companyName: string
        }
    answer: RowPage<ShopGoods> | null
  }
  /** The routes that a logistics provider has driven. */
  font_dlvy_bill_line_page: { data: RouteQuery; answer: RowPage<FreightRoute> | null }
  /** Refuses when the user may not sell to a shop at this tax rate, in per cent. */
  check_appointment_supply: { data: { taxRate: number }; answer: unknown }
  resource_mail_list: { data: ResourceQuery; answer: RowPage<MallResource> | null }
  /** The answer's `mess` is for the user. */
  shopping_cart_add_v2: { data: CartAddition[]; answer: { resourceId: number; cartItemId: number }[] | null }
  shopping_cart_list: { answer: CartGroup[] | null }
  /** Takes the ids of cart entries. */
  shopping_cart_delete: { data: number[]; answer: unknown }
  compute_price_before_submit: {
    data: { itemList: PricedLine[]; priceSetId: number; deliveryType: number; transportCity: string }
    answer: { itemList?: CartLine[] } | null
  }
  /** The answer's `mess` is for the user. */
  shopping_cart_submit: {
    data: {
      cartReqList: CartRequest[]
      transportCity: string
      remark: string
      confirmDeliveryType: number | ''
      transportDemandMessage: string
      contacts: string
      contactsMobile: string
      priceSetId: number
      deliveryTemplateId: number | ''
    }
    answer: unknown
  }
  /** The addresses that hold the text. */
  company_address_select_list: {
    data: { address?: string; companyId?: number | string }
    answer: CompanyAddress[] | null
  }
  /** The contacts whose name or number holds the text. */
  company_contac_select_list: {
    data: { nameAndMobileLike?: string; companyId?: number | string }
    answer: CompanyContact[] | null
  }
}
