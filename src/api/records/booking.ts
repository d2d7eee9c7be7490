/** A company that settles for natural persons by the simple levy. */
export interface ProxyCompany {
  companyId?: number
  companyName: string
}

/** A supply at the price of a buyer's shop. Numbers are sent as the texts that were shown. */
export interface Booking {
  /** the buyer's contact */
  userId: number
  userName: string
  mobile: string
  createTime: number
  /** the buyer */
  companyId: string
  companyName: string
  /** Of the company that settles, and its contact: empty texts without one. */
  companyProxyId: number | ''
  companyProxyName: string
  /** 0 fetched by the buyer, 1 brought by the seller */
  deliveryType: number
  /** 1 where a company settles by the simple levy */
  deliverySupplyType: 0 | 1
  proxyUserId: number | ''
  proxyUserName: string
  proxyUserPhone: string
  attachmentIds: string
  /** a fraction */
  taxRate: number
  /** left out where nothing was ever entered */
  remark?: string
  itemList: BookedGoods[]
  vehicleInfoDTOS: never[]
}

interface BookedGoods {
  amount: string
  baseCinderRetention: ''
  breed: string
  num: string
  weight: string
  deliveryCity: string
  transportCity: string
  spec: string
  sellerMaterialName: string
  buyerMaterialName: string
  price: string
  numUnit: string
  weightUnit: string
  unqualifiedMaterialType: ''
}
