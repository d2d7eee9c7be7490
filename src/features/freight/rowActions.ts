import type { Answer } from '@/api/answer'
import { portalApi } from '@/api/portalApi'
import type { FreightRow } from '@/api/records/freight'
import type { Action } from '@/components/records'
import type { PagedListState } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import { CONTRACT_TEMPLATE_TYPE_ENUM } from '@/config/contractTemplateConfig'
import { openPage } from '@/shell/stack'
import { waybillStatus as at } from './status'

/** Buttons that the lists of shippers and providers share. */

export const hasStatus = ({ status }: Pick<FreightRow, 'status'>, ...wanted: readonly number[]): boolean =>
  wanted.includes(status)

/** The statuses in which a breach can be reported: from the contract to the payment. */
export const MAY_BREACH: readonly number[] = [
  at.waitsForVehicles,
  at.dispatched,
  at.dispatchChanged,
  at.underWay,
  at.receiptsWait,
  at.toSettle,
  at.settled,
  at.settlementChanged,
]

/** A locked row offers only the first of its actions, to look at it. */
export const unlocked = <Row extends FreightRow>([look, ...steps]: readonly Action<Row>[]): Action<Row>[] => [
  look,
  ...steps.map(step => ({ ...step, shown: (row: Row) => row.lockStatus !== 1 && (step.shown?.(row) ?? true) })),
]

/** A button that sends a command after a question, without opening another page. */
export const useRowStep = <Row extends FreightRow>(
  list: PagedListState<Row>,
  question: string,
  send: (row: Row) => Promise<Answer<unknown>>,
  done: string,
) => useSubmit({ question, grave: true, mask: '正在处理...', send, done, list })

export const revokingBreach = <Row extends FreightRow>(list: PagedListState<Row>): Action<Row> => ({
  text: '撤销违约',
  shown: row => row.showRevokeBreach === 'Y' && hasStatus(row, at.inBreach),
  run: useRowStep(
    list,
    '是否确认撤销违约?',
    ({ billCode = '' }) => portalApi.revoke_bill_breach({ billCode }),
    '撤销违约成功',
  ),
})

/** It ends the quote, by whose id it is asked for. */
export const closing = <Row extends FreightRow>(
  list: PagedListState<Row>,
  quoteOf: (row: Row) => number,
): Action<Row> => ({
  text: '关闭订单',
  shown: row => hasStatus(row, at.unsigned, at.signing),
  grave: true,
  run: useRowStep(list, '是否确认关闭订单?', row => portalApi.close_dlvy_quote({ id: quoteOf(row) }), '关闭订单成功!'),
})

export const contractPage = (buzId: number, buzNo?: string): Promise<void> =>
  openPage('/pages/contractManage/index', {
    templeteType: CONTRACT_TEMPLATE_TYPE_ENUM.billwayContractTemplate,
    buzId,
    contractType: 1,
    buzNo,
  })
