import { quietly } from '@/api/commandModule'
import { queryPriceSetList } from '@/api/optionLoaders'
import { templateApi } from '@/api/templateApi'
import type { Check } from '@/composables/useForm'
import type { useOptions } from '@/composables/useOptions'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import type { Option } from '@/config/option'
import { currentUser } from '@/store/session'
import { getLabelName } from '@/util/utils'

/** Option lists for orders: the price sets and templates of the user's company. */

const companyId = (): number | string => currentUser().customerId ?? ''

export const loadPriceSets = (): Promise<Option[]> => queryPriceSetList({ companyId: companyId(), priceMode: 1 })

/** If there is no list nobody could choose a price set, and the platform decides. */
export const priceSetCheck = (list: ReturnType<typeof useOptions<number>>): Check<{ priceSetId: number | '' }> => [
  'priceSetId',
  '请选择价格套',
  ({ priceSetId }) => (list.loading || !!list.options.length) && !getLabelName(priceSetId, list.options),
]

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
