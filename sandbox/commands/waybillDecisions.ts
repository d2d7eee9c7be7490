/*
 * Carries out the decisions of one side on what the other has done: confirming a waybill, its
 * vehicles, a change of vehicles and the receipts, as well as uploading the contract. Each
 * decision moves the waybill through step, which gets the expected status and the next one. The
 * last three confirmations share judge, which also tells the other side. Confirming the waybill
 * itself is different, since a bond may have to be paid before the decision takes effect.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { Verdict } from '../../src/api/commands/freight.ts'
import { type Handlers, refuse } from '../contract.ts'
import { owe } from '../world/custody.ts'
import { tellOtherSide } from '../world/deals.ts'
import { filesOf } from '../world/files.ts'
import { askForContract, findQuote, step, untilDone, type Waybill, WAYBILL_STATUS } from '../world/freight.ts'
import { keepBond } from '../world/freightMoney.ts'
import { tellCompany } from '../world/messages.ts'
import type { Person } from '../world/people.ts'

/** The decisions of one side on the steps of the other. */

/** The shipper decides on a step of the provider. After a refusal the provider has to repeat it. */
function judge(
  user: Person,
  id: unknown,
  verdict: Verdict,
  subject: string,
  from: number,
  [on, back]: readonly [number, number],
): Waybill {
  const waybill = findQuote(user, id, 0)
  // Only the exact verdict 通过 leads forward; every other one takes the second status of the pair.
  step(waybill, from, verdict === '通过' ? on : back, user, `${subject}确认`, verdict)
  tellOtherSide(waybill, user, {
    msgType: `${subject}确认`,
    simpleContent: `运单${waybill.billCode}的${subject}已${verdict}`,
    appJumpUrl: '/pages/myLogistics/quotationIndex?tabIndex=0',
  })
  return waybill
}

export const waybillDecisions = {
  confirm_bill({ quoteId, status }, user) {
    const waybill = findQuote(user, quoteId, 1)
    const { quoteCode, billCode, bonds } = waybill
    // The decision is kept as a function so that it can run at once or after the provider's bond
    // is paid. The contract is asked for only after an approval.
    const decide = () => {
      step(
        waybill,
        WAYBILL_STATUS.created,
        status ? WAYBILL_STATUS.unsigned : WAYBILL_STATUS.void,
        user,
        '运单确认',
        status ? '通过' : '驳回',
      )
      tellOtherSide(waybill, user, {
        msgType: '运单确认',
        simpleContent: `运单${billCode}已${status ? '通过' : '驳回'}`,
        appJumpUrl: `/pages/waybill/index?tabIndex=${status ? 2 : 8}`,
      })
      if (status) askForContract(waybill)
    }
    // Applies to approvals only: a refusal stays possible while the shipper's bond is unpaid.
    if (status && bonds.shipper) throw refuse('需求方尚未缴纳履约金')
    // A refusal needs no bond, so it is decided at once, as is an approval without a provider's
    // bond. The command then returns nothing, which tells the caller that no payment follows.
    if (!status || !bonds.provider) return decide()
    // With a bond due, step runs only after the payment, so the status has to be checked here
    // before a debt is created.
    if (waybill.status !== WAYBILL_STATUS.created) throw refuse('运单已处理，请勿重复操作')
    owe(quoteCode, (payer, bond) => {
      // The bond is recorded before the decision moves the waybill on.
      keepBond(waybill, 1, bonds.provider, payer, bond)
      decide()
    })
    // The same order goes into the message link and back to the caller, so the payment can be made
    // from either. Its code matches the one given to owe.
    const order = { amt: bonds.provider, resourceCodeList: [quoteCode] }
    tellCompany(waybill.seller, {
      msgType: '履约金提醒',
      simpleContent: `运单${billCode}的履约金待缴纳`,
      appJumpUrl: `/pages/sellerCenter/shopManage/performancePayment?info=${JSON.stringify(order)}&from=quotationIndex`,
      closed: untilDone(waybill),
    })
    return order
  },

  upload_dlvy_contract_attachment({ id, contractAttachmentId }, user) {
    const [contract] = filesOf(contractAttachmentId)
    if (!contract) throw refuse('请上传合同信息')
    const waybill = findQuote(user, id)
    // The step comes before the contract is stored, so if it throws, the waybill keeps its former
    // contract.
    step(waybill, WAYBILL_STATUS.unsigned, WAYBILL_STATUS.waitsForVehicles, user, '上传合同')
    waybill.contract = contract
  },

  confirm_dlvy_quote_car({ id, status }, user) {
    // Refused vehicles send the waybill back to waiting for vehicles.
    judge(user, id, status, '派车', WAYBILL_STATUS.dispatched, [
      WAYBILL_STATUS.underWay,
      WAYBILL_STATUS.waitsForVehicles,
    ])
  },
  confirm_dlvy_quote_update({ id, status }, user) {
    // Both verdicts lead to the same status, because the freight goes on either way; the verdict
    // decides only which vehicles are used.
    const waybill = judge(user, id, status, '派车变更', WAYBILL_STATUS.changed, [
      WAYBILL_STATUS.underWay,
      WAYBILL_STATUS.underWay,
    ])
    if (status === '通过') waybill.vehicles = waybill.newVehicles
    // Assigns a new array rather than emptying the old one, which after an approval is the list
    // now held in vehicles.
    waybill.newVehicles = []
  },
  confirm_dlvy_receipt_info({ id, status }, user) {
    // The newest batch stands first, and the verdict marks only that one. A refusal puts the
    // waybill back under way.
    const {
      batches: [latest],
    } = judge(user, id, status, '回单', WAYBILL_STATUS.receipts, [WAYBILL_STATUS.delivered, WAYBILL_STATUS.underWay])
    latest.statusStr = status === '通过' ? '已确认' : '已驳回'
  },
} satisfies Handlers<Commands>
