import type { CodePurpose } from '../../src/api/commands/login.ts'
import { refuse } from '../contract.ts'
import { newId } from './basics.ts'

/** Nobody gets an SMS here: every code is this one. */
export const SMS_CODE = '246810'

const sent = new Set<string>()

export function sendCode(mobile: string, type: CodePurpose): void {
  sent.add(`${type} ${mobile}`)
}

/** A code counts for the number and the purpose that it was sent for. */
export function checkCode(mobile: string, type: CodePurpose, code: string | undefined): void {
  if (code !== SMS_CODE || !sent.has(`${type} ${mobile}`)) throw refuse('短信验证码错误')
}

const latestOf = ({ userId }: { userId: number }): string => `latest of ${userId}`

/** The custody bank's codes count for the `smsid` that it answered. */
export function sendBankCode(user: { userId: number }): string {
  const smsid = `SMS${newId()}`
  sent.add(smsid).add(latestOf(user))
  return smsid
}

export function checkBankCode({ smsid, verifyCode }: { smsid: string; verifyCode: string }): void {
  if (verifyCode !== SMS_CODE || !sent.has(smsid)) throw refuse('短信验证码错误')
}

/** Where the payment names none, it is the user's latest. */
export const checkLatestBankCode = (user: { userId: number }, verifyCode: string): void =>
  checkBankCode({ smsid: latestOf(user), verifyCode })
