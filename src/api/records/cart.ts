/** One entry of the cart: what is taken from one place of the seller's stock. Weights are tons, amounts yuan. */
export interface CartSubItem {
  id?: number
  /** pieces that may be ordered; none when it is sold out */
  num?: number
  /** pieces and tons that were put into the cart */
  addCartNum?: number
  addCartWeight?: number
  /** of one piece */
  curWeight?: number
  /** yuan a ton */
  price?: number
  /** The ordered amounts. The app calculates them, and the platform does it again before the order. */
  saleNum?: number | string
  saleWeight?: number
  amount?: number
  logisticsPrice?: number
  routePrice?: number
}

export interface CartLine extends CartSubItem {
  /** 0 while the goods are on offer */
  status?: number
  breed: string
  spec: string
  material: string
  factory?: string
  remark?: string
  /** the seller's warehouse */
  sellerMaterialName?: string
  deliveryType: number
  transportMode: number
  deliveryCity: string
  /** the price set under which it was put into the cart */
  priceSetId?: number | ''
  shoppingCartSubItemVoList?: CartSubItem[]
}

/** Lines that travel alike. A list of these is what the order confirmation is opened with. */
export interface CartGroup {
  deliveryType: number
  transportMode: number
  deliveryCity: string
  item: CartLine[]
}
