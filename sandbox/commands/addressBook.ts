/*
 * Answers the commands for a company's addresses and contacts. Each handler takes the user's book
 * from addressBookOf() or the find functions and changes its lists in place, so the next page
 * query shows the change.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { addressBookOf, findAddresses, findContacts } from '../world/addresses.ts'
import { findById, newId, now, pageOf, removeById } from '../world/basics.ts'

export const addressBook = {
  page_company_address(query, user) {
    need(query, 'defaultAddressList')
    const { addressLike, defaultAddressList: wanted } = query
    // An empty list of wanted values means no filter; [1] leaves only rows marked as default.
    return pageOf(
      findAddresses(user, addressLike).filter(row => !wanted.length || wanted.includes(Number(row.defaultAddress))),
      query,
    )
  },
  save_company_address(address, user) {
    need(address, 'province', 'city', 'address', 'simpleAddress', 'defaultAddress')
    // New entries go to the front, so the latest comes first.
    addressBookOf(user).addresses.unshift({ id: newId(), ...address })
  },
  set_default_company_address({ id }, user) {
    const { addresses } = addressBookOf(user)
    const chosen = findById(addresses, id)
    // Every row is written, not just the chosen one, so the former default loses its mark in the
    // same pass.
    for (const address of addresses) address.defaultAddress = address === chosen ? 1 : 0
  },
  delete_company_address: ({ id }, user) => removeById(addressBookOf(user).addresses, id),

  page_company_contact: (query, user) => pageOf(findContacts(user, query.name || query.mobile), query),
  save_company_contact({ name, mobile }, user) {
    mustBeComplete(name, mobile)
    addressBookOf(user).contacts.unshift({ id: newId(), name, mobile, createTime: now(), creator: user.userName })
    return new Reply(null, { mess: '新增成功' })
  },
  update_company_contact({ id, name, mobile }, user) {
    // Checked before the record is touched, so a refused change leaves it as it was.
    mustBeComplete(name, mobile)
    Object.assign(findById(addressBookOf(user).contacts, id), { name, mobile })
    return new Reply(null, { mess: '修改成功' })
  },
  delete_company_contact: ({ id }, user) => removeById(addressBookOf(user).contacts, id),
} satisfies Handlers<Commands>

/** Checks the fields, which the app doesn't do. */
function mustBeComplete(name: string, mobile: string): void {
  // If both are missing, the message is about the name.
  if (!name || !mobile) throw refuse(name ? '手机号不能为空' : '姓名不能为空')
}
