/** The value of a form field. */
type FieldValue = string | number | null | undefined

/** A check of a form field: calls back once, with the error to show or with nothing. */
export type Validator = (rule: unknown, value: FieldValue, callback: (error?: Error) => void) => void

const validator =
  (refusal: (value: FieldValue) => string | false | undefined): Validator =>
  (_rule, value, callback) => {
    const message = refusal(value)
    if (message) callback(new Error(message))
    else callback()
  }

/** The check as a rule of a `<van-field>`: `:rules="[fieldRule(isPrice, 'onChange')]"`. */
export const fieldRule = (check: Validator, trigger?: 'onBlur' | 'onChange') => ({
  trigger,
  validator(value: FieldValue): string | true {
    let message = ''
    check(undefined, value, error => {
      message = error?.message ?? ''
    })
    return message || true
  },
})

/** An empty field passes: the form itself says which fields are required. */
const pattern = (allowed: RegExp, message: string): Validator =>
  validator(value => (value && !allowed.test(String(value)) ? message : undefined))

/** An empty field is not zero. Whether it may be empty is another check. */
export const isZeroAmount = (value: FieldValue): boolean => value !== '' && Number(value) === 0

export const isPrice = validator(value => {
  if (value && !/^\d{0,13}(\.\d{1,2})?$/.test(String(value))) return '金额请保留13位正整数,2位小数'
  return isZeroAmount(value) && '金额不能为0'
})

/** Unlike `isPrice` it refuses null and undefined. */
export const isUnitPrice = validator(value => {
  if (!/^\d{0,6}(\.\d{1,2})?$/.test(String(value))) return '金额请保留6位正整数,2位小数'
  return isZeroAmount(value) && '金额不能为0'
})

/** Counts an empty field as zero. */
export const isZero = validator(value => Number(value) === 0 && '不能为0')

/** Refuses "0" alone: "0.000" passes. */
export const isZeroWeight = validator(value => String(value).trim() === '0' && '重量不能为0')

/** Refuses zero however it is written, and lets an empty field pass. */
export const validZero = validator(value => String(value).includes('0') && Number(value) === 0 && '不能为0')

export const isNumber = validator(value => !/^\d*$/.test(String(value)) && '请输入正整数')

export const isNum = pattern(/^\d{0,6}$/, '最多为6位正整数')

export const identityReg = /^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

export const isIdentity = pattern(identityReg, '请输入正确的身份证号码')

// What a phone number looks like differs from form to form, on purpose.
export const phoneReg = /^1\d{10}$/
export const mobileReg = /^1[3-9]\d{9}$/
export const wideMobileReg = /^1[13-9]\d{9}$/
export const elevenReg = /^.{11}$/

export const isMobilePhone = pattern(mobileReg, '请输入正确的手机号码')

export const validatePhone = pattern(phoneReg, '手机号码格式不正确')

export const validateCode = pattern(/^\d{6}$/, '短信验证码格式不准确')

/** A check that only says yes or no. The screen has its own message. */
const matches =
  (allowed: RegExp) =>
  (value: FieldValue): boolean =>
    value != null && allowed.test(String(value))

export const isBankCardNo = matches(/^[A-Za-z\d]{1,25}$/)

export const isBankCardName = matches(/^[\u4E00-\u9FA5A-Za-z\d]{1,50}$/)

export const isEmail = matches(/^[\w-]+@[\w-]+(\.[\w-]{2,3}){1,2}$/)

/** Also takes birth years from 2000 to 3999, which `isIdentity` does not. */
export const isIdCard = matches(/^[1-9]\d{5}(18|19|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/)

export const isInteger = matches(/^\d*$/)

/** Whether a number has no sign, and at most so many digits before and after the point. */
export const isDecimal = (value: FieldValue, whole: number, places: number): boolean =>
  new RegExp(`^\\d{0,${whole}}(\\.\\d{1,${places}})?$`).test(String(value ?? ''))

/** The rules of a form for an amount with at most `whole` digits before the point. An empty one passes. */
export const amountChecks = <Field extends string>(field: Field, whole: 6 | 13) =>
  [
    [field, `金额请保留${whole}位正整数,2位小数`, (form: Record<Field, string>) => !isDecimal(form[field], whole, 2)],
    [field, '金额不能为0', (form: Record<Field, string>) => isZeroAmount(form[field])],
  ] as const

export const isMobile = matches(/^(\+86|0086)?1[3-9]\d{9}$/)

const passwordKinds = [/\d/, /[A-Z]/, /[a-z]/, /[^\dA-Za-z]/]

/** 8 to 20 characters of at least two kinds, none of them Chinese. */
export function validatePassword(password: string): boolean {
  if (password.length < 8 || password.length > 20 || !password.trim() || /[\u4E00-\u9FA5]/.test(password)) return false
  return passwordKinds.filter(kind => kind.test(password)).length >= 2
}
