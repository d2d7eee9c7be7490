/*
 * Lists shops, keeps the user's own shop and its price tables, and handles following, the requests
 * that follow from it and the deposit. Commands that change a shop's settings or prices work on
 * the shop of the user's company, found through companyOf, and alter the shared shop object in
 * place. Followers are held in a map on the shop, keyed by the holder that holderOf gives for the
 * user. Requests wait in the shared flows list until the judging company decides on them.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { DAY, findById, holds, newId, now, pageOf } from '../world/basics.ts'
import { holderOf } from '../world/custody.ts'
import { filesOf } from '../world/files.ts'
import { companyOf, type Person } from '../world/people.ts'
import {
  askForDeposit,
  askToFollow,
  attentionOf,
  findShop,
  flows,
  judgeRequest,
  type Shop,
  shopInfoOf,
  shops,
} from '../world/shops.ts'

const isCarrier = ({ company }: Shop): boolean => company.roleType === '物流供应商'

const ownShop = (user: Person): Shop => findShop(companyOf(user).shopId)

/**
 * The price commands name a shop in the form, so it has to match the user's own shop before
 * anything is written.
 */
function shopToKeep(user: Person, shopId: number): Shop {
  const shop = ownShop(user)
  if (shop.id !== shopId) throw refuse('只能维护本公司的店铺')
  return shop
}

/** Replaces the rows, but keeps those that the sender has not seen. */
function save<Row extends { id: number }>(
  stored: Row[],
  sent: readonly { id?: number }[],
  deleteIds: number[],
  owned: Partial<Row>,
): Row[] {
  // The order of the spreads matters: the owned values override what the sender put in the row,
  // and the id is settled last. A row without an id is new and gets one.
  const rows = sent.map(row => ({ ...row, ...owned, id: row.id ?? newId() }) as Row)
  // Sent rows come first, then the stored rows that were neither deleted nor sent. With stored ids
  // 1, 2 and 3, sent row 2 plus a new one, and 3 deleted, the result is 2, the new row, then 1.
  return [...rows, ...stored.filter(({ id }) => !deleteIds.includes(id) && !rows.some(row => row.id === id))]
}

export const shopCommands = {
  shop_info_page: query =>
    pageOf(
      shops
        .filter(({ company }) => company.certified && holds(company.name, query.companyName))
        .map(shop => ({
          id: shop.id,
          companyName: shop.company.name,
          roleType: isCarrier(shop) ? 5 : 0,
          attachments: filesOf(shop.attachmentIds),
          coverage: shop.coverage,
          businessScope: shop.businessScope,
          introduction: shop.introduction,
        })),
      query,
    ),
  // A missing id is refused, but an id that matches no shop gives null instead of an error.
  shop_info_detail({ id }, user) {
    if (!id) throw refuse('店铺不存在')
    const shop = shops.find(shop => shop.id === id)
    return shop ? shopInfoOf(shop, user) : null
  },
  shop_info_perfect({ taxConfig, ...settings }, user) {
    need(settings, 'attachmentIds', 'qrAttachmentIds', 'attentionOption')
    // Changes the stored shop itself. The tax settings are split off beforehand because they
    // belong to the company, where they are kept as JSON text.
    const shop = Object.assign(ownShop(user), settings)
    shop.company.taxConfig = JSON.stringify(taxConfig)
  },

  shop_info_my_follow({ type }, user) {
    const holder = holderOf(user)
    // Type 1 selects the carriers and every other type the remaining shops. The follow time is
    // counted in whole days rounded down, so a shop followed one and a half days ago shows 1.
    // Reading the map without a check works because the filter has already required the holder to
    // be in it.
    return shops
      .filter(shop => shop.followers.has(holder) && isCarrier(shop) === (Number(type) === 1))
      .map(shop => ({
        id: shop.id,
        companyName: shop.company.name,
        attachment: filesOf(shop.attachmentIds)[0],
        businessScope: shop.businessScope,
        followTime: Math.floor((now() - shop.followers.get(holder)!) / DAY),
      }))
  },
  shop_info_follow({ id, ...company }, user) {
    need(company, 'flowCompanyId', 'flowCompanyName')
    const shop = findShop(id)
    if (shop.company === user.company) throw refuse('不能关注本公司的店铺')
    if (shop.attentionOption === 2) throw refuse('该店铺不可关注')
    // Repeating the command is no error. Returning here keeps the original follow time and avoids
    // a second request.
    if (attentionOf(shop, user) !== '未关注') return
    // With option 1 the user is not added as a follower here; the wish goes through askToFollow
    // instead.
    if (shop.attentionOption === 1) askToFollow(shop, user)
    else shop.followers.set(holderOf(user), now())
  },
  // Deleting an absent follower does nothing, so the command can be repeated; void drops the
  // boolean that delete returns.
  shop_info_cancel_follow: ({ id }, user) => void findShop(id).followers.delete(holderOf(user)),

  page_shop_flow({ auditStatus, ...query }, user) {
    // A negative status shows all requests to the company. Otherwise only zero against non-zero
    // counts: 0 gives the open requests, while 1 and 2 both give all the decided ones.
    const shown = flows.filter(
      flow => flow.judge === user.company && (auditStatus < 0 || !!flow.auditStatus === !!auditStatus),
    )
    // The judge, the applicant and the approve member serve the sandbox itself and are left out of
    // the records sent.
    return pageOf(
      shown.map(({ judge: _judge, applicant: _applicant, approve: _approve, ...record }) => record),
      query,
    )
  },
  audit_operation({ id, auditStatus, auditType }, user) {
    // The search covers only requests of this type that the user's company has to judge, so the id
    // of any other request is not found.
    const flow = findById(
      flows.filter(flow => flow.judge === user.company && flow.auditType === auditType),
      id,
    )
    // A status other than zero means the request was decided, and judgeRequest must not run for it
    // again.
    if (flow.auditStatus) throw refuse('该申请已处理')
    judgeRequest(flow, auditStatus)
  },

  query_receipt_price: ({ shopId }) => ({ data: findShop(shopId).receiptPrices }),
  receipt_price_submit({ addReceiptPriceReqDTOList: rows, deleteIds, shopId }, user) {
    const shop = shopToKeep(user, shopId)
    for (const row of rows) need(row, 'breed', 'spec', 'deliveryType', 'taxRate', 'buyerMaterialName', 'transportCity')
    // The owned company id overrides whatever the rows carry, so price rows always belong to the
    // shop's own company.
    shop.receiptPrices = save(shop.receiptPrices, rows, deleteIds, { companyId: shop.company.id })
  },
  query_transportation_price: ({ shopId }) => ({ data: findShop(shopId).freightPrices }),
  transportation_price_submit({ addTransportationPriceReqDTOS: rows, deleteIds, shopId }, user) {
    const shop = shopToKeep(user, shopId)
    for (const row of rows) need(row, 'startAddress', 'endAddress', 'carType', 'price')
    shop.freightPrices = save(shop.freightPrices, rows, deleteIds, {})
  },

  unfreeze_shop_faith_account_apply(_, user) {
    const shop = ownShop(user)
    if (shopInfoOf(shop, user).isUnFreeDepose) throw refuse('诚信金解冻申请已提交')
    askForDeposit(shop, user)
  },
} satisfies Handlers<Commands>
