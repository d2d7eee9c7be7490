import { shallowRef } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { tradeApi } from '@/api/tradeApi'
import type { Option } from '@/config/option'

/** The users of the company, to filter records by who made them. Empty while they load, and if that fails. */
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
