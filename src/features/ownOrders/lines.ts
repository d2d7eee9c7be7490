import dayjs from 'dayjs'
import type { OwnOrderLine, ParsedGoods } from '@/api/commands/ownOrders'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { OrderItem } from '@/api/records/order'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { toFixed, today } from '@/util/utils'

/** The lines of goods in an order of the user's own making, and what they weigh. */

export const newLine = (): OwnOrderLine => ({
  breed: '螺纹钢',
  material: 'HRB400E-X',
  spec: '',
  num: '',
  numUnit: '件',
  weight: '',
  weightUnit: '吨',
  isRailway: 0,
  isRailwayName: '否',
  warehouseId: '',
  warehouseIdName: '',
  itemDeliveryDate: today(),
  remark: '',
  curWeight: '',
})

/** Nobody knows yet what this line weighs: `weigh` asks. */
const UNKNOWN = { curWeight: '', weight: '' }

/** Lines of an earlier order bring what they cost there. That holds for those goods, that count and its price set. */
export const UNPRICED = { price: undefined, amount: undefined }

/** Goods that were recognised in a text, in the place of those that stood there. What else is known of a line stays. */
export const recognisedLines = (goods: readonly ParsedGoods[], lines: readonly OwnOrderLine[]): OwnOrderLine[] =>
  goods.map(({ breed, material, spec, num }, index) => ({
    ...(lines[index] ?? { ...newLine(), keyId: String(Date.now() + 1000 * index) }),
    breed: breed ?? '',
    material: material ?? '',
    spec: spec ?? '',
    num: String(num ?? ''),
    ...UNKNOWN,
    ...UNPRICED,
  }))

/** The goods of an earlier order, with the weights that they had there. No delivery date lies in the past. */
export const linesAgain = (items: readonly OrderItem[]): OwnOrderLine[] =>
  items.map(item => ({
    ...item,
    numUnit: item.numUnit || '件',
    weightUnit: item.weightUnit || '吨',
    warehouseIdName: item.warehouseName ?? item.sellerMaterialName ?? '',
    isRailway: item.isRailway ?? 0,
    isRailwayName: item.isRailway ? '是' : '否',
    itemDeliveryDate:
      !item.itemDeliveryDate || dayjs(item.itemDeliveryDate).isBefore(today()) ? today() : item.itemDeliveryDate,
  }))

/** As the platform wants them: a day is its midnight. */
export const linesToSend = (lines: readonly OwnOrderLine[]): (OwnOrderLine & { itemDeliveryDate: number })[] =>
  lines.map(line => ({ ...line, itemDeliveryDate: dayjs(line.itemDeliveryDate).valueOf() }))

/** How the platform finds the weight of one piece; nothing while something is missing. */
function goodsOf({ breed, material, spec, isRailway }: OwnOrderLine): string | undefined {
  const goods = [breed, material, spec, isRailway]
  return goods.some(isEmpty) ? undefined : goods.join(',')
}

const weightOf = ({ curWeight, num }: OwnOrderLine): string => toFixed(bigMultipy(curWeight, num), 3)

/**
 * Finds out what a line weighs, unless that is known. What has changed by the time of the answer, the count or the
 * goods, counts. Without a weight the platform knows no such goods, and the line passes with "0.000".
 */
export async function weigh(line: OwnOrderLine): Promise<void> {
  const goods = goodsOf(line)
  if (!isEmpty(line.weight) || !goods) return
  const { data } = await orderFlowApi.match_goods_list([goods])
  if (goods !== goodsOf(line)) return weigh(line)
  line.curWeight = toFixed(data?.[0]?.value, 3)
  line.weight = weightOf(line)
}

/**
 * Changes a line: other goods have another weight, which `weigh` asks for, another count weighs as many pieces. Trap: a
 * field that shows a number hands it back as text, and goods that were weighed on a scale keep what that said.
 */
export function changeLine(line: OwnOrderLine, change: Partial<OwnOrderLine>): void {
  const [goods, count] = [goodsOf(line), String(line.num)]
  Object.assign(line, change)
  const isOther = goods !== goodsOf(line)
  if (!isOther && count === String(line.num)) return
  Object.assign(line, UNPRICED)
  if (isOther) Object.assign(line, UNKNOWN)
  else line.weight = isEmpty(line.curWeight) ? '' : weightOf(line)
}
