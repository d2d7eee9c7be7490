import type { Numeric } from '@/util/bigNumberHelpers'
import type { Untyped } from '../commandModule'
import type { CompanyAddress, CompanyContact } from '../records/addressBook'
import type { CartGroup, CartLine } from '../records/cart'

/** Pieces in one place of a seller's stock. */
export interface StockEntry { key: number; value: number }

/** A resource that the mall lists. */
export interface MallResource {
  id: number
  breed: string
  material: string
  spec: string
  warehouse: string
  factory?: string
  remark?: string
  /** pieces on offer, unless `numNull` says that they are not counted */
  num: number | null
  numNull?: boolean
  numUnit?: string
  /** yuan a ton; 0 or none where it has no price */
  price?: Numeric
  /** of one piece, in tons */
  curWeight?: Numeric
  deliveryType: number
  transportMode: number
  deliveryCity: string
  /** 1 for goods to the railway's standard */
  isRailway?: number
  stockInfoList?: StockEntry[] | null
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

/** What is put into the cart from one entry of a resource's stock. */
export interface CartAddition {
  /** the stock entry's `key`, not the resource's id */
  id: number
  addNum: number
  curWeight?: Numeric
  price?: Numeric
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
  price?: Numeric
  amount?: number
  /** epoch ms of the day's local midnight */
  itemDeliveryDate: number
  logisticsPrice?: Numeric
  routePrice?: Numeric
}

/** Mall, shops, cart and immediate orders. */
export interface MallCommands extends Untyped<
  | 'shop_info_page'
  | 'hot_resource_list'
  | 'resource_detail'
  | 'font_dlvy_bill_line_page'
  | 'shopping_cart_add'
  | 'shopping_cart_vitiation_remove'
  | 'resource_submit'
  | 'check_appointment_supply'
  | 'check_reverse_invoice'
> {
  shopping_cart_num: { answer: number | string }
  /** What a shop has on offer; the home tab's search only waits for it. */
  resource_mall_list: {
    data: { status: 1; type: 0; keyWord: string; priceSort: string; breedList: string[]; deliveryCityList: string[]; companyName: string }
    answer: unknown
  }
  resource_mail_list: { data: ResourceQuery; answer: { list?: MallResource[] | null } | null }
  /** The answer's `mess` is for the user. */
  shopping_cart_add_v2: { data: CartAddition[]; answer: { resourceId: number; cartItemId: number }[] | null }
  shopping_cart_list: { answer: CartGroup[] | null }
  /** Takes the ids of cart entries. */
  shopping_cart_delete: { data: number[]; answer: unknown }
  compute_price_before_submit: {
    data: { itemList: PricedLine[]; priceSetId: number; deliveryType: number; transportCity: string }
    answer: { itemList?: CartLine[] | null } | null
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
  company_address_select_list: { data: { address?: string; companyId?: number | string }; answer: CompanyAddress[] | null }
  /** The contacts whose name or number holds the text. */
  company_contac_select_list: { data: { nameAndMobileLike?: string; companyId?: number | string }; answer: CompanyContact[] | null }
}
