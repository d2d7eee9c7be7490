import Big from 'big.js'
import { bigDivide, bigMultipy } from '@/util/bigNumberHelpers'
import { isDecimal } from '@/util/pcValidate'
import { toFixed } from '@/util/utils'

/** The count and the weight of a line, and the weight of one piece. What the platform hasn't sent may be any amount. */
export interface Stock {
  num?: number
  weight?: number
  perPiece?: number
}

/** Whether there can be something of it: not if the platform has sent only 0. It may leave out a weight of 0. */
export const canBeSome = ({ num, weight }: Stock): boolean => !!num || !!weight || (num ?? weight) === undefined

/** A weight with the decimals of its field. It is rounded down, or the proposed weight could be more than there is. */
export const weightText = (weight?: number, places = 3): string =>
  weight === undefined ? '' : new Big(weight).toFixed(places, Big.roundDown)

/**
 * The weight of so many pieces. All pieces together have the weight of the line, not that calculated from one piece. A
 * part never weighs more than the whole line. If the weight can't be known, the field keeps its text `stays`.
 */
export function weightOfPieces(
  count: string,
  { num = NaN, weight, perPiece }: Stock,
  { stays, places = 3 }: { stays: string; places?: number },
): string {
  if (!/^\d{1,6}$/.test(count) || num === 0) return stays
  const whole = weightText(weight, places)
  if (Number(count) === num && whole) return whole
  if (Number(count) && !perPiece) return stays
  const counted = toFixed(bigMultipy(count, perPiece), places)
  const isMore = Number(count) > num
  return !isMore && whole && Number(counted) > weight! ? whole : counted
}

/** What so many pieces weigh on average; 0 if it isn't known. */
const averageWeight = (count: string, { num, weight }: Stock): number =>
  num ? bigDivide(bigMultipy(count, weight), num) : 0

/** Scrap comes in truckloads and heaps, and no two weigh the same. */
const LOOSE = ['车', '堆']

/** Pieces weigh up to 5 % more or less than they should. */
const CLOSE = 0.05

/** Whether so many pieces can have this weight. */
export function canWeigh(count: string, weight: string, stock: Stock): boolean {
  const average = averageWeight(count, stock)
  const tolerance = Math.max(average * CLOSE, averageWeight('1', stock) / 2)
  return Math.abs(Number(weight) - average) <= tolerance
}

/**
 * The count for a weight, and never more than there are. It keeps the text `stays` if that can have this weight, or if
 * the count can't be known.
 */
export function piecesOfWeight(weight: string, stock: Stock, stays: string): string {
  const piece = averageWeight('1', stock)
  if (!weight || !isDecimal(weight, 12, 12) || !piece || (Number(stays) && canWeigh(stays, weight, stock))) return stays
  const count = Math.max(Math.round(Number(weight) / piece), Number(weight) ? 1 : 0)
  return String(Math.min(count, stock.num!))
}

/**
 * Keeps the count and the weight of a line together: a typed count brings its weight along, a typed weight its count. A
 * count that was typed itself stays.
 */
export function pairAmounts<
  Line extends Record<Num | Weight, string> & { numUnit?: string; weightUnit?: string },
  Num extends string,
  Weight extends string,
>(stockOf: (line: Line) => Stock, num: Num, weight: Weight, places?: number) {
  const counted = new WeakSet<Line>()
  return {
    count(line: Line): void {
      counted.add(line)
      Object.assign(line, { [weight]: weightOfPieces(line[num], stockOf(line), { stays: line[weight], places }) })
    },
    weigh(line: Line): void {
      if (!counted.has(line)) Object.assign(line, { [num]: piecesOfWeight(line[weight], stockOf(line), line[num]) })
    },
    /** A warning for the question before sending: pieces without their weight could never be fetched. */
    mismatch: (lines: readonly Line[]): string =>
      lines
        .map(line => {
          const average = LOOSE.includes(line.numUnit!) ? 0 : averageWeight(line[num], stockOf(line))
          if (!average || !Number(line[weight]) || canWeigh(line[num], line[weight], stockOf(line))) return ''
          const unit = line.weightUnit || '吨'
          return `${line[num]}${line.numUnit || '件'}约重${toFixed(average, 3)}${unit}，填写的是${line[weight]}${unit}。`
        })
        .join(''),
  }
}
