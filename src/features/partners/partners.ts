import type { Partnership } from '@/api/records/partner'
import type { UserRecord } from '@/api/records/user'

/**
 * A general taxpayer keeps his suppliers, the simple-levy traders that he buys from. Anybody else keeps his customers,
 * the general taxpayers that he sells to.
 */
export const keepsSuppliers = ({ taxRate }: Partial<UserRecord>): boolean => Number(taxRate) === 13

/** What the partners of such a user are called, and their tax rate in per cent. */
export const partnerKindOf = (user: Partial<UserRecord>) =>
  keepsSuppliers(user) ? ({ name: '供应商', taxRate: 3 } as const) : ({ name: '客户', taxRate: 13 } as const)

/** The other side of a partnership, as the user sees it. */
export const partnerIn = (row: Partnership, user: Partial<UserRecord>) =>
  keepsSuppliers(user)
    ? {
        company: row.companyProxyName,
        role: row.roleType,
        address: row.address,
        creditCode: row.socialCreditCode,
        contact: row.proxyUserName,
        phone: row.proxyUserPhone,
      }
    : {
        company: row.companyName,
        role: row.userRoleType,
        address: row.userAddress,
        creditCode: row.userSocialCreditCode,
        contact: row.userName,
        phone: row.userPhone,
      }
