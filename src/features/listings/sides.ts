/**
 * The two kinds of listings: purchase demands of buyers and resources of sellers. Both share their lists and forms; all
 * differences are here.
 */
export interface ListingSide {
  type: 0 | 1
  list: 'pages/buyerCenter/publishPurchase/index' | 'pages/sellerCenter/publishResource/index'
  form: '/pages/buyerCenter/publishPurchase/add' | '/pages/sellerCenter/publishResource/add'
  /** the fields of the record for the company's own yard and its address */
  yard: 'buyerMaterialName' | 'sellerMaterialName'
  place: 'transportCity' | 'deliveryCity'
  /** the name of a listing, and the word for publishing it */
  name: string
  publish: string
  takeDown: string
  yardLabel: string
  placeLabel: string
  priceLabel: string
  /** the label of the traded amount */
  tradedLabel: string
  /** the beginning of the labels for its amounts and its number */
  listed: string
  dateLabel: string
  takeDownQuestion: string
  takenDown: string
  /** the unit of the pieces if a record has none */
  countUnit: string
  /** the beginning of error texts about weights */
  weightComplaint: string
}

export const purchaseDemands: ListingSide = {
  type: 1,
  list: 'pages/buyerCenter/publishPurchase/index',
  form: '/pages/buyerCenter/publishPurchase/add',
  yard: 'buyerMaterialName',
  place: 'transportCity',
  name: '求购',
  publish: '发布',
  takeDown: '取消求购',
  yardLabel: '买家料场',
  placeLabel: '收货地',
  priceLabel: '采购单价',
  tradedLabel: '已购量：',
  listed: '求购',
  dateLabel: '发布日期',
  takeDownQuestion: '是否取消发布对应资源？',
  takenDown: '取消成功',
  countUnit: '件',
  weightComplaint: '',
}

export const resources: ListingSide = {
  type: 0,
  list: 'pages/sellerCenter/publishResource/index',
  form: '/pages/sellerCenter/publishResource/add',
  yard: 'sellerMaterialName',
  place: 'deliveryCity',
  name: '资源',
  publish: '上架',
  takeDown: '下架',
  yardLabel: '卖家料场',
  placeLabel: '发货地',
  priceLabel: '销售单价',
  tradedLabel: '已售量：',
  listed: '上架',
  dateLabel: '上架日期',
  takeDownQuestion: '是否下架对应资源？',
  takenDown: '下架成功',
  countUnit: '车',
  weightComplaint: '重量',
}
