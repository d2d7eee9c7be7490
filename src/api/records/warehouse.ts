/** A warehouse or stock yard of a company. */
export interface Warehouse {
  id: number
  name: string
  /** the names of its region */
  province: string
  city: string
  /** the county */
  area: string
  /** the three names run together */
  location: string
  /** what follows the region */
  address: string
  /** 1: linked to the unattended system, by which it is known under its name */
  openWrzs?: number
  /** epoch ms */
  createTime?: number
  /** the name of the user who last changed it */
  updateName?: string
}
