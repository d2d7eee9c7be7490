import type { ShopFlow } from '@/api/records/shops'
import { type Fact, fact, inOwnRow, money, strongest, wide } from '@/components/records'
import { breachTypes } from '@/config/hostConfig'
import { options } from '@/config/option'
import { isEmpty } from '@/util/isEmpty'
import { getLabelName, showAmount, showTime } from '@/util/utils'

const auditTypes = options(['店铺关注', 0], ['订单违约', 1], ['店铺诚信金解冻申请', 2], ['运单违约', 3])
const auditStatusList = options(['待审批', 0], ['审批通过', 1], ['审批驳回', 2])

/** The details in the `content` of a row: who wants to follow the shop, or who broke a contract. */
interface Details {
  flowCompanyName?: string
  applyUser?: string
  applyUserMobile?: string
  orderCode?: string
  /** yuan */
  exeAmount?: number | string
  breachCompanyName?: string
  breachReson?: string
  /** its name, or its code of `breachTypes` */
  breachType?: string | number
}

/** The details; empty if the JSON is invalid, so that one bad row doesn't break the list. */
function detailsOf({ content }: ShopFlow): Details {
  try {
    return JSON.parse(content || '{}') ?? {}
  } catch {
    return {}
  }
}

const isBreach = ({ auditType }: ShopFlow): boolean => auditType === 1 || auditType === 3

/** The question before a request is granted. A breach costs whoever is at fault money. */
export function askedAboutFlow(row: ShopFlow): string {
  const { breachCompanyName, exeAmount } = detailsOf(row)
  const isPaid = isBreach(row) && Number(exeAmount) > 0
  return `${isPaid ? `违约方${breachCompanyName ?? '-'}，违约执行金额${showAmount(exeAmount)}元。` : ''}是否通过审核？`
}

function factsOf(row: ShopFlow, details: Details): Fact[] {
  const { auditType } = row
  if (auditType === 0) {
    return [
      fact('申请用户：', details.applyUser),
      fact('用户手机号：', details.applyUserMobile),
      wide('关联企业：', details.flowCompanyName),
    ]
  }
  if (!isBreach(row)) return []
  const { orderCode, breachCompanyName, exeAmount, breachType, breachReson } = details
  return [
    wide(`${auditType === 1 ? '订单' : '运单'}编号：`, orderCode),
    wide('违约方：', breachCompanyName),
    strongest(inOwnRow(money('违约执行金额：', showAmount(exeAmount || 0), '元'))),
    ...(isEmpty(breachType) ? [] : [wide('违约类型：', getLabelName(breachType, breachTypes) || breachType)]),
    ...(breachReson ? [wide('违约原因：', breachReson)] : []),
  ]
}

/** The title, status and facts of a request in the list. */
export function shownFlow(row: ShopFlow): { title: string; status: string; facts: Fact[] } {
  const details = detailsOf(row)
  return {
    title: (row.auditType === 0 ? details.flowCompanyName : row.flowCompanyName) ?? '',
    status: getLabelName(row.auditStatus, auditStatusList),
    facts: [
      wide('审批类型：', getLabelName(row.auditType, auditTypes)),
      wide('发起时间：', showTime(row.createTime)),
      ...factsOf(row, details),
    ],
  }
}
