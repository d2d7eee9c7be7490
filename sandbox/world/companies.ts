import { newId } from './basics.ts'

export interface Company {
  id: number
  name: string
  /** the label of the role, which decides what the app shows */
  roleType: string
  certified: boolean
  /** VAT in per cent */
  taxRate: number
  socialCreditCode: string
  address: string
  shopId: number
  /** the rates that the shop has set for its taxes, as JSON text */
  taxConfig?: string
  /** the company at the custody bank */
  bankUserId: string
  /** its future id at the custody bank, while opening the account waits for the SMS code */
  reservedBankUserId?: string
  /** the in-transit monitoring: 0 not applied for, 2 open */
  openXunTong: number
}

export function company(
  name: string,
  roleType: string,
  socialCreditCode: string,
  address: string,
  certified = true,
): Company {
  return {
    id: newId(),
    name,
    roleType,
    certified,
    taxRate: 13,
    socialCreditCode,
    address,
    shopId: newId(),
    bankUserId: certified ? `LF${newId()}` : '',
    openXunTong: 0,
  }
}

export const buyer = company('青禾钢结构有限公司', '一般纳税人', '91320100MA1QH00013', '江苏省南京市江宁区青禾路18号')
export const seller = company('北岭钢铁贸易有限公司', '贸易商', '91130200MA1BL0002P', '河北省唐山市丰润区北岭大街6号')
/** a steelworks that sells its own goods */
export const works = company('南屏特钢有限公司', '钢厂', '91340500MA1NP0006W', '安徽省马鞍山市雨山区湖南西路1号')
export const carrier = company('云途物流有限公司', '物流供应商', '91420100MA1YT00035', '湖北省武汉市青山区云途路9号')
export const auctioneer = company('公槌拍卖有限公司', '拍卖企业', '91310000MA1GC0004P', '上海市静安区公槌路1号')
/** has not been certified yet */
export const starter = company(
  '新芽金属加工有限公司',
  '一般纳税人',
  '91370100MA1XY0005M',
  '山东省济南市历城区新芽路3号',
  false,
)
/** buys scrap */
export const recycler = {
  ...company('江汇再生资源有限公司', '一般纳税人', '91320111MA1JH0009T', '江苏省南京市浦口区江汇路12号'),
  taxRate: 3,
}
/** has no trades, so its membership can be ended */
export const wholesaler = company('衡川物资有限公司', '贸易商', '91430100MA1HC0010R', '湖南省长沙市雨花区衡川路6号')
/** certified, but without an account at the custody bank */
export const builder = {
  ...company('映川建材有限公司', '一般纳税人', '91340200MA1YC0025K', '安徽省芜湖市鸠江区映川路8号'),
  bankUserId: '',
}
/** has applied for an account; only the bank's SMS code is missing */
export const joiner: Company = {
  ...company('砺石机械有限公司', '一般纳税人', '91330100MA1LS0026D', '浙江省杭州市萧山区砺石路2号'),
  bankUserId: '',
  reservedBankUserId: '90071992547409931026',
}
/** the second logistics provider */
export const hauler = company('驰山货运有限公司', '物流供应商', '91340100MA1CS0080H', '安徽省合肥市瑶海区驰山路3号')

export const companies = [
  buyer,
  seller,
  works,
  carrier,
  auctioneer,
  starter,
  wholesaler,
  recycler,
  builder,
  joiner,
  hauler,
]
