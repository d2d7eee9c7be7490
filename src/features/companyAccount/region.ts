/** The names of a region as its field has them, the province first. */
export type RegionNames = readonly (string | null | undefined)[]

/** Without any name it is empty, as a field that asks to be filled. */
export const regionOf = (...names: RegionNames): RegionNames => names.some(Boolean) ? names : []
