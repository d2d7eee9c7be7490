/*
 * Stores a seller's auction form as a draft, changes a draft, or puts a failed session up again.
 * Each command runs examine first, so an incomplete form stops before a session is looked up or
 * altered. ownSession then ties the change to the seller and to the status it requires.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { SessionForm } from '../../src/api/records/auction.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { addDraft, changeDraft, ownSession, submit } from '../world/auctionDrafts.ts'
import { AUCTION_STATUS } from '../world/auctions.ts'
import { companyOf } from '../world/people.ts'

/** Checks the form again, as the platform does. */
function examine(form: SessionForm): void {
  need(
    form,
    'auctionSessionName',
    'startAuctionEnrollNum',
    'auctionContacts',
    'auctionMobile',
    'previewTimeBegin',
    'previewTimeEnd',
    'attachs',
  )
  // The lots are checked one by one, as their fields lie below the form's top level.
  for (const lot of form.auctionDishList) need(lot, 'breed', 'spec', 'startPrice', 'priceRange', 'ownershipMaterialId')
  if (form.auctionSessionSpecifyCompanyList?.some(({ companyId }) => !companyId)) throw refuse('请选择会员')
}

/** A seller's form: a new session, a changed draft, or one that failed and is started again. */
export const sessionForms = {
  save_auction_session(form, user) {
    examine(form)
    addDraft(form, companyOf(user))
    return new Reply(null, { mess: '新增成功' })
  },
  update_auction_session(form, user) {
    examine(form)
    changeDraft(ownSession(user, form.id, AUCTION_STATUS.draft), form)
    return new Reply(null, { mess: '变更成功' })
  },
  auction_resubmit(form, user) {
    examine(form)
    const session = ownSession(user, form.id, AUCTION_STATUS.failed)
    // A failed session gets one more try. This stands before changeDraft so that a refused third
    // attempt leaves the stored session unaltered.
    if (session.isSecondTry) throw refuse('该场次已重新发起过')
    changeDraft(session, form)
    return new Reply(submit(session), { mess: '提交成功' })
  },
} satisfies Handlers<Commands>
