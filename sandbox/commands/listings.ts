/*
 * Manages a company's own listings: searching, adding, changing, publishing, withdrawing and
 * deleting them. Commands that take ids go through `chosen`, which searches only the user's own
 * listings. Publishing returns the deposit that is due together with the resource codes it covers.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { findById, holds, isWithin, pageOf, total } from '../world/basics.ts'
import {
  addListing,
  changeListing,
  isExpired,
  type Listing,
  listingRecordOf,
  listings,
  publish,
} from '../world/listings.ts'
import { companyOf, type Person } from '../world/people.ts'

const ownOf = (user: Person): Listing[] => listings.filter(({ owner }) => owner === user.company)
/**
 * Ids are looked up among the company's own listings, so an id of another company is treated like
 * a deleted one.
 */
const chosen = (user: Person, ids: number[]): Listing[] => ids.map(id => findById(ownOf(user), id, '该资源已被删除'))

const due = (of: Listing[]) => ({
  amt: total(of, 'deposit'),
  resourceCodeList: of.map(({ resourceCode }) => resourceCode),
})

export const ownListings = {
  resource_list({ type = 0, status, disabled, resourceCode, breed, spec, startTime, endTime, ...query }, user) {
    // `disabled` 1 shows expired listings, published or not, and ignores `status`. Otherwise only
    // unexpired ones appear: published for status 1, unpublished for any other value.
    const rows = ownOf(user).filter(
      listing =>
        listing.type === type &&
        (disabled === 1 ? isExpired(listing) : !isExpired(listing) && listing.published === (status === 1)) &&
        holds(listing.resourceCode, resourceCode) &&
        holds(listing.terms.breed, breed) &&
        holds(listing.terms.spec, spec) &&
        isWithin(Date.parse(`${listing.startTime} 00:00:00`), startTime, endTime),
    )
    return { data: pageOf(rows.map(listingRecordOf), query).list }
  },

  resource_save(form, user) {
    need(form, 'startTime', 'endTime', 'item')
    const owner = companyOf(user)
    return form.item.map(item => {
      need(item, 'breed', 'spec', 'weight', 'price', 'attachments')
      return addListing(owner, form, item).resourceCode
    })
  },

  resource_update(form, user) {
    // An update concerns a single listing, taken from the first item of the form.
    const [listing] = chosen(user, [form.item[0].id!])
    if (isExpired(listing)) throw refuse('该资源已失效，请重新发布')
    changeListing(listing, form)
    return listing.resourceCode
  },

  resource_up(ids, user) {
    // All ids are looked up before the first listing is published.
    const wanted = chosen(user, ids)
    wanted.forEach(publish)
    return due(wanted)
  },

  resource_down: (ids, user) =>
    chosen(user, ids).forEach(listing => {
      listing.published = false
    }),

  resource_delete(ids, user) {
    for (const listing of chosen(user, ids)) listings.splice(listings.indexOf(listing), 1)
  },

  // Codes that don't belong to the company are left out and add nothing to the amount.
  get_resource_faith_amount: ({ resourceCodeList }, user) =>
    due(ownOf(user).filter(({ resourceCode }) => resourceCodeList.includes(resourceCode))),
} satisfies Handlers<Commands>
