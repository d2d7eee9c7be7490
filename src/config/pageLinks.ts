import type { Answer } from '@/api/commandModule'
import type { CompanyAddress, CompanyContact } from '@/api/records/addressBook'
import type { CartGroup } from '@/api/records/cart'
import type { pages, PageRoute } from './pages'

/** From which side an order page looks at its orders. A number, or in an address its text. */
interface Side { orderUserType?: number }

/** Opened to look something up or to choose a row for the page below. */
interface Choosing { pageType?: 'list' | 'select' }

/** What a payment is for. */
export interface PaymentOrder {
  /** in fen */
  amt?: number | string
  resourceCodeList?: (string | undefined)[]
}

/**
 * What each page is opened with; a page that is not named here takes nothing. Records travel whole. In an address
 * everything is text, which `usePage` turns back.
 */
export interface PageQueries {
  'pages/Login/Agreement': { id: number; fromUs?: boolean }
  'pages/Login/ForgetPwd': { mobile?: string }
  'pages/Login/PayLoad': { params: Answer }
  'pages/Register/index': { phone?: string; isRule?: boolean }
  'pages/Home/BusinessAuth': { id?: number | string }
  'pages/Home/BusinessInfo': { id?: number | string }
  'pages/Home/NewsDetail': { id: number }
  'pages/Webview/index': { params: { url?: string; name?: string } }
  'pages/addressManage/addressList': Choosing
  'pages/contactsManage/contactsList': Choosing
  'pages/Shop/shopList': { queryValue?: string; backUrl?: 'shop' | 'shopCenter' }
  'pages/market/ConfirmOrder': { data: CartGroup[] }
  'pages/market/CreateContract': Side & { orderId?: number; orderCode?: string }
  'pages/market/DeliveryRequest': { id: number; isTransport?: 'true'; orderCode?: string }
  'pages/sellerCenter/orderManage/index': Side & { tabIndex?: number }
  'pages/sellerCenter/orderManage/detail': Side & { id: number; orderCode?: string; tabIndex?: number }
  'pages/sellerCenter/orderManage/orderConfirm': Side & { id: number }
  'pages/sellerCenter/shopManage/performancePayment': { info: PaymentOrder; from?: string; type?: string; backUrl?: string }
  'pages/buyerCenter/signManage/index': Side
  'pages/buyerCenter/settlementMange/index': Side
  'pages/buyerCenter/transferGoodsManage/index': Side
  'pages/buyerCenter/pickUpManage/index': Side
  'pages/buyerCenter/dispatchManage/index': Side
  'pages/buyerCenter/capacityManage/index': Side
  'pages/sellerCenter/deliverManage/index': Side
  'pages/sellerCenter/pickUpManage/index': Side
  'pages/sellerCenter/settlementMange/index': Side
}

/** What a page offers to the one above it, which hands its result back by it: see `usePage().offer`. */
export interface Handback {
  /** the reader of the agreement agrees */
  isChecked: boolean
  setAdressData: (address: CompanyAddress) => unknown
  setContactsData: (contact: CompanyContact) => unknown
}

export type QueryOf<Route extends PageRoute> = Route extends keyof PageQueries ? PageQueries[Route] : Record<string, never>

/** The query as an argument, which can be left out where nothing in it is needed. */
export type QueryArgument<Route extends PageRoute> =
  Record<never, never> extends QueryOf<Route> ? [query?: QueryOf<Route>] : [query: QueryOf<Route>]

/** A way into a page, as menus and tables hold it. */
export type PageLink = { [Route in PageRoute]: { page: Route; query?: QueryOf<Route> } }[PageRoute]

/** The names on a page's title buttons. */
export type ButtonOf<Route extends PageRoute> = (typeof pages)[Route] extends { buttons: readonly (infer Name extends string)[] } ? Name : never
