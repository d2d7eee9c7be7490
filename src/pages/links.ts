import type { Answer } from '@/api/answer'
import type { OwnOrderLine } from '@/api/commands/ownOrders'
import type { CompanyAddress, CompanyContact } from '@/api/records/addressBook'
import type { AuctionBid, AuctionDeposit } from '@/api/records/auction'
import type { CartGroup } from '@/api/records/cart'
import type { WaybillVehicle } from '@/api/records/dispatch'
import type { DlvyVehicle } from '@/api/records/fleet'
import type { Listing } from '@/api/records/listing'
import type { WatchedVehicle } from '@/api/records/monitoring'
import type { PaymentOrder } from '@/api/records/payment'
import type { ContractToSign, SigningTask } from '@/api/records/signing'
import type { Warehouse } from '@/api/records/warehouse'
import type { PageAddress } from '@/config/pages'

/** `orderSide`: whether the user is buyer or seller. In an address it is a text. */
interface Side {
  orderUserType?: number
}

/** 'select': the user chooses a row for the page below. */
interface Choosing {
  pageType?: 'list' | 'select'
}

/** The page also opens or changes the account at the custody bank. */
interface OpeningAccount {
  ifOpen?: true
}

/** The company to certify for the ERP, and who applies for it. Set by a message. */
interface ErpApplicant {
  id?: number | string
  name?: string
  toBeCompanyName?: string
  toBeApplyUser?: string
  toBeMobile?: string
  toBecode?: string
  toBeAuthCode?: string
}

/** A price of a buyer's shop, to book a supply. */
export interface SupplyTerms {
  /** the shop and its price, to load the price again */
  shopId?: number
  priceId?: number
  /** the buyer */
  id?: number
  price: number
  companyName: string
  /** the shop's phone number */
  phone?: string
  breed: string
  spec: string
  deliveryType: number
  deliveryTypeName: string
  /** in per cent: the rate of the shop's company, and that of the price */
  taxRate?: number
  rate: number
  buyerMaterialName: string
  transportCity: string
}

/** Trap: without `type` the id is that of a demand; with it, that of a quote whose vehicles are to be changed. */
interface QuoteToWrite {
  id: number
  type?: number
}

/**
 * Trap: for the shipper (`type` 1) the id is that of the waybill, for the provider (2) that of the quote. `current` is
 * the tab to open.
 */
interface WaybillOfSide {
  id: number
  type: number
  quoteCode?: string
  current?: number
}

/** The waybill whose vehicles are to be monitored, and the list to return to. */
interface WatchedWaybill {
  id: number
  backUrl: PageAddress | ''
}

/** A listing to change (1: only its price), or expired ones to publish again. Without them it is a new listing. */
interface ListingsToEdit {
  id?: number
  onlyPrice?: number
  rowList?: Listing[]
}

declare module '@/shell/pageLinks' {
  /**
   * The query of each page. Pages that are not listed have none. Whole records can be passed. In an address everything
   * is a text, which `usePage` converts back.
   */
  interface PageQueries {
    'pages/Login/Agreement': { id: number; fromUs?: boolean }
    'pages/Login/ForgetPwd': { mobile?: string }
    'pages/Login/PayLoad': { params: Answer }
    'pages/Register/index': { phone?: string; isRule?: boolean }
    'pages/Home/PersonAuth': OpeningAccount
    'pages/Home/PersonAuthChange': OpeningAccount
    'pages/Home/BusinessAuthSet': OpeningAccount & { type?: 'update' }
    'pages/Home/openBusinessAccount': {
      bankOpenStatus?: number
      type?: number
      bankUserId?: string
      reserveMobile?: string
    }
    'pages/Home/BusinessAuth': { id?: number | string }
    'pages/Home/BusinessInfo': { id?: number | string }
    'pages/Home/applyCompanyErp': { ruleForm?: ErpApplicant }
    'pages/Home/NewsDetail': { id: number }
    'pages/Webview/index': { params: { url?: string; name?: string } }
    'pages/addressManage/addressList': Choosing
    'pages/contactsManage/contactsList': Choosing
    'pages/Shop/shopList': { queryValue?: string; backUrl?: 'shop' | 'shopCenter' }
    'pages/ShopCenter/resourceDetail': { id: number; type?: 1 | 2 }
    'pages/ShopCenter/resourceSubmit': { id: number; type?: 'list' | 'detail' | 'shop' }
    'pages/contractManage/index': {
      templeteType: number
      buzId?: number | string
      contractType: number | string
      companyName?: string
      buzNo?: string
      customType?: string
    }
    'pages/contractManage/sign': { params: ContractToSign }
    /** `records`: opens with the contracts */
    'pages/Home/electronicSeal/index': { records?: true }
    'pages/Home/electronicSeal/personAuth': { personReAuth: boolean }
    'pages/Home/electronicSeal/companyAuth': { companyReAuth: boolean }
    'pages/Home/electronicSeal/sealDelay': { params: SigningTask }
    'pages/market/ImmediateOrder': { id: number; type?: string }
    'pages/sellerCenter/shopManage/detail': { id?: number; companyName: string }
    'pages/sellerCenter/shopManage/logisticsDetail': { id: number; companyName: string }
    'pages/sellerCenter/shopManage/bookSupply': SupplyTerms
    'pages/sellerCenter/shopManage/star': { type?: 1 | 2 }
    'pages/sellerCenter/shopManage/maintainPrice': { shopId: number }
    'pages/sellerCenter/shopManage/transPrice': { shopId: number }
    'pages/market/ConfirmOrder': { data: CartGroup[] }
    'pages/market/CreateContract': Side & { orderId?: number; orderCode?: string }
    'pages/market/addResource': { row?: OwnOrderLine; index?: number }
    'pages/market/DeliveryRequest': Side & { id: number; isTransport?: 'true'; orderCode?: string }
    'pages/market/SignForOrder': Side & { id: number; tabType?: number }
    'pages/market/UpdateSignForOrder': Side & { id: number; tabType?: number }
    'pages/market/BookDelivery': Side & { id: number }
    'pages/sellerCenter/orderManage/index': Side & { tabIndex?: number; orderCode?: string }
    'pages/sellerCenter/orderManage/detail': Side & { id: number; orderCode?: string; tabIndex?: number }
    'pages/sellerCenter/orderManage/orderConfirm': Side & { id: number }
    'pages/sellerCenter/orderManage/contractUpload': Side & { id: number }
    'pages/sellerCenter/orderManage/uploadCheck': Side & { id: number }
    'pages/sellerCenter/orderManage/components/complain': Side & {
      id: number
      companyName?: string
      orderCode?: string
    }
    'pages/sellerCenter/breach': { id: number | string; type?: 'order' | 'quote' }
    'pages/sellerCenter/shopManage/paymentConfirm': { info: { orderId: number }; from?: 'waybill'; type?: number }
    'pages/buyerCenter/publishPurchase/index': { activeTab?: number }
    'pages/buyerCenter/publishPurchase/add': ListingsToEdit
    'pages/sellerCenter/publishResource/index': { activeTab?: number }
    'pages/sellerCenter/publishResource/add': ListingsToEdit
    'pages/sellerCenter/shopManage/goodsCreditpayment': { info: PaymentOrder; from?: string; type?: string }
    'pages/sellerCenter/shopManage/performancePayment': {
      info: PaymentOrder
      from?: string
      type?: string
      backUrl?: PageAddress | ''
    }
    'pages/sellerCenter/shopManage/balancePayment': { info: PaymentOrder }
    'pages/sellerCenter/shopManage/balancePay': { info: PaymentOrder; from?: 'waybill'; type?: number }
    'pages/sellerCenter/shopManage/bindBankNo': { reserveMobile?: string }
    'pages/AuctionCenter/auctionDetail': { id: number }
    'pages/AuctionCenter/dishDetail': { id: number; dishId: number }
    'pages/AuctionCenter/auctionRecord': { list: AuctionBid[] }
    'pages/AuctionCenter/auctionNotice': { id: number; status: number }
    'pages/sellerCenter/auctionManage/securityDepositpayment': { info: AuctionDeposit; type: 'signUp' | 'publish' }
    'pages/carManage/add': { params?: DlvyVehicle }
    'pages/carManage/addDriver': { id?: number }
    /** `receipts` 'all' also shows entries that have their receipt */
    'pages/buyerCenter/signManage/index': Side & { tabType?: number | string; receipts?: 'all' }
    'pages/buyerCenter/signManage/detail': Side & { id: number; tabType: number }
    'pages/buyerCenter/settlementMange/index': Side
    'pages/buyerCenter/settlementMange/detail': Side & { id: number }
    'pages/buyerCenter/transferGoodsManage/index': Side
    'pages/buyerCenter/transferGoodsManage/detail': { id: number }
    'pages/buyerCenter/pickUpManage/index': Side
    'pages/buyerCenter/pickUpManage/detail': Side & { id: number }
    /** `tab` 1 shows the plans */
    'pages/buyerCenter/dispatchManage/index': Side & { tab?: 0 | 1 }
    'pages/buyerCenter/dispatchManage/add': Side & { ids: number }
    'pages/buyerCenter/dispatchManage/detail': Side & { id: number }
    'pages/buyerCenter/capacityManage/index': Side
    'pages/sellerCenter/deliverManage/index': Side
    'pages/sellerCenter/deliverManage/detail': Side & { id: number }
    'pages/sellerCenter/deliverManage/deiveryGoods': Side & { id: number; type?: 'add' | 'edit' }
    'pages/sellerCenter/pickUpManage/index': Side
    'pages/sellerCenter/pickUpManage/detail': Side & { id: number }
    'pages/sellerCenter/settlementMange/index': Side
    'pages/sellerCenter/settlementMange/detail': Side & { id: number }
    'pages/sellerCenter/settlementMange/settleConfirm': Side & {
      id: number
      settlementId?: number
      orderStatus?: number
      backPath?: PageAddress
    }
    'pages/market/OrderSettlement': Side & { id: number; invoiceReverseFlag?: number }
    'pages/market/UpdateOrderSettlement': Side & { id: number }
    'pages/market/OrderPayment': { id: number; type?: number }
    'pages/sellerCenter/shopManage/orderRefund': { info: PaymentOrder; type?: number }
    'pages/market/OrderInvoice': Side & { id: number }
    'pages/market/OrderInvoiceModify': Side & { id: number }
    'pages/market/OrderInvoiceCheck': Side & { id: number }
    'pages/storeManage/add': { params?: Warehouse }
    'pages/sellerCenter/auctionManage/addNewAuction': { type?: 'edit'; id?: number }
    'pages/sellerCenter/auctionManage/restartAuction': { id: number }
    'pages/sellerCenter/auctionManage/auctionDetail': { id: number }
    'pages/sellerCenter/auctionManage/aucntionAuditPage': { id: number }
    'pages/sellerCenter/auctionManage/signUpAucntionAuditPage': { id: number }
    'pages/myLogistics/index': { tabIndex?: number; businessType?: number }
    'pages/myLogistics/add': { id?: number }
    'pages/myLogistics/detail': { id: number }
    'pages/myLogistics/confirm': { id: number }
    'pages/managementLogistics/detail': { id: number }
    'pages/managementLogistics/quote': QuoteToWrite
    'pages/myLogistics/quotationIndex': { tabIndex?: number }
    'pages/waybill/index': { tabIndex?: number }
    'pages/waybill/detail': WaybillOfSide
    'pages/waybill/addWaybill': { id?: number }
    'pages/waybill/complain': { type: number; id?: number; companyName?: string; orderCode?: string }
    /** 'audit': the platform offers the decision */
    'pages/waybill/confirm': { id: number; type?: 'audit' }
    'pages/managementLogistics/contractUpload': { type: 'quotation' | 'waybill'; id: number; quoteId: number }
    'pages/managementLogistics/logisticsInfoSubmit': { id: number }
    'pages/managementLogistics/receiptUpload': { id: number }
    'pages/myLogistics/carConfirm': { id: number }
    'pages/myLogistics/receiptConfirm': { id: number }
    'pages/waybill/quoteChangeConfirm': { id: number }
    'pages/waybill/settle': { id: number; type: number }
    'pages/waybill/settleConfirm': { id: number }
    'pages/waybill/settleUpdateConfirm': { id: number }
    'pages/myLogistics/quotationTicket': { id: number; quoteCode?: string }
    'pages/myLogistics/quotationTicketModify': { id: number; quoteCode?: string }
    'pages/onLineMonitor/hasSelectCar': { vehicleList: DlvyVehicle[] }
    'pages/onLineMonitor/selectMonitorCar': WatchedWaybill
    'pages/onLineMonitor/hasSelectMonitorCar': WatchedWaybill & { vehicleList: WatchedVehicle[] }
    'pages/onLineMonitor/subscriptionsPayment': {
      info: { amt: number; resourceCodeList?: string }
      backUrl?: PageAddress | ''
    }
  }

  /** Functions that a page offers to the page above it, to return a result: see `usePage().offer`. */
  interface Handback {
    /** the user has agreed */
    isChecked: boolean
    setAdressData: (address: CompanyAddress) => unknown
    setContactsData: (contact: CompanyContact) => unknown
    /** replaces the line at the index by these, or adds them at the end */
    setResourceData: (lines: OwnOrderLine[], index?: number) => unknown
    /** the ticked vehicles */
    selectBillData: WaybillVehicle[]
  }
}
