import { shallowRef } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { tradeApi } from '@/api/tradeApi'
import type { Option } from '@/config/option'

/**
 * Who works for the user's company, to filter records by who made them. Until it is known, and where it can't be, there
 * is nobody.
 */
export function useCompanyUsers() {
  const users = shallowRef<Option[]>([])
  quietly(tradeApi)
    .company_user_list({})
    .then(({ data }) => {
      users.value = (data ?? []).filter(({ name }) => name).map(({ id, name }) => ({ label: name, value: id }))
    })
    .catch(ignoreRefusal)
  return users
}
