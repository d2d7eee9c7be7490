/** The names of a region, the province first. */
type Region = readonly (string | null | undefined)[]

/** "安徽" for "安徽省", as people write it before the city. */
const shortName = (name: string): string => name.replace(/(省|市|(壮族|回族|维吾尔)?自治区)$/, '')

/**
 * The details of an address without its region, which people paste along with them: "合肥市瑶海区长江东路20号". Only a whole
 * region is left out, because "合肥市第一中学" is the name of a place.
 */
export function withoutRegion(region: Region, details: string): string {
  const names = region.filter(name => !!name) as string[]
  let rest = details.trim()
  for (const [level, name] of names.entries()) {
    const short = shortName(name)
    if (rest.startsWith(name)) rest = rest.slice(name.length)
    else if (level === names.length - 1) return details
    else if (rest.startsWith(short) && !/^[省市区县]/.test(rest.slice(short.length))) rest = rest.slice(short.length)
    rest = rest.replace(/^[\s,，/-]+/, '')
  }
  return rest
}

/** A whole address. In municipalities such as Shanghai, province and city are the same: they are named once. */
export const fullAddress = (region: Region, details: string): string =>
  [...new Set(region)].join('') + withoutRegion(region, details)
