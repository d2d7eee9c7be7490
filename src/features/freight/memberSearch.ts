import { quietly } from '@/api/commandModule'
import type { CompanyFound } from '@/api/commands/lookups'
import { tradeApi } from '@/api/tradeApi'
import { ROLE_TYPE_LABEL_MAP } from '@/config/appConfig'

/** Logistics providers, found by their full name. */
export const searchProviders = async (nameExact: string): Promise<CompanyFound[]> =>
  nameExact
    ? ((
        await quietly(tradeApi).company_list_dropdown({ nameExact, roleType: ROLE_TYPE_LABEL_MAP.物流供应商, exact: 1 })
      ).data ?? [])
    : []
