import type { LookupCommands } from '../../src/api/commands/lookups.ts'
import type { Handlers } from '../contract.ts'
import { pageOf } from '../world/basics.ts'
import { catalogue } from '../world/goods.ts'
import { scrapBreeds } from '../world/listings.ts'
import { people, staffOf } from '../world/people.ts'

export const lookups: Handlers<LookupCommands> = {
  query_breed_list: () => [...catalogue.map(({ breed }) => breed), ...scrapBreeds],
  query_car_type: () => ({ 1: '平板车', 2: '高栏车', 3: '厢式车', 4: '自卸车', 5: '半挂车' }),
  company_user_list: (_, { company }) => staffOf(company).map(({ userId, userName }) => ({ id: userId, name: userName })),
  user_page(query, { company }) {
    const found = 'companyName' in query
      ? people.filter(person => person.company?.name === query.companyName && person.mobile === query.mobile)
      : staffOf(company).filter(({ userName, mobile }) => userName.includes(query.name) && mobile.includes(query.mobile))
    return pageOf(found.map(({ userId, userName, mobile, role, joinTime, registerProveType }) => ({
      id: userId, name: userName, mobile, roleName: role, companyProveTime: joinTime, isMain: registerProveType === 2 ? 0 : 1, userStatus: '启用',
    })), query)
  },
}
