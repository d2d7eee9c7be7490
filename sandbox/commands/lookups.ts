/*
 * Answers the lookup queries behind dropdowns and search fields from data held in the world
 * modules. Each handler takes the query and the signed-in person and returns plain rows; nothing
 * here changes state. Two of the queries come in two shapes, told apart by which key is present,
 * and that key decides whether the search covers all companies or people or something narrower.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { Handlers } from '../contract.ts'
import { pageOf } from '../world/basics.ts'
import { companyRecordOf } from '../world/certifications.ts'
import { companies, type Company } from '../world/companies.ts'
import { catalogue } from '../world/goods.ts'
import { scrapBreeds } from '../world/listings.ts'
import { roleNumberOf } from '../world/partners.ts'
import { findPerson, people, staffOf } from '../world/people.ts'

export const lookups = {
  query_breed_list: () => [...catalogue.map(({ breed }) => breed), ...scrapBreeds],
  query_car_type: () => ({ 1: '平板车', 2: '高栏车', 3: '厢式车', 4: '自卸车', 5: '半挂车' }),
  company_user_list: (_, { company }) =>
    staffOf(company).map(({ userId, userName }) => ({ id: userId, name: userName })),
  // The query holds one roleType or a list of them, and both become a list here. A list that
  // contains 5 makes the name check exact for the whole query, whatever other roles it asks for.
  // Otherwise an empty nameExact matches every name.
  company_list_dropdown({ nameExact, ...query }) {
    const roles = 'roleType' in query ? [query.roleType] : query.roleTypeList
    // Logistics providers are only found by their full name.
    const isNamed = ({ name }: Company) => (roles.includes(5) ? name === nameExact : name.includes(nameExact))
    const found = companies.filter(
      company => company.certified && roles.includes(roleNumberOf(company)) && isNamed(company),
    )
    return found.map(company => {
      // The first staff member serves as the contact. Without staff the operator fields are
      // undefined, but the company is still listed.
      const [contact] = staffOf(company)
      return {
        companyId: company.id,
        companyName: company.name,
        address: company.address,
        businessScope: companyRecordOf(company)?.businessScope,
        operator: contact?.userName,
        operatorId: contact?.userId,
        operatorMobile: contact?.mobile,
      }
    })
  },
  company_list(query) {
    if ('roleTypeList' in query) {
      return companies
        .filter(company => query.roleTypeList.includes(roleNumberOf(company)))
        .map(({ id, name }) => ({ companyId: id, companyName: name }))
    }
    // The empty object lets the destructuring succeed when nobody has this mobile number. The
    // company is then undefined and the next line returns an empty list.
    const { company, userId, userName, mobile } = findPerson(query.mobile) ?? {}
    if (!company?.certified || company.taxRate !== query.taxRate) return []
    const { id, name, address, socialCreditCode } = company
    return [
      {
        companyId: id,
        companyName: name,
        address,
        socialCreditCode,
        roleType: roleNumberOf(company),
        userId,
        userName,
        mobile,
      },
    ]
  },
  user_page(query, { company }) {
    // With companyName the search covers all people, by exact company name and an optional exact
    // mobile number. Without it, only the user's own staff are searched by substring, so empty
    // strings match everyone.
    const found =
      'companyName' in query
        ? people.filter(
            person => person.company?.name === query.companyName && (!query.mobile || person.mobile === query.mobile),
          )
        : staffOf(company).filter(
            ({ userName, mobile }) => userName.includes(query.name) && mobile.includes(query.mobile),
          )
    return pageOf(
      found.map(({ userId, userName, mobile, role, joinTime, registerProveType }) => ({
        id: userId,
        name: userName,
        mobile,
        roleName: role,
        companyProveTime: joinTime,
        isMain: registerProveType === 2 ? 0 : 1,
        userStatus: '启用',
      })),
      query,
    )
  },
} satisfies Handlers<Commands>
