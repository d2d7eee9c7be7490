import type { PaymentCommands } from '../../src/api/commands/payments.ts'
import type { Handlers } from '../contract.ts'
import { orderAtBank, payDues, progressOf } from '../world/custody.ts'

type Names = 'get_payment_flow_result' | 'cost_performance_amount_bank'

export const payments: Handlers<Pick<PaymentCommands, Names>> = {
  get_payment_flow_result: ({ orderId }) => progressOf(orderId),

  cost_performance_amount_bank(request, user) {
    const relationCode = ('lfCostBankBalanceReqList' in request ? request.lfCostBankBalanceReqList : [request])
      .map(bond => bond.relationCode).join(',')
    return orderAtBank(payDues(user, 'lyjamount', request.transamt / 100, relationCode))
  },
}
