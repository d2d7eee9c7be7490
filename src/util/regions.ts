/** A province, city or county. Counties have nothing below them. */
export interface Region {
  value: string
  label: string
  children?: Region[]
}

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
