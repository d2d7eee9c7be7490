/*
 * Lists, adds and deletes links between two companies, seen from the calling user's side. A link
 * has a taxpayer and a trader, and the tax rate of the user's company decides which of them is the
 * user's own. The page filters on the other side, and a new link fills that side from the form.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { findById, holds, newId, pageOf, removeById } from '../world/basics.ts'
import { type Partnership, partnershipRecordOf, partnerships } from '../world/partners.ts'
import { companyOf, people, type Person } from '../world/people.ts'

/** The sides of the links that the user sees: a general taxpayer sees suppliers, all others see customers. */
const sidesFor = ({ company }: Person) =>
  company?.taxRate === 13 ? (['taxpayer', 'trader'] as const) : (['trader', 'taxpayer'] as const)

/**
 * Companies are compared by object identity, so a copy of a company with the same id would not
 * match.
 */
function ownOf(user: Person): Partnership[] {
  const [own] = sidesFor(user)
  return partnerships.filter(partnership => partnership[own].company === user.company)
}

export const partners = {
  page_simple_proxy_user(query, user) {
    const [, other] = sidesFor(user)
    const wanted = ownOf(user).filter(
      ({ [other]: { company, contact, phone } }) =>
        holds(company.name, query.companyName) && holds(contact, query.userName) && holds(phone, query.mobile),
    )
    return pageOf(wanted.map(partnershipRecordOf), query)
  },

  add_simple_proxy_user(form, user) {
    need(form, 'companyId', 'companyName', 'socialCreditCode', 'address', 'userId', 'userName', 'mobile')
    const [own, other] = sidesFor(user)
    // User id and company id must both fit the same person, so a contact cannot be paired with
    // another company.
    const contact = people.find(({ userId, company }) => userId === form.userId && company?.id === form.companyId)
    const company = found(contact?.company, '联系人不存在')
    // Only a link with status 0 counts as a duplicate.
    if (ownOf(user).some(({ [other]: side, status }) => side.company === company && !status))
      throw refuse('该公司已添加，请勿重复操作')
    // Computed keys lose their literal names in the type, hence the cast.
    const sides = {
      [own]: { company: companyOf(user), contact: user.userName, phone: user.mobile },
      [other]: { company, contact: form.userName, phone: form.mobile },
    } as Pick<Partnership, 'taxpayer' | 'trader'>
    // New links go to the front of the list.
    partnerships.unshift({ id: newId(), status: 0, ...sides })
  },

  delete_simple_proxy_user: ({ idList }, user) => removeById(partnerships, findById(ownOf(user), idList).id),
} satisfies Handlers<Commands>
