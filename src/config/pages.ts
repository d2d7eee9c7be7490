/** How a page's window looks. Titles can change while a page runs (`usePage().title`). */
export interface PageOptions {
  title?: string
  /** false: the page draws its own header, if it has one */
  titleBar?: false
  /** On the right of the title bar: 'filter' and 'add' are shown as icons, all others as text. A page can hide some. */
  buttons?: readonly string[]
  /** a back press here leaves the app */
  isQuit?: true
  isTabBar?: true
}

/**
 * All pages, with who uses them and what for. The file of a page is `src/<route>.vue`. Trap: never rename a route, even
 * if its folder names the wrong side. Messages of the platform open pages by their routes.
 */
export const pages = {
  // Everybody, before and beside the login
  'pages/Login/index': { titleBar: false, isQuit: true }, // password
  'pages/Login/VfLogin': { titleBar: false }, // code by SMS
  'pages/Register/index': { title: '', buttons: ['登录'] },
  'pages/Login/ForgetPwd': { title: '' },
  'pages/Login/PayLoad': { title: '提示' }, // the platform stops the user, and says why
  'pages/Login/Agreement': { title: '协议内容' },
  'pages/Login/privacyInfo': { title: '隐私政策' },
  'pages/Login/aboutUs': { title: '关于我们' },
  'pages/Login/contactUs': { title: '联系我们' },
  'pages/Webview/index': { title: '' }, // pages from outside

  // Everybody: home, messages, the own account
  'pages/Home/index': { titleBar: false, isQuit: true, isTabBar: true }, // prices, news, ways into the app
  'pages/Home/My': { titleBar: false, isQuit: true, isTabBar: true }, // the menus for this kind of user
  'pages/Home/MsgList': { title: '我的消息' }, // to-do messages
  'pages/Home/NewsList': { title: '资讯中心' },
  'pages/Home/NewsDetail': { title: '资讯详情' },
  'pages/Home/noAuth': { title: '无权限访问' },
  'pages/Home/Setting': { title: '设置' },
  'pages/Home/UpdatePwd': { title: '' },
  'pages/Home/UpdatePhone': { title: '' },
  'pages/Login/unsubscribe': { title: '注销账户' },
  'pages/Login/Vphoneunsubscribe': { title: '手机号验证' }, // closes the account with a code of the bank

  // Certification of a person or a company
  'pages/Home/PersonAuth': { title: '个人认证' }, // the person; with `ifOpen` also the account at the bank
  'pages/Home/PersonAuthChange': { title: '账户变更' }, // the person's account
  'pages/Home/BusinessAuth': { title: '企业认证' }, // the company, first or changed
  'pages/Home/BusinessAuthDetail': { title: '企业认证详情' },
  'pages/Home/BusinessInfo': { title: '企业信息' }, // shows the company, and ends its membership
  'pages/Home/BusinessAuthSet': { title: '账户开通' }, // opens or changes the company's account at the bank
  'pages/Home/BusinessAuthChange': { title: '账户变更' }, // the same, from a message
  'pages/Home/openBusinessAccount': { title: '' }, // confirms that by a code
  'pages/Home/AuthList': { title: '认证审核查询' }, // the results of applications
  'pages/Home/applyCompanyErp': { title: '' },
  'pages/Home/openBaiWang': { title: '选择开票功能' }, // electronic invoices

  // A company's own people, addresses and things
  'pages/employeeManage/employeeList': { title: '用户信息', buttons: ['filter', 'add'] }, // for its manager
  'pages/accountManage/index': { title: '账户信息' }, // the company's money at the platform
  'pages/addressManage/addressList': { title: '收货地管理', buttons: ['新增地址', 'filter'] }, // buyers; also to choose one
  'pages/addressManage/addAddress': { title: '新增地址', buttons: ['切换省市区', '切换地图'] },
  'pages/contactsManage/contactsList': { title: '联系人管理', buttons: ['添加联系人'] }, // buyers; also to choose one
  'pages/storeManage/index': { title: '我的仓库', buttons: ['filter'] }, // yards and warehouses
  'pages/storeManage/add': { title: '新增仓库' },
  'pages/carManage/index': { title: '我的车辆', buttons: ['filter'] }, // vehicles of shippers and logistics providers
  'pages/carManage/add': { title: '新增车辆' },
  'pages/carManage/myDriver': { title: '我的司机', buttons: ['filter'] },
  'pages/carManage/addDriver': { title: '新增司机' },
  'pages/mySimpleLevy/index': { title: '我的客户', buttons: ['add', 'filter'] }, // companies on the simple levy, and their buyers
  'pages/mySimpleLevy/add': { title: '新增客户' },

  // Contracts and seals, all sides
  'pages/contractManage/index': { title: '协议签署' }, // reads a contract before it is signed
  'pages/contractManage/sign': { title: '发起电子签章' }, // starts the signature
  'pages/Home/electronicSeal/index': { title: '我的电子签章', buttons: ['filter'] },
  'pages/Home/electronicSeal/personAuth': { title: '个人实名认证' },
  'pages/Home/electronicSeal/companyAuth': { title: '企业实名认证' },
  'pages/Home/electronicSeal/sealDelay': { title: '电子签章延期' }, // delays, withdraws, reminds

  // Account at the bank and payments, all sides
  'pages/sellerCenter/shopManage/accountInfo': { title: '账户信息' },
  'pages/sellerCenter/shopManage/accountDetail': { title: '账户详情' },
  'pages/sellerCenter/shopManage/accountList': { title: '交易明细', buttons: ['filter'] },
  'pages/sellerCenter/shopManage/bindBankNo': { title: '绑定银行卡' },
  'pages/sellerCenter/shopManage/withdraw': { title: '账户提现' },
  'pages/sellerCenter/shopManage/performancePayment': { title: '履约金缴纳' }, // the bond for an order, a supply, a quote or a waybill
  'pages/sellerCenter/shopManage/goodsCreditpayment': { title: '商品诚信金缴纳' }, // the deposit for a listing or a demand
  'pages/sellerCenter/shopManage/shopCreditpayment': { title: '店铺诚信金缴纳' }, // the deposit of a shop
  'pages/sellerCenter/shopManage/balancePayment': { title: '尾款缴纳' }, // buyer: freezes the rest of the price
  'pages/sellerCenter/shopManage/balancePay': { title: '尾款支付' }, // buyer, shipper: pays the rest or a fee
  'pages/sellerCenter/shopManage/paymentConfirm': { title: '支付确认' }, // buyer, shipper: releases frozen money
  'pages/sellerCenter/shopManage/orderRefund': { title: '订单退款' }, // both sides enter a refund made outside the platform
  'pages/market/OrderPayment': { title: '买家付款' }, // both sides enter a payment made outside the platform

  // Buying from the mall, and orders without a listing
  'pages/Shop/index': { titleBar: false, isQuit: true, isTabBar: true }, // the mall
  'pages/Shop/shopList': { titleBar: false }, // shops of buyers, sellers and logistics providers
  'pages/market/Cart': { title: '购物车(0)', buttons: ['批量删除'] },
  'pages/market/ConfirmOrder': { title: '确认订单' },
  'pages/market/ImmediateOrder': { title: '立即购买' }, // buyer: one resource, from a message
  'pages/market/CreateContract': { title: '自建订单' }, // buyer: an order without a listing
  'pages/market/addResource': { title: '新增明细', buttons: ['确定'] }, // a line of it

  // Orders, both sides: `orderUserType` says which
  'pages/sellerCenter/orderManage/index': { title: '我的订单', buttons: ['add', 'filter'] },
  'pages/sellerCenter/orderManage/detail': { title: '订单详情' },
  'pages/sellerCenter/orderManage/orderConfirm': { title: '订单确认' }, // the side that did not make the order
  'pages/sellerCenter/orderManage/contractUpload': { title: '上传合同' },
  'pages/sellerCenter/orderManage/uploadCheck': { title: '质检上传' }, // quality papers
  'pages/sellerCenter/orderManage/components/complain': { title: '投诉' },
  'pages/sellerCenter/breach': { title: '发起违约' }, // of an order or a waybill

  // Purchase demands and resources
  'pages/buyerCenter/publishPurchase/index': { title: '我的求购', buttons: ['filter'] }, // buyer: the own demands
  'pages/buyerCenter/publishPurchase/add': { title: '新增求购' },
  'pages/ShopCenter/index': { titleBar: false }, // seller: what buyers want
  'pages/ShopCenter/resourceDetail': { title: '求购详情', buttons: ['进入店铺'] },
  'pages/ShopCenter/resourceSubmit': { title: '确认供货' }, // seller: supplies it
  'pages/sellerCenter/publishResource/index': { title: '我的资源', buttons: ['filter'] }, // seller: the own resources
  'pages/sellerCenter/publishResource/add': { title: '新增资源' },

  // Shops and their prices
  'pages/sellerCenter/shopManage/index': { title: '店铺管理' }, // one's own shop
  'pages/sellerCenter/shopManage/info': { title: '完善店铺信息' },
  'pages/sellerCenter/shopManage/star': { title: '关注的店铺' }, // shops that the user follows
  'pages/Home/auditStarShop': { title: '审核列表' }, // companies that want to follow the own shop
  'pages/sellerCenter/shopManage/detail': { title: '店铺详情', buttons: ['关注店铺', '取消关注'] }, // somebody else's shop
  'pages/sellerCenter/shopManage/logisticsDetail': { title: '店铺详情', buttons: ['关注店铺', '取消关注'] }, // a logistics provider's
  'pages/sellerCenter/shopManage/maintainPrice': { title: '维护收货价格', buttons: ['批量删除'] }, // buyer: prices for scrap
  'pages/sellerCenter/shopManage/transPrice': { title: '维护运输价格', buttons: ['批量删除'] }, // logistics provider
  'pages/sellerCenter/shopManage/bookSupply': { title: '预约供货' }, // seller: supplies at a buyer's price

  // From pick-up to sign-off
  'pages/market/DeliveryRequest': { title: '申请提货' }, // buyer: applies
  'pages/buyerCenter/pickUpManage/index': { title: '我的提货申请', buttons: ['filter'] }, // buyer: the own applications
  'pages/buyerCenter/pickUpManage/detail': { title: '提货详情' },
  'pages/buyerCenter/transferGoodsManage/index': { title: '转货权管理', buttons: ['filter'] }, // buyer: transfers of goods rights
  'pages/buyerCenter/transferGoodsManage/detail': { title: '转货权详情' },
  'pages/buyerCenter/dispatchManage/index': { title: '派车管理', buttons: ['filter'] }, // buyer: sends own vehicles
  'pages/buyerCenter/dispatchManage/add': { title: '派车计划' },
  'pages/buyerCenter/dispatchManage/detail': { title: '派车详情' },
  'pages/buyerCenter/capacityManage/index': { title: '运力管理', buttons: ['filter', 'add'] }, // buyer: those vehicles
  'pages/market/BookDelivery': { title: '预约送货' }, // seller: brings the goods
  'pages/market/indexSelectBill': { title: '运单车辆', buttons: ['filter'] }, // vehicles of waybills, to choose from
  'pages/sellerCenter/pickUpManage/index': { title: '我的提货', buttons: ['filter'] }, // seller: bills to ship
  'pages/sellerCenter/pickUpManage/detail': { title: '提货详情' },
  'pages/sellerCenter/deliverManage/deiveryGoods': { title: '提单发货' }, // seller: ships one
  'pages/sellerCenter/deliverManage/index': { title: '我的发货', buttons: ['filter'] }, // seller: shipped goods
  'pages/sellerCenter/deliverManage/detail': { title: '发货详情' },
  'pages/buyerCenter/signManage/index': { title: '我的签收', buttons: ['filter'] }, // buyer: what has come
  'pages/buyerCenter/signManage/detail': { title: '签收详情' },
  'pages/market/SignForOrder': { title: '签收' },
  'pages/market/UpdateSignForOrder': { title: '签收修改' },

  // Settling and invoicing an order
  'pages/market/OrderSettlement': { title: '订单结算' }, // seller
  'pages/market/UpdateOrderSettlement': { title: '修改结算' }, // seller
  'pages/sellerCenter/settlementMange/index': { title: '我的结算', buttons: ['filter'] }, // seller
  'pages/sellerCenter/settlementMange/detail': { title: '结算详情' }, // seller
  'pages/sellerCenter/settlementMange/settleConfirm': { title: '结算确认' }, // buyer: confirms it
  'pages/buyerCenter/settlementMange/index': { title: '我的结算', buttons: ['filter'] }, // buyer
  'pages/buyerCenter/settlementMange/detail': { title: '结算详情' }, // buyer
  'pages/market/OrderInvoice': { title: '订单开票' }, // seller, or the buyer for the seller
  'pages/market/OrderInvoiceModify': { title: '修改发票' }, // the same
  'pages/market/OrderInvoiceCheck': { title: '订单验票' }, // buyer: checks them
  'pages/sellerCenter/invoiceManage/index': { title: '我的发票', buttons: ['filter'] }, // seller
  'pages/buyerCenter/invoiceManage/index': { title: '我的发票', buttons: ['filter'] }, // buyer

  // Auctions
  'pages/AuctionCenter/index': { titleBar: false }, // bidder: the hall
  'pages/AuctionCenter/auctionNotice': { title: '竞卖公告' }, // bidder: signs up
  'pages/AuctionCenter/auctionDetail': { titleBar: false }, // bidder: a session
  'pages/AuctionCenter/dishDetail': { title: '标的详情' }, // bidder: a lot, with the field to bid
  'pages/AuctionCenter/auctionRecord': { title: '出价记录' },
  'pages/buyerCenter/auctionManage/index': { title: '我的竞价', buttons: ['filter'] }, // bidder: the status of all bids
  'pages/sellerCenter/auctionManage/index': { title: '我的竞卖', buttons: ['add', 'filter'] }, // seller and auction company: their sessions
  'pages/sellerCenter/auctionManage/addNewAuction': { title: '新增场次' }, // seller
  'pages/sellerCenter/auctionManage/restartAuction': { title: '重新发起场次' }, // seller
  'pages/sellerCenter/auctionManage/auctionDetail': { title: '场次详情' }, // seller
  'pages/sellerCenter/auctionManage/aucntionAuditPage': { title: '场次提交审核' }, // auction company: accepts a session
  'pages/sellerCenter/auctionManage/signUpAucntionAuditPage': { title: '报名审核' }, // seller: lets bidders in
  'pages/sellerCenter/auctionManage/securityDepositpayment': { title: '竞拍保证金缴纳' }, // bidder and seller

  // Freight, the shipper's side
  'pages/myLogistics/index': { title: '我的物流需求', buttons: ['add', 'filter'] }, // the demands
  'pages/myLogistics/add': { title: '新增物流需求' },
  'pages/myLogistics/detail': { title: '物流需求详情' },
  'pages/myLogistics/confirm': { title: '报价确认' }, // chooses among quotes
  'pages/waybill/index': { title: '我的运单', buttons: ['add', 'filter'] }, // the waybills
  'pages/waybill/addWaybill': { title: '新增运单' },
  'pages/myLogistics/carConfirm': { title: '派车确认' }, // accepts the vehicles
  'pages/waybill/quoteChangeConfirm': { title: '派车变更确认' }, // accepts others
  'pages/myLogistics/receiptConfirm': { title: '回单确认' }, // accepts the receipts
  'pages/waybill/settleConfirm': { title: '运单结算确认' }, // accepts the settlement
  'pages/waybill/settleUpdateConfirm': { title: '运单结算变更确认' }, // accepts its change

  // Freight, the logistics provider's side
  'pages/managementLogistics/index': { title: '物流需求', buttons: ['filter'] }, // what shippers ask for
  'pages/managementLogistics/detail': { title: '物流需求详情' },
  'pages/managementLogistics/quote': { title: '需求单报价' }, // quotes, or exchanges vehicles
  'pages/myLogistics/quotationIndex': { title: '我的报价', buttons: ['filter'] }, // the quotes, which become waybills
  'pages/waybill/confirm': { title: '运单确认' }, // accepts a waybill that a shipper made out
  'pages/managementLogistics/contractUpload': { title: '上传合同' },
  'pages/managementLogistics/logisticsInfoSubmit': { title: '运单派车' }, // sends the vehicles
  'pages/managementLogistics/receiptUpload': { title: '回单上传' },
  'pages/waybill/settle': { title: '运单结算' },
  'pages/myLogistics/quotationTicket': { title: '运单开票' }, // invoices
  'pages/myLogistics/quotationTicketModify': { title: '修改发票' },

  // Freight, both sides
  'pages/waybill/detail': { title: '运单详情' },
  'pages/waybill/complain': { title: '投诉' },
  'pages/myLogistics/logisticsInvoiceIndex': { title: '物流发票列表', buttons: ['filter'] },
  'pages/logisticsCenter/index': { title: '物流跟踪', buttons: ['filter'] }, // where vehicles are

  // Vehicles watched on their way, both sides
  'pages/onLineMonitor/index': { title: '在途监控服务介绍与开通' },
  'pages/onLineMonitor/mySubscriptions': { title: '我的订阅', buttons: ['add'] }, // vehicles watched for whole years
  'pages/onLineMonitor/selectCar': { title: '选择车辆' },
  'pages/onLineMonitor/hasSelectCar': { title: '已选车辆' },
  'pages/onLineMonitor/selectMonitorCar': { title: '选择监控车辆' }, // the vehicles of one waybill
  'pages/onLineMonitor/hasSelectMonitorCar': { title: '已选监控车辆' },
  'pages/onLineMonitor/subscriptionsPayment': { title: '付款' },
  'pages/onLineMonitor/myOrder': { title: '我的订单', buttons: ['filter'] },
} as const satisfies Record<`pages/${string}`, PageOptions>

export type PageRoute = keyof typeof pages

/** A page with its query as one text, as one page names it to another. */
export type PageAddress = `/${PageRoute}` | `/${PageRoute}?${string}`

export const ENTRY_PAGE: PageRoute = 'pages/Login/index'

export const tabBar = [
  { route: 'pages/Home/index', text: '首页', icon: 'wap-home-o' },
  { route: 'pages/Shop/index', text: '资源商城', icon: 'shop-o' },
  { route: 'pages/Home/My', text: '我的', icon: 'user-o' },
] as const satisfies { route: PageRoute; text: string; icon: string }[]

export type TabRoute = (typeof tabBar)[number]['route']
