import type { LookupCommands } from '../../src/api/commands/lookups.ts'
import type { Handlers } from '../contract.ts'
import { people } from '../world/people.ts'

export const lookups: Handlers<LookupCommands> = {
  query_car_type: () => ({ 1: '平板车', 2: '高栏车', 3: '厢式车', 4: '自卸车', 5: '半挂车' }),
  company_user_list: (_, { company }) => people
    .filter(person => person.company === company)
    .map(({ userId, userName }) => ({ id: userId, name: userName })),
}
