/*
 * Keeps an inbox of to-do messages for each person in memory, and fills the first ones while the
 * module loads. A note for a company is sent to its staff one by one, so each person gets a
 * separate message with its own id. Messages are put in front as they are sent, so sending order
 * decides their place, not `updateTime`.
 */
import type { TodoMessage } from '../../src/api/records/message.ts'
import { HOUR, newId, now } from './basics.ts'
import { buyer, type Company } from './companies.ts'
import { findPerson, type Person, staffOf } from './people.ts'

/** A to-do message. Some pages can be opened only by one. */
export interface Message extends TodoMessage {
  /** returns a text if its page can't be opened any more */
  closed?: () => string | undefined
}

export type Note = Omit<Message, 'id' | 'readerStatus'> & Partial<Message>

/**
 * Keyed by the person object itself, so a copy of a person would get an empty inbox.
 */
const inboxes = new Map<Person, Message[]>()

/** The latest come first. */
export function messagesOf(person: Person): Message[] {
  // A new inbox is stored at once, because `sendMessage` changes the returned array in place.
  const inbox = inboxes.get(person) ?? []
  inboxes.set(person, inbox)
  return inbox
}

/**
 * The note is spread last, so its own `updateTime` or `readerStatus` replaces the default.
 */
export function sendMessage(to: Person, note: Note): void {
  messagesOf(to).unshift({ id: newId(), readerStatus: 0, updateTime: now(), ...note })
}

/** Sends a message to all users of a company. */
export function tellCompany(company: Company, note: Note): void {
  for (const person of staffOf(company)) sendMessage(person, note)
}

/** The first messages, the oldest first. Those about a record are sent where that record is made. */
const earlier: Note[] = [
  { msgType: '系统通知', simpleContent: '欢迎使用翠岚汇。' },
  {
    msgType: '用户加入',
    simpleContent: '林晓已加入贵公司，请为其分配角色。',
    appJumpUrl: '/pages/employeeManage/employeeList',
  },
  { msgType: '资讯', simpleContent: '年末钢材市场回顾已发布。', appJumpUrl: '/pages/Home/NewsList' },
  {
    msgType: '收货地',
    simpleContent: '请核对贵公司的默认收货地。',
    appJumpUrl: '/pages/addressManage/addressList?pageType=list',
  },
  { msgType: '联系人', simpleContent: '请补充提货联系人的手机号。', appJumpUrl: '/pages/contactsManage/contactsList' },
  { msgType: '密码安全', simpleContent: '您的密码已使用90天，建议修改。', appJumpUrl: '/pages/Home/UpdatePwd' },
  { msgType: '账户信息', simpleContent: '贵公司的额度分配有更新。', appJumpUrl: '/pages/accountManage/index' },
  { msgType: '认证审核', simpleContent: '贵公司的企业认证已通过审核。', appJumpUrl: '/pages/Home/AuthList' },
  {
    msgType: '系统通知',
    simpleContent:
      '为提升结算和开票的速度，平台将于本周六22:00至次日6:00升级。升级期间可以浏览资源和查询订单，' +
      '但不能下单、付款、签收和开票；已提交的付款不受影响，到账时间顺延至升级结束后。给您带来不便，敬请谅解。',
  },
  { msgType: '协议更新', simpleContent: '《隐私政策》有更新，请查阅。', appJumpUrl: '/pages/Login/privacyInfo' },
  {
    msgType: '资料补充',
    simpleContent: '请补充江宁一厂的收货时间和卸货要求。',
    appJumpUrl: '/pages/addressManage/addressList?pageType=list',
    // Returns its text unconditionally, so this message is closed from the start.
    closed: () => '该事项已由林晓处理',
  },
  {
    msgType: '订单提醒',
    simpleContent: '贵公司有执行中的订单，请安排提货。',
    appJumpUrl: '/pages/sellerCenter/orderManage/index?tabIndex=1&orderUserType=0',
  },
]

earlier.forEach((note, index) => {
  // Age counts down from 12 to 1: the first note is dated 144 hours back, the last 12. The seven
  // oldest get `readerStatus` 1.
  const age = earlier.length - index
  tellCompany(buyer, { ...note, updateTime: now() - age * 12 * HOUR, readerStatus: age > 5 ? 1 : 0 })
})

// Sent after the loop, so it lies on top of this person's inbox.
sendMessage(findPerson('13800000009')!, {
  msgType: '注销申请',
  simpleContent: '您申请注销认证和存管账户，请用银行预留手机号验证。',
  appJumpUrl: '/pages/Login/Vphoneunsubscribe',
})
