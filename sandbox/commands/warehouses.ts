/*
 * Keeps the warehouse addresses of the user's company in a shared list. Searching, updating and
 * deleting start from the company's own warehouses, so others are out of reach. A warehouse with
 * openWrzs set can be neither renamed nor deleted.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { findById, holds, newId, now, pageOf, removeById } from '../world/basics.ts'
import { companyOf, type Person } from '../world/people.ts'
import { type Warehouse, warehouses, warehousesOf } from '../world/warehouses.ts'

const ownOf = ({ company }: Person): Warehouse[] => warehousesOf(company?.id)

export const warehouseCommands = {
  page_warehouse_address(query, user) {
    // The region parts are joined into one prefix, so empty city and area widen the search to the
    // whole province.
    const wanted = ownOf(user).filter(
      ({ name, location }) => holds(name, query.name) && location.startsWith(query.province + query.city + query.area),
    )
    return pageOf(
      wanted.map(({ owner: _owner, ...record }) => record),
      query,
    )
  },

  save_warehouse_address(form, user) {
    need(form, 'name', 'province', 'city', 'area', 'location', 'address')
    // The fixed fields follow the spread so that the form cannot set them; unshift puts the newest
    // address first.
    warehouses.unshift({
      ...form,
      id: newId(),
      openWrzs: 0,
      createTime: now(),
      updateName: user.userName,
      owner: companyOf(user),
    })
  },

  update_warehouse_address(form, user) {
    need(form, 'name', 'province', 'city', 'area', 'location', 'address')
    const warehouse = findById(ownOf(user), form.id)
    if (warehouse.openWrzs && form.name !== warehouse.name) throw refuse('仓库已对接无人值守系统，不支持修改名称')
    // Only these fields are copied, which leaves id, owner and openWrzs untouched.
    const { name, province, city, area, location, address } = form
    Object.assign(warehouse, { name, province, city, area, location, address, updateName: user.userName })
  },

  deleteWarehouseAddress({ ids }, user) {
    // All ids are looked up and checked before the first removal, so a refusal leaves the list as
    // it was.
    const chosen = ids.split(',').map(id => findById(ownOf(user), id))
    if (chosen.some(({ openWrzs }) => openWrzs)) throw refuse('仓库已对接无人值守系统，不支持删除')
    for (const { id } of chosen) removeById(warehouses, id)
  },
} satisfies Handlers<Commands>
