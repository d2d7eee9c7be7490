import type { ShopProfile } from '@/api/records/shops'
import { type Fact, fact, wide } from '@/components/records'

/** Facts about a shop, for its owner and for others. */
export const profileFacts = ({
  introduction,
  mainBusiness,
  coverage,
  businessScope,
  contacts,
  phone,
}: ShopProfile): Fact[] => [
  wide('店铺简介：', introduction),
  wide('主营业务：', mainBusiness),
  wide('主营地区：', coverage),
  wide('主营品种：', businessScope),
  fact('联系人：', contacts),
  fact('联系电话：', phone),
]
