import type { AuctionCommands } from '@/api/commands/auctions'
import type { SessionRow } from '@/api/records/auction'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import { openPage } from '@/shell/stack'
import {
  AUCTION_AWAIT_SING_STATUS_OPTION_ENUM as signing,
  AUCTION_RELEASE_STATUS_OPTION_ENUM as audits,
  AUCTION_TABLIST_OPTION_ENUM as groups,
  SESSION_SOUREC_STATUS_OPTION,
} from './sellerAuctionTables'

/** The buttons of a session in the list of its seller or auction company. */

/** Drafts, and sessions that were submitted, but whose deposit hasn't been paid. */
const drafts = [...groups.awaitRelease, -1]

/** The statuses of the sessions on a tab, by its `value`. */
export const statusesOn = (group: readonly number[]): readonly number[] =>
  group === groups.awaitRelease ? drafts : group

type RowCommand =
  | 'publish_auction_session'
  | 'delete_auction_session'
  | 'auction_session_publish_revoke'
  | 'auction_session_update_revoke'
  | 'auction_session_end_revoke'
  | 'end_auction_session'

type SessionAction = {
  text: string
  /** by default all */
  statuses?: readonly number[]
  /**
   * Only for an auction company: its own sessions, or those of other sellers. All sessions of other companies are their
   * own.
   */
  source?: 'own' | 'entrusted'
  /** only if it can be started again */
  again?: true
  next?: true
  grave?: true
} & (
  | { open: (row: SessionRow) => unknown }
  /** a command, with the question to ask before */
  | { command: RowCommand & keyof AuctionCommands; wording: string }
)

export const sessionActions: readonly SessionAction[] = [
  { text: '查看', open: ({ id }) => openPage('/pages/sellerCenter/auctionManage/auctionDetail', { id }) },
  {
    text: '场次提交',
    // If the payment of its deposit has failed, it is paid by submitting again.
    statuses: drafts,
    next: true,
    command: 'publish_auction_session',
    wording: '场次提交',
  },
  {
    text: '重新发起',
    statuses: groups.isAborted,
    again: true,
    next: true,
    open: ({ id }) => openPage('/pages/sellerCenter/auctionManage/restartAuction', { id }),
  },
  {
    text: '场次变更',
    statuses: drafts,
    open: ({ id }) => openPage('/pages/sellerCenter/auctionManage/addNewAuction', { type: 'edit', id }),
  },
  {
    text: '删除场次',
    statuses: drafts,
    grave: true,
    command: 'delete_auction_session',
    wording: '删除场次',
  },
  {
    text: '撤销提交',
    statuses: [audits.await_release_audit, audits.await_company_audit],
    source: 'own',
    command: 'auction_session_publish_revoke',
    wording: '撤销提交场次',
  },
  {
    text: '撤销变更',
    statuses: [audits.await_edit_audit],
    source: 'own',
    command: 'auction_session_update_revoke',
    wording: '撤销变更场次',
  },
  {
    text: '撤销终止',
    statuses: [audits.await_end_audit],
    source: 'own',
    command: 'auction_session_end_revoke',
    wording: '撤销终止场次',
  },
  {
    text: '申请终止',
    statuses: [...groups.awaitStart, ...groups.awaitPlatformPublish, ...groups.awaitSigned],
    source: 'own',
    grave: true,
    command: 'end_auction_session',
    wording: '发起场次终止',
  },
  {
    text: '发起签署',
    statuses: [signing.underWay],
    next: true,
    open: ({ id: buzId, auctionSessionCode: buzNo }) =>
      openPage('/pages/contractManage/index', {
        templeteType: CONTRACT_TEMPLATE_TYPE_ENUM.auctionContractTemplate,
        buzId,
        contractType: 2,
        buzNo,
      }),
  },
  {
    text: '审核',
    statuses: [audits.await_company_audit],
    source: 'entrusted',
    next: true,
    open: ({ id }) => openPage('/pages/sellerCenter/auctionManage/aucntionAuditPage', { id }),
  },
]

const [ENTRUSTED, OWN] = SESSION_SOUREC_STATUS_OPTION.map(({ value }) => value)

/**
 * Checks the row's own status, not the tab's: old rows may still be shown just after a change of tab. A company whose role
 * is unknown has the buttons of a seller.
 */
export function isOffered(
  { statuses, source, again }: SessionAction,
  row: SessionRow,
  isAuctionCompany: boolean | undefined,
): boolean {
  if (statuses && !statuses.includes(row.status)) return false
  if (source === 'own' && isAuctionCompany && row.sessionSource !== OWN) return false
  if (source === 'entrusted' && !(isAuctionCompany && row.sessionSource === ENTRUSTED)) return false
  return !again || row.showResubmit === 'Y'
}
