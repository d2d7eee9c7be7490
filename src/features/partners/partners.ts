import type { Partnership } from '@/api/records/partner'
import type { UserRecord } from '@/api/records/user'

/**
 * Whether the user's company lists suppliers. A general taxpayer lists the simple-levy companies that it buys from. All
 * others list their customers, the general taxpayers that they sell to.
 */
export const keepsSuppliers = ({ taxRate }: Partial<UserRecord>): boolean => taxRate === 13

/** The name of the user's partners, and their tax rate in per cent. */
export const partnerKindOf = (user: Partial<UserRecord>) =>
  keepsSuppliers(user) ? ({ name: '供应商', taxRate: 3 } as const) : ({ name: '客户', taxRate: 13 } as const)

/** The other company of a partnership. */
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
