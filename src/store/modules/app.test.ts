/*
 * Tests the app store and the session against a fake platform: `answers` maps a command to its
 * data, and a command without an entry is refused. A test fills in answers, calls a method of the
 * store and then looks at the store or at `currentUser()`. Several tests take an answer away, or
 * act while a request is still running, because the store must keep, drop or clear what it knows
 * depending on the order of these events.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { UserRecord } from '@/api/records/user'
import { settleMethods } from '@/config/appConfig'
import avatar from '@/static/avatar.svg'

/**
 * `vi.mock` is moved above the imports, so the object its factory uses has to be moved up too. The
 * fake keeps this one reference, which is why the tests change its keys and never replace it.
 */
const answers = vi.hoisted(() => ({}) as Record<string, unknown>)
vi.mock('@/api/httpRequest', () => ({
  httpRequest: async (command: string) => {
    // Asks for the key, not for a truthy value. The throw rejects the request, as the function is
    // async.
    if (!(command in answers)) throw '系统异常'
    return { code: 200, data: answers[command] }
  },
  ignoreRefusal: () => {},
  reasonText: () => '',
}))
const { getCompanyRoleInfo, useAppStore } = await import('./app')
const { currentUser, HANDLE_LOGIN, storeSession } = await import('../session')

beforeEach(() => {
  setActivePinia(createPinia())
  // Only the stores and the answers start afresh here. A test that reads the session calls
  // `storeSession` first.
  for (const command of Object.keys(answers)) delete answers[command]
})

test.each([
  ['物流供应商', true, false],
  ['拍卖企业', false, true],
  ['钢厂', false, false],
])('a company with the role %s', async (roleType, isLogisticsProvider, isAuctionCompany) => {
  const store = useAppStore()
  // Set beforehand so that the rows with false show that a new role overwrites the old one.
  store.isAuctionCompany = true
  answers.company_detail_no_auth = { roleType }
  await store.getCurrentRoleType()
  expect(store).toMatchObject({ isLogisticsProvider, isAuctionCompany, companyInfo: { roleType } })
})

test.each([
  ['个人', 3],
  ['简易征收户', undefined],
])('the role "%s" has the code %s', async (roleType, code) => {
  // A label without an entry among the role options gives undefined, not an error.
  answers.company_detail_no_auth = { roleType }
  expect(await getCompanyRoleInfo()).toBe(code)
})

test("who wakes his phone without network keeps his company, but the next user doesn't get it", async () => {
  const store = useAppStore()
  const company = { isLogisticsProvider: true, companyInfo: { roleType: '物流供应商' } }
  answers.company_detail_no_auth = company.companyInfo
  await store.getCurrentRoleType()
  // From here on the request is refused, and `loadRole` returns before it writes anything.
  delete answers.company_detail_no_auth
  await store.getCurrentRoleType()
  expect(store).toMatchObject(company)
  store.forgetUser()
  await store.getCurrentRoleType()
  expect(store).toMatchObject({ isLogisticsProvider: false, companyInfo: {} })
})

test('a company counts neither as a seller nor as an auction company until its role has loaded', async () => {
  const store = useAppStore()
  await store.getCurrentRoleType()
  expect(store.isAuctionCompany).toBeUndefined()
  answers.company_detail_no_auth = { roleType: '拍卖企业' }
  await store.getCurrentRoleType()
  expect(store.isAuctionCompany).toBe(true)
})

test("a late answer about the last user's company is dropped", async () => {
  const store = useAppStore()
  answers.company_detail_no_auth = { roleType: '物流供应商' }
  // Not awaited: the request has taken number 1 when `forgetUser` counts on to 2, so its answer no
  // longer matches and is dropped.
  const asked = store.getCurrentRoleType()
  store.forgetUser()
  await asked
  expect(store).toMatchObject({ isLogisticsProvider: false, companyInfo: {} })
})

const buyer = { token: 'b', userId: 1, mobile: '13800000001', portraitUrl: '/old.png', proveType: 1 } as UserRecord
const company = { customerId: 7, proveType: 2, portraitUrl: '/new.png' }

test.each<[string, Record<string, unknown>, () => void, object]>([
  [
    'is laid over the stored one',
    { user_detail: { name: '陈立' } },
    () => {},
    { ...buyer, name: '陈立', portraitUrl: avatar },
  ],
  [
    'keeps what has been stored since',
    { user_detail: { name: '陈立' } },
    () => HANDLE_LOGIN({ bankCardNo: '62' }),
    { ...buyer, name: '陈立', portraitUrl: avatar, bankCardNo: '62' },
  ],
  [
    "brings a company's rights with its role",
    { user_detail: company, company_detail_no_auth: { roleType: '物流供应商' } },
    () => {},
    { ...buyer, ...company },
  ],
  [
    'counts also if the role of his new company is refused',
    { user_detail: company },
    () => {},
    { ...buyer, ...company },
  ],
])("the platform's record of the user %s", async (_, given, meanwhile, stored) => {
  Object.assign(answers, given)
  storeSession(buyer)
  const store = useAppStore()
  const renewed = store.renewUser()
  // Runs while `user_detail` is pending. The bank card survives because `renewUser` stores only
  // what the platform told, not the record it read before asking.
  meanwhile()
  await renewed
  expect(currentUser()).toEqual(stored)
  // Customer 7 and `proveType` 2 differ from the buyer's, so the role is asked for. If that is
  // refused, the company is forgotten, but the record is stored all the same.
  expect(store.isLogisticsProvider).toBe('company_detail_no_auth' in given)
})

const ofCompany = { companyName: '青禾', shopId: 5, businessPermission: '企业认证', bankUserId: 'LF1', taxRate: 13 }
const employee = { ...buyer, ...company, ...ofCompany, portraitUrl: avatar }

test.each<[string, object, object]>([
  ['keeps it if the platform leaves it out', { name: '陈立', customerId: null, shopId: null }, { name: '陈立' }],
  ['gets another shop of it', { shopId: 6 }, { shopId: 6 }],
  [
    'has nothing of it in his next one',
    { customerId: 8, companyName: '云途' },
    {
      customerId: 8,
      companyName: '云途',
      shopId: undefined,
      businessPermission: undefined,
      bankUserId: undefined,
      taxRate: undefined,
    },
  ],
])('who works for a company %s', async (_, user_detail, change) => {
  storeSession(employee)
  Object.assign(answers, { user_detail })
  await useAppStore().renewUser()
  // A null leaves customer 7 and shop 5 in place. Customer 8 instead of 7 means he has left, so
  // the company's fields are emptied before the new ones are laid over them. `toEqual` treats an
  // undefined field like a missing one.
  expect(currentUser()).toEqual({ ...employee, ...change })
})

test('who has been taken out of his company no longer acts for it', async () => {
  storeSession(employee)
  // No customer is told, so 7 stays at first; the change of `proveType` from 2 to 1 alone shows
  // that he has left.
  Object.assign(answers, { user_detail: { proveType: 1 }, company_detail_no_auth: { roleType: '个人' } })
  await useAppStore().renewUser()
  expect(currentUser()).toEqual({ ...buyer, portraitUrl: avatar })
})

test('of two questions at once both wait for the newer answer', async () => {
  answers.company_detail_no_auth = { roleType: '物流供应商' }
  const store = useAppStore()
  // The first request is overtaken and yields false by itself, then takes over the result of the
  // second.
  expect(await Promise.all([store.getCurrentRoleType(), store.getCurrentRoleType()])).toEqual([true, true])
})

test('vehicle types come in the order of their codes', async () => {
  answers.query_car_type = { 12: 'C', 2: 'B', 1: 'A' }
  const store = useAppStore()
  await store.getCarTypeMap()
  expect(store.carTypeMap).toEqual([
    { label: 'A', value: 1 },
    { label: 'B', value: 2 },
    { label: 'C', value: 12 },
  ])
})

test('the built-in banks keep their notes', async () => {
  answers.get_all_lf_bank_code_list = [
    { bankCode: 'ICBC', bankName: '工行' },
    { bankCode: 'NEW', bankName: '新银行' },
  ]
  const store = useAppStore()
  await store.getBankList()
  // 39 built-in banks and NEW. ICBC is already there, and the first entry for a code wins, so its
  // note stays.
  expect(store.settleMethods).toHaveLength(40)
  expect(store.settleMethods.find(bank => bank.value === 'ICBC')?.B2B).toBe('需开通企业支付业务')
  expect(store.settleMethods[39]).toEqual({ value: 'NEW', label: '新银行' })
  expect(settleMethods(), 'for a page').toEqual(store.settleMethods)
  delete answers.get_all_lf_bank_code_list
  // Without an answer the list loaded before is used again, so NEW isn't lost.
  await store.getBankList()
  expect(store.settleMethods, 'the platform was silent').toHaveLength(40)
})
