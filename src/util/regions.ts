/** A province, city or county. Counties have nothing below them. */
export interface Region {
  value: string
  label: string
  children?: Region[]
}

type Text = string | number | null | undefined
type Found = [province: string | null, city: string | null, county: string | null]

let regions: Region[] | undefined

/** All provinces with their cities and counties. The list is big, so it is loaded only when it is needed. */
export async function loadRegions(): Promise<Region[]> {
  if (!regions) {
    const { useCascaderAreaData } = await import('@vant/area-data')
    regions = useCascaderAreaData().map(toRegion)
  }
  return regions
}

function toRegion({
  text,
  value,
  children,
}: {
  text: string
  value: string
  children?: Parameters<typeof toRegion>[0][]
}): Region {
  return { value, label: text, children: children?.map(toRegion) }
}

/** The regions with these codes or names, each inside the one before it, up to the first that isn't there. */
export function regionPath(regions: Region[], texts: readonly Text[], by: 'value' | 'label'): Region[] {
  const [text, ...rest] = texts
  const found = regions.find(region => region[by] === String(text))
  return found ? [found, ...regionPath(found.children ?? [], rest, by)] : []
}

async function translate(texts: readonly Text[], from: 'value' | 'label', to: 'value' | 'label'): Promise<Found> {
  const [province, city, county] = regionPath(await loadRegions(), texts, from)
  return [province?.[to] ?? null, city?.[to] ?? null, county?.[to] ?? null]
}

/** The names for the codes of a province, its city and its county; null from the first unknown one on. */
export const addressCodeToText = (codes: readonly Text[]): Promise<Found> => translate(codes, 'value', 'label')

/** The codes for the names of a province, its city and its county; null from the first unknown one on. */
export const addressTextToCode = (names: readonly Text[]): Promise<Found> => translate(names, 'label', 'value')

/**
 * The names of the region with which an address begins; empty if it isn't complete. People leave out the province or, for
 * a county that everybody knows, the city. A name that several cities have doesn't tell which is meant.
 */
export async function regionOfAddress(address: string): Promise<string[]> {
  const without = (name: string, text: string) => (text.startsWith(name) ? text.slice(name.length) : text)
  const found: string[][] = []
  for (const province of await loadRegions()) {
    const inProvince = without(province.label, address)
    for (const city of province.children ?? []) {
      const inCity = without(city.label, inProvince)
      const county = inCity !== address && city.children?.find(({ label }) => inCity.startsWith(label))
      if (county) found.push([province.label, city.label, county.label])
    }
  }
  return found.length === 1 ? found[0] : []
}
