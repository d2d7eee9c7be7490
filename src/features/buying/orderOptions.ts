import { quietly } from '@/api/commandModule'
import { MissingRight } from '@/api/httpRequest'
import { queryPriceSetList } from '@/api/optionLoaders'
import { templateApi } from '@/api/templateApi'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import type { Option } from '@/config/option'
import { currentUser } from '@/store/session'

/** Option lists for orders: the price sets and templates of the user's company. */

const companyId = (): number | string => currentUser().customerId ?? ''

/** Empty if the user has no right to the price sets: the goods are still shown. */
export async function loadPriceSets(): Promise<Option[]> {
  try {
    return await queryPriceSetList({ companyId: companyId(), priceMode: 1 })
  } catch (reason) {
    if (reason instanceof MissingRight) return []
    throw reason
  }
}

/** The templates of the outbound note. An order needs none. */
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
