export interface GoodsQuery {
  level?: number
  /** a breed's name, empty for all */
  breed?: string
  disabled?: number
}

export interface WarehouseQuery {
  companyId?: number
}

export interface WarehouseRow {
  id: number
  name: string
  address: string
}

export interface PriceSetQuery {
  /** the company's id, empty where the user has none */
  companyId?: number | string
  priceMode?: number
}

export interface PriceSet {
  id: number
  priceSetName: string
}

/** Option lists. */
export interface OptionCommands {
  /** the breeds, each with the one that it belongs to */
  query_goods_list: { data: GoodsQuery; answer: { breed: string; grandBreed?: string }[] | null }
  /** the warehouses of the user's company, or of the given one */
  query_warehouse_address: { data?: WarehouseQuery; answer: WarehouseRow[] }
  /** the names of the breeds */
  query_breed_goods_list: { data: GoodsQuery; answer: string[] }
  /** the names of a breed's materials, or of all */
  query_material_goods_list: { data: GoodsQuery; answer: string[] }
  /** the price sets that are in force */
  list_valid_price_set: { data: PriceSetQuery; answer: PriceSet[] }
}
