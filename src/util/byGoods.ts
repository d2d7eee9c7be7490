import { byRow } from './changes'

interface Goods {
  breed?: string
  spec?: string
}

/** Lines of goods for comparing: `{ "螺纹钢 Φ12×9m": ["52件 / 128.648吨"] }`. */
export const byGoods = <Line extends Goods>(lines: readonly Line[] | null | undefined, tell: (line: Line) => unknown) =>
  byRow(lines, ({ breed, spec }) => [breed, spec].filter(Boolean).join(' '), tell)
