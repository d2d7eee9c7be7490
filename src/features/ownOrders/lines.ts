import dayjs from 'dayjs'
import type { OwnOrderLine, ParsedGoods } from '@/api/commands/ownOrders'
import { ignoreRefusal } from '@/api/httpRequest'
import { orderFlowApi } from '@/api/orderFlowApi'
import type { OrderItem } from '@/api/records/order'
import { bigMultipy } from '@/util/bigNumberHelpers'
import { isEmpty } from '@/util/isEmpty'
import { toFixed, today } from '@/util/utils'

/** The lines of goods in an order without a listing, and their weights. */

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

/** Removes the price that a line was copied with. It is only valid for the same goods, as many of them, and price set. */
export const UNPRICED = { price: undefined, amount: undefined }

/** Makes lines of the goods that were read from a text. Goods that were there before keep their other fields. */
export const recognisedLines = (goods: readonly ParsedGoods[], lines: readonly OwnOrderLine[]): OwnOrderLine[] =>
  goods.map(({ breed = '', material = '', spec = '', num = '' }, index) => ({
    ...newLine(),
    ...lines.find(line => line.breed === breed && line.material === material && line.spec === spec),
    keyId: String(Date.now() + 1000 * index),
    breed,
    material,
    spec,
    num: String(num),
    weight: '',
    curWeight: '',
    ...UNPRICED,
  }))

/** A delivery date in the past becomes today. */
const fromToday = (date?: number | string) => (!date || dayjs(date).isBefore(today()) ? today() : date)

/** Copies the lines of another order, with their weights. */
export const linesAgain = (items: readonly OrderItem[]): OwnOrderLine[] =>
  items.map(item => ({
    ...item,
    numUnit: item.numUnit || '件',
    weightUnit: item.weightUnit || '吨',
    warehouseIdName: item.warehouseName ?? item.sellerMaterialName ?? '',
    isRailway: item.isRailway ?? 0,
    isRailwayName: item.isRailway ? '是' : '否',
    itemDeliveryDate: fromToday(item.itemDeliveryDate),
  }))

/** The lines as they are sent. A day is sent as its first moment. */
export const linesToSend = (lines: readonly OwnOrderLine[]): (OwnOrderLine & { itemDeliveryDate: number })[] =>
  lines.map(line => ({ ...line, itemDeliveryDate: dayjs(fromToday(line.itemDeliveryDate)).valueOf() }))

/** The key by which the platform finds the weight of one piece; undefined while a field is missing. */
function goodsOf({ breed, material, spec, isRailway }: OwnOrderLine): string | undefined {
  const goods = [breed, material, spec, isRailway]
  return goods.some(isEmpty) ? undefined : goods.join(',')
}

const weightOf = ({ curWeight, num }: OwnOrderLine): string => toFixed(bigMultipy(curWeight, num), 3)

/**
 * Asks the platform what a piece weighs, as long as `curWeight` is "". If the goods have changed before the answer comes,
 * it asks again. Goods that the platform doesn't know get "0.000". If it fails, the line stays as it is.
 */
export async function weigh(line: OwnOrderLine): Promise<void> {
  const goods = goodsOf(line)
  if (line.curWeight !== '' || !goods) return
  const answer = await orderFlowApi.match_goods_list([goods]).catch(ignoreRefusal)
  if (!answer || line.curWeight !== '') return
  if (goods !== goodsOf(line)) return weigh(line)
  line.curWeight = toFixed(answer.data?.[0]?.value, 3)
  if (Number(line.num) || !Number(line.weight)) line.weight = weightOf(line)
}

/** Whether the platform knows what a piece weighs. */
const isKnown = ({ curWeight }: OwnOrderLine): boolean => Number(curWeight) > 0

/** Whether the weight follows from the count. If not, the user types it. */
export const isCalculated = (line: OwnOrderLine): boolean => isKnown(line) && Number(line.num) > 0

/** Takes a typed weight. The platform isn't asked for it any more. Trap: a field also returns what it was given. */
export function typeWeight(line: OwnOrderLine, weight: string): void {
  if (weight.trim() === String(line.weight ?? '')) return
  Object.assign(line, UNPRICED, { weight: weight.trim(), curWeight: line.curWeight || 0 })
}

/**
 * Changes a line. Other goods get another weight from `weigh`. Another count changes the weight, if a piece has one. If
 * neither has changed, the weight stays, because it may come from a scale. Trap: a field returns a number as its text, so
 * compare texts.
 */
export function changeLine(line: OwnOrderLine, change: Partial<OwnOrderLine>): void {
  const [goods, count] = [goodsOf(line), String(line.num)]
  Object.assign(line, change)
  const isOther = goods !== goodsOf(line)
  if (!isOther && count === String(line.num)) return
  Object.assign(line, UNPRICED)
  if (isOther) line.curWeight = ''
  else if (isKnown(line)) line.weight = weightOf(line)
}
