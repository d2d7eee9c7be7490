import { add, newId, total } from './basics.ts'
import { works } from './companies.ts'
import { banqiao, maanshan, nanjing, tangshan, type Yard } from './warehouses.ts'

/** The goods catalogue. */
export const catalogue = [
  { breed: '螺纹钢', materials: ['HRB400E', 'HRB500E', 'HRB400E-X'] },
  { breed: '盘螺', materials: ['HRB400E'] },
  { breed: '高线', materials: ['HPB300'] },
  { breed: '热轧卷板', materials: ['Q235B', 'Q355B'] },
  { breed: '中厚板', materials: ['Q235B', 'Q355B'] },
  { breed: 'H型钢', materials: ['Q235B', 'Q355B'] },
]

/** The price sets, each with its discount in yuan a ton. */
export const priceSets = [
  { id: newId(), priceSetName: '网价', discount: 0 },
  { id: newId(), priceSetName: '协议价', discount: 35 },
  { id: newId(), priceSetName: '工程价', discount: 20 },
]

export interface Goods {
  id: number
  breed: string
  material: string
  spec: string
  factory: string
  warehouse: Yard
  /** tons a piece */
  curWeight: number
  /** yuan a ton, before the price set's discount; 0 while it has none */
  listPrice: number
  /** pieces, by the place where they lie */
  stock: { id: number; num: number }[]
  /** pieces that are listed but reserved for others */
  kept: number
  /** whether the seller still offers it */
  listed: boolean
  deliveryType: number
  transportMode: number
  isRailway: number
  remark: string
}

function goods(
  [breed, material, spec]: [string, string, string],
  warehouse: Yard,
  [curWeight, listPrice]: [number, number],
  stock: number[],
  more: Partial<Goods> = {},
): Goods {
  return {
    id: newId(),
    breed,
    material,
    spec,
    warehouse,
    curWeight,
    listPrice,
    factory: warehouse.owner === works ? '南屏特钢' : '北岭钢铁',
    stock: stock.map(num => ({ id: newId(), num })),
    kept: 0,
    listed: true,
    deliveryType: 0,
    transportMode: 0,
    isRailway: 0,
    remark: '',
    ...more,
  }
}

const DELIVERED = { deliveryType: 1 }

export const allGoods = [
  goods(['螺纹钢', 'HRB400E', 'Φ12×9m'], nanjing, [2.473, 3462], [5, 4, 43]),
  goods(['螺纹钢', 'HRB400E', 'Φ16×9m'], nanjing, [2.558, 3418], [30], DELIVERED),
  goods(['螺纹钢', 'HRB400E', 'Φ20×12m'], banqiao, [2.961, 3405], [12, 8], DELIVERED),
  goods(['螺纹钢', 'HRB500E', 'Φ25×12m'], banqiao, [2.772, 3590], [3, 4], { ...DELIVERED, kept: 10 }),
  goods(['螺纹钢', 'HRB500E', 'Φ32×12m'], tangshan, [2.802, 3610], [16], {
    isRailway: 1,
    transportMode: 2,
    remark: '铁标，附质保书',
  }),
  goods(['螺纹钢', 'HRB400E-X', 'Φ18×9m'], maanshan, [2.52, 3436], [40], { isRailway: 1 }),
  goods(['盘螺', 'HRB400E', 'Φ8'], nanjing, [2.104, 3528], [60, 20]),
  goods(['盘螺', 'HRB400E', 'Φ10'], maanshan, [2.098, 3515], [25], { ...DELIVERED, transportMode: 1 }),
  goods(['高线', 'HPB300', 'Φ6.5'], tangshan, [2.11, 3560], [18]),
  goods(['热轧卷板', 'Q235B', '5.75×1500×C'], maanshan, [21.554, 3310], [4]),
  goods(['热轧卷板', 'Q355B', '11.75×1800×C'], tangshan, [26.32, 3475], [6], DELIVERED),
  goods(['中厚板', 'Q235B', '20×2200×10000'], maanshan, [3.454, 0], [9], { remark: '价格待定' }),
  goods(['中厚板', 'Q355B', '40×2500×12000（正火，探伤，附第三方检验报告）'], banqiao, [9.42, 3985], [7], DELIVERED),
  goods(['H型钢', 'Q355B', '400×200×8×13×12m'], tangshan, [0.785, 3680], [120]),
  goods(['H型钢', 'Q235B', '300×150×6.5×9×12m'], tangshan, [0.44, 3640], [0]),
  goods(['高线', 'HPB300', 'Φ8'], nanjing, [2.102, 3555], [22], { listed: false }),
]

export const piecesOf = ({ stock }: Goods): number => total(stock, 'num')

/** Freight in yuan a ton, by where the goods go. */
const FREIGHT: [city: string, price: number][] = [
  ['南京市', 40],
  ['合肥市', 55],
  ['无锡市', 70],
]

export const freightOf = ({ deliveryType }: Goods, place: string): number =>
  deliveryType === 1 && place ? (FREIGHT.find(([city]) => place.includes(city))?.[1] ?? 90) : 0

/** The price of a ton, with the discount of a price set and the freight to a place. */
export function priceOf(item: Goods, priceSetId: number | string | undefined, place = ''): number {
  const discount = priceSets.find(({ id }) => id === Number(priceSetId))?.discount ?? 0
  return item.listPrice && add(item.listPrice, -discount, freightOf(item, place))
}
