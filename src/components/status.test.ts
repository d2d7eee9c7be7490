/*
 * Checks the tone of status words, also where the order of the patterns decides: '终止待审核' waits
 * although it contains '终止'.
 */
import { expect, test } from 'vitest'
import { toneOf } from './status'

test.each([
  ['waits', ['执行中', '待开票', '待签收', '结算待确认', '变更待确认', '终止待审核', '终止审核中', '未读']],
  ['good', ['交易成功', '已签收', '已结算确认', '变更成功', '审批通过', '启用']],
  ['bad', ['交易失败', '已驳回', '变更驳回', '审批不通过', '淘汰']],
  ['past', ['已作废', '已关闭', '已取消', '已读', '已结束']],
])('%s: %j', (tone, words) => {
  expect(words.map(toneOf)).toEqual(words.map(() => tone))
})
