import type { LookupCommands } from '../../src/api/commands/lookups.ts'
import { type Handlers, need } from '../contract.ts'
import { pageOf } from '../world/basics.ts'
import { people } from '../world/people.ts'

export const lookups: Handlers<LookupCommands> = {
  query_car_type: () => ({ 1: '平板车', 2: '高栏车', 3: '厢式车', 4: '自卸车', 5: '半挂车' }),
  company_user_list: (_, { company }) => people
    .filter(person => person.company === company)
    .map(({ userId, userName }) => ({ id: userId, name: userName })),
  user_page(query, { company }) {
    need(query, 'currentPage', 'numPerPage')
    const { name, mobile, currentPage, numPerPage } = query
    const users = people.filter(user => company && user.company === company && user.userName.includes(name) && user.mobile.includes(mobile))
    return pageOf(users.map(user => ({
      id: user.userId, name: user.userName, mobile: user.mobile, roleName: user.role, companyProveTime: user.joinTime,
      isMain: user.registerProveType === 2 ? 0 : 1, userStatus: '启用',
    })), currentPage, numPerPage)
  },
}
