/*
 * Manages the people of a company, their roles and the company's settlement money. Membership is
 * the company field on the person: user_add sets it, user_delete clears it, and staffOf finds the
 * staff of a company. Changes to a colleague go through one lookup that searches the caller's own
 * company only. The money is a fixed table in this module, keyed by company.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { found, type Handlers, need, refuse } from '../contract.ts'
import { agreements } from '../world/articles.ts'
import { add, timeText } from '../world/basics.ts'
import { checkCode } from '../world/codes.ts'
import { buyer, type Company } from '../world/companies.ts'
import { findPerson, people, type Person, staffOf } from '../world/people.ts'
import { endSessions } from '../world/sessions.ts'

/**
 * The balance is derived and not given: 600000 assigned and 182350.75 used leave 417649.25.
 */
const split = (assignUserName: string, splitRemark: string, assignAmount: number, usedAmount: number) => ({
  assignUserName,
  splitRemark,
  assignAmount,
  usedAmount,
  availableBalance: add(assignAmount, -usedAmount),
})

/** The companies' money in the settlement system. */
const accounts = new Map([
  [
    buyer,
    {
      balance: 1286450.3,
      channelName: '华东销售渠道',
      lastSplitTime: Date.parse('2026-12-28T10:15:30+08:00'),
      splitRecordList: [
        split('陈立', '四季度采购', 600000, 182350.75),
        split('林晓', '江宁一厂零星补料', 8000, 1260.5),
        split('林晓', '龙潭港项目钢板采购，含运费和吊装费，项目结束后余额收回', 120000, 120000),
      ],
    },
  ],
])

/**
 * The caller's company is the search range, so a person of another company ends in the same
 * message as an unknown one.
 */
const colleague = (company: Company | undefined, isHim: (person: Person) => boolean): Person =>
  found(staffOf(company).find(isHim), '该用户不是贵公司员工')

export const companyUsers = {
  // Nothing to do: the app deletes its token itself.
  update_logout_status() {},

  query_article_channel_detail(request) {
    need(request, 'channelId')
    return agreements[request.channelId] ?? null
  },

  person_cancel(request, user) {
    need(request, 'verifyCode')
    // The code has to pass before the person is taken out of the shared list, because the removal
    // cannot be undone here.
    checkCode(user.mobile, 12, request.verifyCode)
    people.splice(people.indexOf(user), 1)
    endSessions(user)
  },

  get_eac_web_role: () => ['业务员', '财务', '仓库管理员', '调度员'],

  user_add(request, user) {
    need(request, 'mobile', 'code', 'role', 'type')
    // The order decides which message the user sees: own company first, then the code, then
    // whether the mobile is registered, and last whether that person already has a company.
    const company = found(user.company, '请先完成企业认证')
    checkCode(request.mobile, request.type, request.code)
    const person = found(findPerson(request.mobile), '该手机号未注册')
    if (person.company) throw refuse('该用户已加入企业')
    Object.assign(person, { company, role: request.role, registerProveType: 3, joinTime: timeText() })
  },
  update_user_dept_role_web({ userId, role }, { company }) {
    colleague(company, person => person.userId === userId).role = role
  },
  user_set_main({ id }, { company }) {
    const chosen = colleague(company, person => person.userId === id)
    // One pass gives the chosen person 2 and the rest of the staff 3, so a company never ends up
    // with two people marked 2.
    for (const person of staffOf(company)) person.registerProveType = person === chosen ? 2 : 3
  },
  user_delete({ mobile }, { company }) {
    const person = colleague(company, person => person.mobile === mobile)
    // The person stays registered and only loses the company. Their sessions are ended as well, so
    // they have to log in again.
    person.company = undefined
    endSessions(person)
  },

  // A user without a company and a company without an entry in accounts both get 0.
  get_fund_balance_from_bao_sight: (_, { company }) => (company && accounts.get(company)?.balance) ?? 0,
  company_account_detail_by_company_id(request, { company }) {
    if (!company) return null
    if (company.id !== request.companyId) throw refuse('只能查询本公司的账户')
    // For a company without an entry the spread adds nothing, and the answer holds just its name.
    return { companyName: company.name, ...accounts.get(company) }
  },
} satisfies Handlers<Commands>
