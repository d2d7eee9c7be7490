import { auctioneer, buyer, carrier, type Company, company, seller, works } from './companies.ts'
import { foundry, isOpen, listings, mill } from './listings.ts'
import { sendMessage } from './messages.ts'
import type { Order } from './orders.ts'
import { findPerson, type Person, staffOf } from './people.ts'

/** What the shop search finds. A shop belongs to its company. */
const shop = ({ shopId, name }: Company, about: { roleType?: number; coverage?: string; businessScope?: string; introduction?: string }) =>
  ({ id: shopId, companyName: name, ...about })

export const shops = [
  shop(seller, { coverage: '河北、天津、江苏', businessScope: '螺纹钢、盘螺、H型钢', introduction: '北岭钢厂一级代理，唐山、南京两地现货，当日可提。' }),
  shop(works, { coverage: '华东', businessScope: '中厚板、热轧卷板' }),
  shop(mill, { businessScope: '废钢' }),
  shop(foundry, { coverage: '河北' }),
  shop(buyer, { coverage: '江苏', businessScope: '钢结构', introduction: '承接厂房和桥梁钢结构。' }),
  shop(auctioneer, {}),
  shop(carrier, { roleType: 5, coverage: '长江沿线', introduction: '整车、拼车，回单两日到。' }),
]

/** How far a natural person is with the agreement that each company needs before it buys from him: see `ReverseInvoice`. */
const agreements = new Map([[mill, 0], [foundry, 1]])

export const agreementWith = (buyerId: number) => {
  const [partner, signStatus] = [...agreements].find(([{ id }]) => id === buyerId) ?? []
  return partner
    ? { signStatus: signStatus!, buzId: partner.shopId, buzNo: `XY${partner.id}` }
    : { signStatus: 2, msg: '本人同意由买家会员就本次供货反向开具发票，并代为办理相关税费。\n本人保证所供货物来源合法，所填信息真实。' }
}

/** A natural person trades under his own name. */
export const traderOf = (user: Person): Company => user.company ??= company(user.userName, '个人', user.cardNumber, '')

/** Nobody logs in for some companies: they agree by themselves. */
export function confirmUnlessAwaited(order: Order, judge: Company): void {
  if (staffOf(judge).length) return
  setTimeout(() => { if (order.orderStatus === 2) order.orderStatus = 3 }, 3000).unref()
}

// The only way to an order at once.
const offer = listings.find(listing => !listing.type && isOpen(listing))!
sendMessage(findPerson('13800000002')!, {
  msgType: '资源推荐', simpleContent: `${offer.owner.name}上架了${offer.terms.breed}${offer.terms.spec}，可立即购买。`,
  appJumpUrl: `/pages/market/ImmediateOrder?id=${offer.id}`, closed: () => isOpen(offer) ? undefined : '该资源已下架',
})
