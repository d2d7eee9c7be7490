import { loginApi } from '@/api/loginApi'
import { storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { elevenReg, mobileReg, validatePassword, wideMobileReg } from '@/util/pcValidate'
import { encipher, PASSWORD_REFUSED, PASSWORD_TIP } from './password'

/** What the three forms that set a password ask for. */
export interface NewPassword { phone: string; phoneCode: string; pwd: string; pwdConfirm: string }

export const newPassword = (phone: string): NewPassword => ({ phone, phoneCode: '', pwd: '', pwdConfirm: '' })

export type FormName = 'registration' | 'forgotten' | 'change'

interface Form {
  heading: string
  action: string
  codeLabel: string
  passwordLabel: string
  passwordPlaceholder: string
  /** the second password field; a form without it names no empty fields either */
  confirmPlaceholder?: string
  /** numbers that a code is sent to, and numbers that the form takes */
  codePhone: RegExp
  phone: RegExp
  requestCode: (mobile: string, authCode: string) => Promise<unknown>
}

const askForCode = (type: 0 | 2) => (mobile: string, authCode: string) => loginApi.send_mobile_verification_code({ mobile, type, authCode })

export const FORMS: Record<FormName, Form> = {
  registration: {
    heading: '注册', action: '立即注册', codeLabel: '手机验证码', codePhone: elevenReg, phone: mobileReg, requestCode: askForCode(0),
    passwordLabel: '设置密码', passwordPlaceholder: PASSWORD_TIP, confirmPlaceholder: PASSWORD_TIP,
  },
  forgotten: {
    heading: '忘记密码', action: '提交', codeLabel: '手机验证码', codePhone: wideMobileReg, phone: wideMobileReg, requestCode: askForCode(2),
    passwordLabel: '新密码', passwordPlaceholder: '请输入新密码',
  },
  change: {
    heading: '修改密码', action: '提交', codeLabel: '验证码', codePhone: elevenReg, phone: mobileReg,
    requestCode: (account, authCode) => loginApi.user_check_account({ account, type: 2, authCode }),
    passwordLabel: '设置密码', passwordPlaceholder: '请输入新密码', confirmPlaceholder: '再次确认新密码',
  },
}

/** The first thing that is wrong with a form. */
export function mistakeIn(name: FormName, { phone, phoneCode, pwd, pwdConfirm }: NewPassword): string | undefined {
  const form = FORMS[name]
  const isConfirmed = !!form.confirmPlaceholder
  if (isConfirmed && !phone) return '手机号不能为空'
  if (!form.phone.test(phone)) return '手机号不正确'
  if (phoneCode.length < 4) return '手机验证码不正确'
  if (isConfirmed && !pwd) return '密码不能为空'
  if (!validatePassword(pwd)) return PASSWORD_REFUSED
  if (isConfirmed && pwdConfirm !== pwd) return '设置密码和确认密码不一致'
}

/** Gives an account that exists its new password. Rejects when the platform has not taken it. */
export async function setPassword({ phone: mobile, phoneCode: checkCode, pwd }: NewPassword): Promise<void> {
  const check = await loginApi.check_mobile_code({ checkCode, type: 2, mobile })
  if (check.result !== 'success') {
    toast('修改失败')
    throw check.mess
  }
  const enciphered = await encipher(pwd)
  const { result, mess } = await loginApi.user_forget_password({ checkCode, mobile, pwd: enciphered, confirmPwd: enciphered, type: 2 })
  if (result !== 'success') throw mess
  toast(mess)
  storage.set('phoneNumber', mobile)
}
