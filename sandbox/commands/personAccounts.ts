/*
 * Supplies the choice lists for a personal bank account form, and opens, changes or cancels that
 * account. The state sits on the user: a set bankUserId means that an account exists, and this
 * decides which checks apply.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { BankList } from '../../src/api/commands/bankAccounts.ts'
import { type Handlers, need, refuse, Reply } from '../contract.ts'
import { checkBankCode } from '../world/codes.ts'
import { cancelPerson, keepPersonAccount, letIn, personAccountOf } from '../world/personAccounts.ts'

/**
 * Each code begins with a letter from query_lf_industry_type. A code with a new letter needs an
 * entry there too.
 */
const industries: BankList = {
  C31: '黑色金属冶炼和压延加工业',
  C33: '金属制品业',
  C34: '通用设备制造业',
  C42: '废弃资源综合利用业',
  E47: '房屋建筑业',
  E48: '土木工程建筑业',
  F51: '批发业',
  F52: '零售业',
  G54: '道路运输业',
  G55: '水上运输业',
  G59: '装卸搬运和仓储业',
}

export const personAccounts = {
  query_lf_job_type: () => ({
    10000: '国家机关、党群组织、企业、事业单位负责人',
    20000: '专业技术人员',
    30000: '办事人员和有关人员',
    40000: '商业、服务业人员',
    50000: '农、林、牧、渔、水利业生产人员',
    60000: '生产、运输设备操作人员及有关人员',
    80000: '不便分类的其他从业人员',
  }),
  query_lf_industry_type: () => ({ C: '制造业', E: '建筑业', F: '批发和零售业', G: '交通运输、仓储和邮政业' }),
  // Filters by prefix: C gives C31, C33, C34 and C42. Without codeLike all codes return, since
  // every string starts with the empty one.
  query_lf_industry_code: ({ codeLike = '' } = {}) =>
    Object.fromEntries(Object.entries(industries).filter(([code]) => code.startsWith(codeLike))),
  query_lf_investment_type: () => ({
    1: '有限责任公司',
    2: '股份有限公司',
    3: '个人独资企业',
    4: '合伙企业',
    5: '个体工商户',
    9: '其他',
  }),

  personal_bank_detail: (_, user) => personAccountOf(user),
  // Checks that the fields are there and then lets the user in; the details themselves are not
  // passed on.
  personal_certify_pre(request, user) {
    need(request, 'name', 'cardNumber', 'cardFrontAttachmentId', 'cardBackAttachmentId')
    letIn(user)
  },
  personal_certify_lf(request, user) {
    need(
      request,
      'name',
      'cardNumber',
      'contactAddress',
      'mobile',
      'cardFrontAttachmentId',
      'cardBackAttachmentId',
      'bankCardNo',
      'bankName',
      'reserveMobile',
      'job',
      'province',
      'industrycategory',
      'industrycode',
      'workunit',
      'workaddress',
      'worktelephone',
      'zipcode',
      'mailbox',
    )
    checkBankCode(request)
    // Once an account exists, the card number is fixed. A first request may bring any number.
    if (user.bankUserId && request.cardNumber !== user.cardNumber) throw refuse('不支持变更身份证信息')
    keepPersonAccount(user, request)
  },
  certify_cancel(request, user) {
    // Without an account the bank has sent no code.
    if (user.bankUserId) checkBankCode(request)
    cancelPerson(user)
    return new Reply(null, { mess: '注销成功，请重新登录' })
  },
} satisfies Handlers<Commands>
