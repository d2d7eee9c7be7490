/*
 * Handles sign-in, registration, password and mobile changes, and the codes sent for them. For
 * most purposes the steps are: fetch a slider puzzle, solve it for an auth code, spend that to
 * have a code sent, and hand the received code in with the final form. The slider, code, session
 * and people modules keep the state between these calls.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { CodePurpose } from '../../src/api/commands/login.ts'
import { decipher } from '../cipher.ts'
import { found, type Handlers, need, refuse, Reply } from '../contract.ts'
import { checkCode, sendCode } from '../world/codes.ts'
import { addPerson, findPerson, type Person } from '../world/people.ts'
import { openSession } from '../world/sessions.ts'
import { newPuzzle, solvePuzzle, spendAuthCode } from '../world/slider.ts'

/** New company users and cancellations: the app asks for these codes without a slider check. */
const WITHOUT_SLIDER: CodePurpose[] = [4, 11, 12]

const account = (mobile: string): Person => found(findPerson(mobile), '该手机号未注册')

function mustBeFree(mobile: string): void {
  if (findPerson(mobile)) throw refuse('该手机号已注册')
}

/**
 * The two entries are compared as they were sent, still enciphered, and only then is one
 * deciphered.
 */
function newPassword({ pwd, confirmPwd }: { pwd: string; confirmPwd: string }): string {
  if (pwd !== confirmPwd) throw refuse('设置密码和确认密码不一致')
  return decipher(pwd)
}

export const login = {
  user_login(form) {
    // The required field depends on the way of signing in: type 2 needs a code, any other type a
    // password.
    need(form, 'accountNo', 'loginType', form.loginType === 2 ? 'checkCode' : 'password')
    const person = account(form.accountNo)
    if (form.loginType === 2) checkCode(form.accountNo, 1, form.checkCode)
    else if (decipher(form.password!) !== person.password) throw refuse('手机号或密码错误')
    return openSession(person)
  },

  send_mobile_verification_code(request) {
    need(request, 'mobile', 'type')
    // The auth code is spent before sending, so a bad one stops the request before a code goes
    // out.
    if (!WITHOUT_SLIDER.includes(request.type)) spendAuthCode(request.authCode)
    sendCode(request.mobile, request.type)
    return true
  },

  user_check_account(request, user) {
    need(request, 'account', 'type', 'authCode')
    // Checked first, so that a wrong number doesn't use up the auth code.
    if (request.account !== user.mobile) throw refuse('手机号与当前账号不一致')
    spendAuthCode(request.authCode)
    sendCode(request.account, request.type)
  },

  check_mobile_code(request) {
    need(request, 'mobile', 'type')
    checkCode(request.mobile, request.type, request.checkCode)
  },

  user_forget_password(form) {
    need(form, 'checkCode', 'mobile', 'pwd', 'confirmPwd', 'type')
    // The code is checked before the account is looked up, so an unregistered number is only
    // reported after a valid code.
    checkCode(form.mobile, form.type, form.checkCode)
    account(form.mobile).password = newPassword(form)
    return new Reply(null, { mess: '密码修改成功，请重新登录' })
  },

  // The form doesn't ask for the kind of user: who registers may found a company.
  user_register(form) {
    need(form, 'mobile', 'code', 'pwd', 'confirmPwd', 'agree', 'type')
    mustBeFree(form.mobile)
    checkCode(form.mobile, form.type, form.code)
    addPerson({ mobile: form.mobile, password: newPassword(form), registerProveType: 2 })
  },

  user_update_mobile(form, user) {
    need(form, 'mobile', 'checkCode', 'type')
    // The code must belong to the new number, which shows that the user can receive messages
    // there.
    mustBeFree(form.mobile)
    checkCode(form.mobile, form.type, form.checkCode)
    user.mobile = form.mobile
  },

  get_image_code() {
    // `checkCode` names the puzzle here, not a code sent to a phone; `auth_image_code` needs it
    // back along with the position `x`.
    const { checkCode, y } = newPuzzle()
    const folder = `//sandbox/platform/api/slider/${checkCode}`
    return { checkCode, y, baseImage: `${folder}/picture.svg`, baseTargetImage: `${folder}/piece.svg` }
  },

  auth_image_code(request) {
    need(request, 'checkCode', 'time', 'x')
    return { authCode: solvePuzzle(request.checkCode, request.x) }
  },
} satisfies Handlers<Commands>
