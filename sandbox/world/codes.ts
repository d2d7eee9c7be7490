import type { CodePurpose } from '../../src/api/commands/login.ts'
import { refuse } from '../contract.ts'
import { newId } from './basics.ts'

/** All SMS codes in the sandbox. */
export const SMS_CODE = '246810'

const sent = new Set<string>()

export function sendCode(mobile: string, type: CodePurpose): void {
  sent.add(`${type} ${mobile}`)
}

/** Refuses a code unless it was sent to this number for this purpose. */
export function checkCode(mobile: string, type: CodePurpose, code: string | undefined): void {
  if (code !== SMS_CODE || !sent.has(`${type} ${mobile}`)) throw refuse('短信验证码错误')
}

const latestOf = ({ userId }: { userId: number }): string => `latest of ${userId}`

/** Sends a code of the custody bank. It is only valid with the returned `smsid`. */
export function sendBankCode(user: { userId: number }): string {
  const smsid = `SMS${newId()}`
  sent.add(smsid).add(latestOf(user))
  return smsid
}

export function checkBankCode({ smsid, verifyCode }: { smsid: string; verifyCode: string }): void {
  if (verifyCode !== SMS_CODE || !sent.has(smsid)) throw refuse('短信验证码错误')
}

/** For payments that send no `smsid`: checks the user's latest code. */
export const checkLatestBankCode = (user: { userId: number }, verifyCode: string): void =>
  checkBankCode({ smsid: latestOf(user), verifyCode })
