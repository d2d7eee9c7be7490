/**
 * The user, as the login returns it. It is stored as `userInfo`, and the my tab adds the answer of `user_detail` to it.
 */
export interface UserRecord {
  /** the session's token, also kept under a storage key of its own */
  token: string
  userId: number
  /** phone number, which is the account's name */
  mobile: string
  userName: string
  /** the name again, as `user_detail` answers it */
  name?: string
  /** 1 natural person, 2 company manager, 3 company employee; empty while it is open */
  registerProveType?: number
  /** 0 or '' not certified, 1 person certified, 2 company certified */
  proveType?: number | ''
  /** `proveType` as a label: "企业认证" for a certified company */
  proveTypeStr?: string
  /** "企业认证" while the company's certification is valid */
  businessPermission?: string
  /** the user's company */
  customerId?: number
  companyName?: string
  /** the user's shop */
  shopId?: number
  /** the user at the custody bank; empty without an account there */
  bankUserId?: string
  /** identity-card number */
  cardNumber?: string
  /** the bound bank card, and the phone number that the bank has for it */
  bankCardNo?: string
  reserveMobile?: string
  /** the company's VAT rate in per cent: 13 for a general taxpayer, 3 for a simple-levy trader */
  taxRate?: number
  /** head picture */
  portraitUrl?: string
}
