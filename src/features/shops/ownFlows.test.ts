/*
 * Feeds request rows to `shownFlow` and compares title, status and the details that depend on the
 * type of request. The details arrive as JSON text inside the row, so broken and empty texts are
 * covered too.
 */
import { expect, it } from 'vitest'
import { shownFlow } from './ownFlows'

const breach = { orderCode: 'XS1', exeAmount: 12500, breachCompanyName: '北岭', breachReson: '逾期', breachType: '' }

// A `breachType` of 0 is a real code and gets its name, while an empty text leaves the fact out.
it.each([
  [
    'a follow',
    0,
    { flowCompanyName: '青禾', applyUser: '陈立', applyUserMobile: '13800000001' },
    '青禾',
    '申请用户：陈立 用户手机号：13800000001 关联企业：青禾',
  ],
  [
    'a breach, without what is empty',
    1,
    breach,
    '江汇',
    '订单编号：XS1 违约方：北岭 违约执行金额：12,500.00元 违约原因：逾期',
  ],
  [
    'a breach of the first type',
    1,
    { ...breach, breachType: 0, exeAmount: '' },
    '江汇',
    '订单编号：XS1 违约方：北岭 违约执行金额：0.00元 违约类型：未按合同约定付款 违约原因：逾期',
  ],
  ['a deposit', 2, breach, '江汇', ''],
  ['a breach of which nothing can be read', 3, '{orderCode', '江汇', '运单编号： 违约方： 违约执行金额：0.00元'],
  ['a follow without details', 0, null, '', '申请用户： 用户手机号： 关联企业：'],
])('shows %s', (_, auditType, content, title, details) => {
  // Texts go in unchanged, to pass invalid JSON. A null becomes the text "null", which parses
  // without an error and still has to end as empty details.
  const row = {
    id: 1,
    auditType,
    auditStatus: 0,
    createTime: 0,
    flowCompanyName: '江汇',
    content: typeof content === 'string' ? content : JSON.stringify(content),
  }
  const shown = shownFlow(row)
  expect([shown.title, shown.status]).toEqual([title, '待审批'])
  // The first two facts, type and time, are the same for every request and are skipped.
  expect(
    shown.facts
      .slice(2)
      .map(({ label, value, unit }) => `${label}${value ?? ''}${unit ?? ''}`)
      .join(' '),
  ).toBe(details)
})
