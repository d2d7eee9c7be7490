import type { FilterField } from '@/components/filterFields'
import { getSourceList } from '@/config/hostConfig'
import { orderSide } from '@/config/orderTables'

/** The filter of the seller's lists of bills and shipments. Days are texts. */
export const newShipFilter = () => ({
  deliveryNo: '',
  orderCode: '',
  from: '',
  to: '',
  orderSellerCompanyName: '',
  orderBuyerCompanyName: '',
  orderTypeList: [] as number[],
})

type Filter = ReturnType<typeof newShipFilter>

/** The field for the other side's name. */
export const companyField = (side: number | ''): FilterField<Filter> =>
  side === orderSide.seller
    ? { kind: 'text', key: 'orderBuyerCompanyName', label: '买家名称' }
    : { kind: 'text', key: 'orderSellerCompanyName', label: '卖家名称' }

export const sourceField: FilterField<Filter> = {
  kind: 'tags',
  many: true,
  key: 'orderTypeList',
  label: '单据来源',
  options: getSourceList(),
}
