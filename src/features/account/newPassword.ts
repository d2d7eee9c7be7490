import { reactive } from 'vue'
import { loginApi } from '@/api/loginApi'
import { type Check, useForm } from '@/composables/useForm'
import { elevenReg, mobileReg, validatePassword, wideMobileReg } from '@/util/pcValidate'
import { PASSWORD_REFUSED, PASSWORD_TIP } from './password'

/** The fields of the three forms that set a password. */
export interface NewPassword {
  phone: string
  phoneCode: string
  pwd: string
  pwdConfirm: string
}

export type FormName = 'registration' | 'forgotten' | 'change'

interface Form {
  heading: string
  action: string
  codeLabel: string
  passwordLabel: string
  passwordPlaceholder: string
  /** the placeholder of the second password field; a form without it also has no messages for empty fields */
  confirmPlaceholder?: string
  /** the phone numbers to which a code can be sent, and those that the form accepts */
  codePhone: RegExp
  phone: RegExp
  requestCode: (mobile: string, authCode: string) => Promise<unknown>
}

const askForCode = (type: 0 | 2) => (mobile: string, authCode: string) =>
  loginApi.send_mobile_verification_code({ mobile, type, authCode })

const FORMS: Record<FormName, Form> = {
  registration: {
    heading: '注册',
    action: '立即注册',
    codeLabel: '手机验证码',
    codePhone: elevenReg,
    phone: mobileReg,
    requestCode: askForCode(0),
    passwordLabel: '设置密码',
    passwordPlaceholder: PASSWORD_TIP,
    confirmPlaceholder: '请再次输入密码',
  },
  forgotten: {
    heading: '忘记密码',
    action: '提交',
    codeLabel: '手机验证码',
    codePhone: wideMobileReg,
    phone: wideMobileReg,
    requestCode: askForCode(2),
    passwordLabel: '新密码',
    passwordPlaceholder: '请输入新密码',
  },
  change: {
    heading: '修改密码',
    action: '提交',
    codeLabel: '验证码',
    codePhone: elevenReg,
    phone: mobileReg,
    requestCode: (account, authCode) => loginApi.user_check_account({ account, type: 2, authCode }),
    passwordLabel: '设置密码',
    passwordPlaceholder: '请输入新密码',
    confirmPlaceholder: '再次确认新密码',
  },
}

/** All fields are required, so none has a star. */
export function newPasswordChecks(name: FormName): Check<NewPassword>[] {
  const form = FORMS[name]
  const isConfirmed = !!form.confirmPlaceholder
  return [
    ['phone', '手机号不能为空', ({ phone }) => isConfirmed && !phone],
    ['phone', '手机号不正确', ({ phone }) => !form.phone.test(phone)],
    ['phoneCode', '手机验证码不正确', ({ phoneCode }) => phoneCode.length < 4],
    ['pwd', '密码不能为空', ({ pwd }) => isConfirmed && !pwd],
    ['pwd', PASSWORD_REFUSED, ({ pwd }) => !validatePassword(pwd)],
    ['pwdConfirm', '设置密码和确认密码不一致', ({ pwd, pwdConfirm }) => isConfirmed && pwdConfirm !== pwd],
  ]
}

/** The data and checks of one of these forms, for `NewPasswordForm`. */
export function useNewPassword(name: FormName, phone: string) {
  const data = reactive<NewPassword>({ phone, phoneCode: '', pwd: '', pwdConfirm: '' })
  return { ...FORMS[name], data, ...useForm(data, newPasswordChecks(name)) }
}

export type NewPasswordEntry = ReturnType<typeof useNewPassword>
