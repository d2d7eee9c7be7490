import { type Region, regionPath } from '@/util/regions'

/** A chosen region. It may have only a name. */
export interface RegionEntry {
  areaCode?: string | null
  areaName?: string | null
}

/** The result of the region picker. Given back to the picker, it opens it at that region. */
export interface RegionSelection {
  /** the names joined by ","; empty when nothing is chosen */
  fullAreaTextInitial: string
  /** the names without a comma */
  fullAreaText: string
  provinceCode: string
  cityCode: string
  areaCode: string
  streetCode: string
  provinceObj: RegionEntry
  cityObj: RegionEntry
  areaObj: RegionEntry
  streetObj: RegionEntry
  province?: string
  city?: string
  area?: string
}

/** A region by its names alone, the province first. */
export type RegionNames = readonly (string | null | undefined)[]

/** Down to which level the user must choose: province, city, county, street. */
export type RegionLevels = 1 | 2 | 3 | 4

/** The regions chosen so far, from the province down, and the level whose list is shown, counted from 0. */
export interface RegionChoice {
  chosen: RegionEntry[]
  level: number
}

const TOO_SHORT: Record<RegionLevels, string> = {
  1: '地址需精确到省',
  2: '地址需精确到市',
  3: '地址需精确到地区',
  4: '地址需精确到街道',
}

const toEntry = (region: Region): RegionEntry => ({ areaCode: region.value, areaName: region.label })

function below(regions: Region[], chosen: RegionEntry[]): Region[] {
  return chosen.reduce(
    (list, { areaCode }) => list.find(region => region.value === String(areaCode))?.children ?? [],
    regions,
  )
}

export const shownRegions = (regions: Region[], { chosen, level }: RegionChoice): Region[] =>
  below(regions, chosen.slice(0, level))

/** Restores an earlier selection. Regions without a code are found by their names, as far as the list has them. */
export function restoreChoice(regions: Region[], selection: Partial<RegionSelection>): RegionChoice {
  const names = (selection.fullAreaTextInitial ?? '').split(',').filter(Boolean)
  const entries = [selection.provinceObj, selection.cityObj, selection.areaObj, selection.streetObj]
  const named = regionPath(regions, names, 'label').map(toEntry)
  const chosen: RegionEntry[] = []
  for (const level of names.keys()) {
    const entry = entries[level]?.areaCode ? entries[level] : named[level]
    if (!entry) break
    chosen.push(entry)
  }
  return { chosen, level: Math.max(0, Math.min(chosen.length, names.length - 1)) }
}

/** Chooses a region of the shown list, and goes on to the next level if there is one. */
export function chooseRegion({ chosen, level }: RegionChoice, region: Region, levels: RegionLevels): RegionChoice {
  return { chosen: [...chosen.slice(0, level), toEntry(region)], level: Math.min(level + 1, levels - 1) }
}

/** Goes back to a level, and drops the choices below it. */
export const returnToLevel = ({ chosen }: RegionChoice, level: number): RegionChoice => ({
  chosen: chosen.slice(0, level + 1),
  level,
})

/** The message if a choice doesn't go down to the required level. */
export function missingLevel({ chosen }: RegionChoice, levels: RegionLevels): string | undefined {
  return chosen.length === levels ? undefined : TOO_SHORT[levels]
}

export function selectionOf({ chosen }: RegionChoice): RegionSelection {
  const names = chosen.map(entry => entry.areaName ?? '')
  const [provinceObj = {}, cityObj = {}, areaObj = {}, streetObj = {}] = chosen
  return {
    fullAreaTextInitial: names.join(','),
    fullAreaText: names.join(''),
    provinceCode: provinceObj.areaCode ?? '',
    cityCode: cityObj.areaCode ?? '',
    areaCode: areaObj.areaCode ?? '',
    streetCode: streetObj.areaCode ?? '',
    provinceObj,
    cityObj,
    areaObj,
    streetObj,
    province: names[0],
    city: names[1],
    area: names[2],
  }
}
