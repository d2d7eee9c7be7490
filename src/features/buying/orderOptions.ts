import { quietly } from '@/api/commandModule'
import { MissingRight } from '@/api/httpRequest'
import { queryPriceSetList } from '@/api/optionLoaders'
import { templateApi } from '@/api/templateApi'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import type { Option } from '@/config/option'
import { currentUser } from '@/store/session'

/** What an order is made under: lists to choose from, as the user's company has them. */

const companyId = (): number | string => currentUser().customerId ?? ''

/** Who has no right to the price sets still sees what there is to buy. */
export async function loadPriceSets(): Promise<Option[]> {
  try {
    return (await queryPriceSetList({ companyId: companyId(), priceMode: 1 })) ?? []
  } catch (reason) {
    if (reason instanceof MissingRight) return []
    throw reason
  }
}

/** The templates of the outbound note. An order can do without one. */
export async function loadTemplates(): Promise<Option[]> {
  const { data } = await quietly(templateApi).queryMemberModelList({
    templeteType: CONTRACT_TEMPLATE_TYPE_ENUM.outStockTemplate,
    pageSize: 500,
    pageNum: 1,
    excludeSys: false,
    forSelect: true,
    companyId: companyId(),
  })
  return (data?.data ?? []).map(({ id, templeteName }) => ({ label: templeteName, value: id }))
}
