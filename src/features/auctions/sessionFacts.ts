import type { AuctionDish, SessionDish, SessionMember, SessionSignUp } from '@/api/records/auction'
import { type Fact, fact, money, wide } from '@/components/records'
import { options } from '@/config/option'
import { getLabelName, showAmount, showWeight } from '@/util/utils'
import { DELIVERY_TYPE_OPTIONS, priceTypeText } from './sellerAuctionTables'

/** Facts about lots and companies, for the cards of a session. */

/** How a lot is priced, and how it is delivered. */
export const priceTypeFact = ({ dishType }: Pick<AuctionDish, 'dishType'>): Fact =>
  fact('报盘方式：', priceTypeText(dishType))
/** The unit of a lot's prices. */
export const lotPriceUnit = ({ dishType, weightUnit }: Pick<AuctionDish, 'dishType' | 'weightUnit'>): string =>
  dishType === 1 || !weightUnit ? '元' : `元/${weightUnit}`
export const deliveryFact = ({ deliveryType }: AuctionDish): Fact =>
  fact('提货方式：', getLabelName(deliveryType === 1 ? 1 : 0, DELIVERY_TYPE_OPTIONS))

/** Facts about a lot. Those of a sold lot differ on purpose. */
export const goodsOf = (lot: SessionDish, isWon = false): Fact[] => [
  fact('品名：', lot.breed),
  fact('品种大类：', lot.grandBreed),
  fact('规格：', lot.spec),
  fact('开票税率：', lot.taxRate, '%'),
  fact(isWon ? '料场名称：' : '卖家料场：', lot.sellerMaterialName),
  fact('发货地：', lot.deliveryCity),
  fact('重量：', lot.weight ? showWeight(lot.weight) : undefined, lot.weightUnit),
  priceTypeFact(lot),
  deliveryFact(lot),
  ...(isWon ? [] : [fact('交货期限：', lot.deliveryDeadlineNote)]),
  money('评估价(元)：', isWon || lot.estimatePrice ? showAmount(lot.estimatePrice) : undefined),
]

export const pricesOf = (lot: SessionDish): Fact[] => [
  money('起拍价(元)：', showAmount(lot.startPrice)),
  money('加价幅度(元)：', showAmount(lot.priceRange)),
  wide('备注：', lot.remark),
]

/** Without the name, which is the heading. */
export const companyFacts = ({ address, userName, userPhone, businessScope }: SessionMember): Fact[] => [
  wide('公司地址：', address),
  fact('联系人：', userName),
  fact('联系方式：', userPhone),
  wide('经营范围：', businessScope),
]

const signUpStatuses = options(['待审核', 1], ['已通过', 2], ['已驳回', 3])
const depositStates = options(['未缴纳', 0], ['已缴纳', 1], ['已退回', 2])

export const signUpStatusText = ({ status }: SessionSignUp): string => getLabelName(status, signUpStatuses)

export const depositFacts = ({ deposit, hasDeposit }: SessionSignUp): Fact[] => [
  money('保证金(元)：', showAmount(deposit)),
  fact('保证金状态：', deposit ? getLabelName(hasDeposit, depositStates) : undefined),
]
