import { found } from '../contract.ts'
import { newId } from './basics.ts'
import {
  auctioneer,
  builder,
  buyer,
  carrier,
  type Company,
  hauler,
  joiner,
  recycler,
  seller,
  starter,
  wholesaler,
} from './companies.ts'

export interface Person {
  userId: number
  /** the account's name */
  mobile: string
  password: string
  userName: string
  /** 1 natural person, 2 company manager, 3 company employee */
  registerProveType: 1 | 2 | 3
  /** whether the person's own identity is certified; the company has a certification of its own */
  certified: boolean
  company?: Company
  /** in the company */
  role: string
  joinTime: string
  cardNumber: string
  /** at the custody bank, for a natural person's own account */
  bankUserId: string
  bankCardNo: string
  reserveMobile: string
  portraitUrl: string
}

export const people: Person[] = []

export function addPerson(about: Pick<Person, 'mobile' | 'password' | 'registerProveType'> & Partial<Person>): Person {
  const person: Person = {
    userId: newId(),
    userName: '',
    certified: false,
    role: '',
    joinTime: '2026-03-02 09:30:00',
    cardNumber: '',
    bankUserId: '',
    bankCardNo: '',
    reserveMobile: '',
    portraitUrl: '',
    ...about,
  }
  people.push(person)
  return person
}

export const findPerson = (mobile: string): Person | undefined => people.find(person => person.mobile === mobile)

/** Everybody who works for the company; nobody where there is none. */
export const staffOf = (company: Company | undefined): Person[] =>
  people.filter(person => company && person.company === company)

/** The contact of a company. Some companies have no users. */
export const contactOf = (company: Company): Pick<Person, 'userName' | 'mobile'> =>
  staffOf(company)[0] ?? { userName: '王经理', mobile: '13900000200' }

/** The user's company. Refuses if there is none, or if it isn't certified. */
export const companyOf = ({ company }: Person): Company =>
  found(company?.certified ? company : undefined, '请先完成企业认证')

/** 0 not certified, 1 person certified, 2 company certified */
export function proveTypeOf({ certified, registerProveType, company }: Person): 0 | 1 | 2 {
  if (!certified) return 0
  return registerProveType !== 1 && company?.certified ? 2 : 1
}

const password = 'Steel2026'
const MANAGER = { password, registerProveType: 2, certified: true, role: '管理员' } as const
const EMPLOYEE = { password, registerProveType: 3, certified: true, role: '业务员' } as const

addPerson({ ...MANAGER, mobile: '13800000001', userName: '陈立', company: buyer, cardNumber: '320106197904123012' })
addPerson({ ...EMPLOYEE, mobile: '13800000002', userName: '林晓', company: buyer, cardNumber: '320102198809234020' })
addPerson({ ...MANAGER, mobile: '13800000003', userName: '周强', company: seller, cardNumber: '130203197607185015' })
addPerson({ ...EMPLOYEE, mobile: '13800000004', userName: '吴敏', company: seller, cardNumber: '130204199103056020' })
addPerson({ ...MANAGER, mobile: '13800000005', userName: '何远', company: carrier, cardNumber: '420102198210093114' })
addPerson({
  ...MANAGER,
  mobile: '13800000006',
  userName: '沈槐',
  company: auctioneer,
  cardNumber: '310106198002224212',
})
addPerson({ ...MANAGER, mobile: '13800000007', userName: '高苗', company: starter, cardNumber: '370102199306117037' })
addPerson({ ...EMPLOYEE, mobile: '13800000008', userName: '宋宁', company: starter, cardNumber: '33010619950816901X' })
addPerson({
  ...MANAGER,
  mobile: '13800000035',
  userName: '许诺',
  company: wholesaler,
  cardNumber: '430111198809085022',
})
addPerson({ ...MANAGER, mobile: '13800000040', userName: '韩雪', company: recycler, cardNumber: '320111198503174028' })
addPerson({ ...MANAGER, mobile: '13800000025', userName: '顾岚', company: builder, cardNumber: '340202198507166024' })
addPerson({ ...MANAGER, mobile: '13800000026', userName: '谢宁', company: joiner, cardNumber: '330109199001125515' })
addPerson({ ...MANAGER, mobile: '13800000080', userName: '马骁', company: hauler, cardNumber: '340102198612044011' })
addPerson({
  mobile: '13800000009',
  password,
  registerProveType: 1,
  certified: true,
  userName: '孙建国',
  cardNumber: '41010519850127801X',
  bankUserId: `LF${newId()}`,
  bankCardNo: '6222020000000000009',
  reserveMobile: '13800000009',
})
/** certified, but without an account at the custody bank */
addPerson({
  mobile: '13800000020',
  password,
  registerProveType: 1,
  certified: true,
  userName: '王新',
  cardNumber: '340102199704305310',
})
/** works for nobody yet */
addPerson({
  mobile: '13800000011',
  password,
  registerProveType: 3,
  certified: true,
  userName: '罗平',
  cardNumber: '320105199412080036',
})
/** just registered */
addPerson({ mobile: '13800000010', password, registerProveType: 2 })
addPerson({ mobile: '13800000012', password, registerProveType: 1 })
addPerson({ mobile: '13800000013', password, registerProveType: 3, company: buyer, role: '业务员' })

/** users for payments */
addPerson({
  ...EMPLOYEE,
  mobile: '13800000018',
  userName: '孟蕾',
  company: buyer,
  role: '财务',
  cardNumber: '320106199203154021',
})
addPerson({
  ...EMPLOYEE,
  mobile: '13800000019',
  userName: '邱实',
  company: seller,
  role: '财务',
  cardNumber: '130202198911086010',
})

/** Further employees of the buyer, to fill a second page. Nobody can log in as them. */
const colleagues = ['唐静', '邵峰', '钱进', '龚雪', '方圆', '常乐', '尹浩', '段飞', '雷鸣']
for (const [index, userName] of colleagues.entries()) {
  addPerson({
    ...EMPLOYEE,
    mobile: `1380000010${index}`,
    password: '',
    userName,
    company: buyer,
    role: index % 3 ? '业务员' : '仓库管理员',
  })
}
