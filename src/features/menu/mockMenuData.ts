/*
 * Builds a complete menu answer from a short table of centres and entries. Each centre becomes a
 * node with its entries as child nodes, and `node` adds the fields that are alike everywhere and
 * then the few that differ. Child nodes repeat the code and name of their centre as parent, and
 * also its `model`. The result is built once, when the module loads, and shared by all who import
 * it, which is why its type is readonly.
 */
import type { Answer } from '@/api/answer'
import type { MenuNode } from '@/api/commands/profile'

/** Centres with their entries, each with code, name and page. */
const tree: [code: string, name: string, model: string, entries: [code: string, name: string, url: string][]][] = [
  [
    '0100',
    '买家中心',
    'buyerCenter_app',
    [
      ['01000001', '我的订单', '/pages/sellerCenter/orderManage/index'],
      ['01000002', '我的购物车', '/pages/market/Cart'],
      ['01000003', '转货权管理', '/pages/buyerCenter/transferGoodsManage/index'],
      ['01000004', '我的提货申请', '/pages/buyerCenter/pickUpManage/index'],
      ['01000005', '我的签收', '/pages/buyerCenter/signManage/index'],
      ['01000006', '我的结算单', '/pages/buyerCenter/settlementMange/index'],
      ['01000010', '我的派车', '/pages/buyerCenter/dispatchManage/index'],
      ['01000011', '我的运力', '/pages/buyerCenter/capacityManage/index'],
    ],
  ],
  [
    '0200',
    '卖家中心',
    'sellerCenter_app',
    [
      ['02000001', '我的订单', '/pages/sellerCenter/orderManage/index'],
      ['02000002', '我的资源', '/pages/sellerCenter/publishResource/index'],
      ['02000003', '我的发货', '/pages/sellerCenter/deliverManage/index'],
      ['02000004', '我的提货', '/pages/sellerCenter/pickUpManage/index'],
      ['02000005', '我的结算', '/pages/sellerCenter/settlementMange/index'],
      ['02000006', '我的发票', '/pages/sellerCenter/invoiceManage/index'],
      ['02000007', '我的竞卖', '/pages/sellerCenter/auctionManage/index'],
      ['02000008', '我的竞价', ''],
    ],
  ],
  [
    '0300',
    '物流中心',
    'logisticsCenter_app',
    [
      ['03000005', '我的报价单', '/pages/myLogistics/quotationIndex'],
      ['03000001', '我的物流需求', '/pages/myLogistics/index'],
      ['03000002', '我的运单', '/pages/waybill/index'],
      ['03000003', '运单发票', '/pages/myLogistics/logisticsInvoiceIndex'],
      ['03000004', '在途监控', '/pages/onLineMonitor/index'],
    ],
  ],
  ['0400', '店铺管理', 'shopCenter_app', [['04000001', '店铺管理-交易商', '/pages/sellerCenter/shopManage/index']]],
  [
    '0500',
    '基础管理',
    'baseManageCenter_app',
    [
      ['05000001', '我的仓库', '/pages/storeManage/index'],
      ['05000002', '我的车辆', '/pages/carManage/index'],
      ['05000003', '我的司机', '/pages/carManage/myDriver'],
      ['05000004', '我的客户', '/pages/mySimpleLevy/index'],
      ['05000005', '我的消息', '/pages/Home/MsgList'],
      ['05000006', '个人认证', '/pages/Home/PersonAuth'],
      ['05000007', '企业认证', '/pages/Home/BusinessInfo'],
      ['05000008', '认证审核查询', '/pages/Home/AuthList'],
      ['05000009', '审核列表', '/pages/Home/auditStarShop'],
      ['05000010', '账户信息', '/pages/sellerCenter/shopManage/accountInfo'],
      ['05000011', '我的电子签章', '/pages/Home/electronicSeal/index'],
    ],
  ],
]

/**
 * The type of `node` leaves out every key listed here. A field added here therefore no longer has
 * to be given for each node, and one removed has to be given in both calls.
 */
const SAME_ON_ALL = {
  type: 1,
  number: 500,
  sign: '',
  mainId: -4,
  disabled: 0,
  isCustomize: 0,
  isDownload: 0,
  reportType: 0,
  brief: '',
  desc: '',
  keyWord: '',
  level: '',
  pic: '',
  relationMember: '',
  relationMemberId: '',
  reportName: '',
  userCrowd: '',
}

/**
 * Keyed by code, and applied after the common values so that these win: the node 03000005 has the
 * number 100 and not 500. A code that is not listed gives undefined, and spreading that adds
 * nothing.
 */
const EXCEPTIONS: Record<string, Partial<MenuNode>> = {
  '0500': { sign: 'parent' },
  '03000005': { number: 100 },
  '05000005': { sign: 'default' },
  '05000006': { sign: 'default' },
}

/**
 * The id is the code as a number, without the leading zeros: '0100' becomes 100 and '01000001'
 * becomes 1000001. Exceptions are therefore looked up by `code`, which keeps its zeros. The order
 * of the spreads matters, since later ones overwrite earlier ones, and `EXCEPTIONS` has to stay
 * last.
 */
const node = (place: Omit<MenuNode, keyof typeof SAME_ON_ALL | 'id'>): MenuNode => ({
  id: Number(place.code),
  ...place,
  ...SAME_ON_ALL,
  ...EXCEPTIONS[place.code],
})

/** The built-in menu. The my tab uses it in place of the platform's answer. */
export const mockMenuData: Readonly<Answer<readonly MenuNode[]>> = {
  code: 200,
  mess: '查询成功',
  result: 'success',
  timeStamp: 1733815131119,
  data: tree.map(([code, name, model, entries]) =>
    node({
      code,
      parentCode: '0000',
      parentName: '',
      name,
      model,
      url: '',
      childrenList: entries.map(([own, title, url]) =>
        node({ code: own, parentCode: code, parentName: name, name: title, model, url, childrenList: [] }),
      ),
    }),
  ),
}
