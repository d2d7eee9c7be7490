interface Goods {
  breed?: string
  spec?: string
}

const nameOf = ({ breed, spec }: Goods): string => [breed, spec].filter(Boolean).join(' ')

/**
 * A text for each kind of goods, made from all of its lines: `{ "螺纹钢 Φ12×9m": "52件 / 128.648吨" }`. So `useReading`
 * can say which goods have changed, and how.
 */
export const byGoods = <Line extends Goods>(
  lines: readonly Line[] | null | undefined,
  tell: (same: Line[]) => string,
): Record<string, string> =>
  Object.fromEntries(
    (lines ?? []).map(line => [nameOf(line), tell(lines!.filter(other => nameOf(other) === nameOf(line)))]),
  )
