/** The value of a form field. */
type FieldValue = string | number | null | undefined

/** An empty field is not zero. Whether it may be empty is another check. */
export const isZeroAmount = (value: FieldValue): boolean => value !== '' && Number(value) === 0

export const identityReg = /^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

// What a phone number looks like differs from form to form, on purpose.
export const phoneReg = /^1\d{10}$/
export const mobileReg = /^1[3-9]\d{9}$/
export const wideMobileReg = /^1[13-9]\d{9}$/
export const elevenReg = /^.{11}$/

/** A missing value is refused, even where an empty text passes. */
const matches =
  (allowed: RegExp) =>
  (value: FieldValue): boolean =>
    value != null && allowed.test(String(value))

export const isBankCardNo = matches(/^[A-Za-z\d]{1,25}$/)

export const isBankCardName = matches(/^[\u4E00-\u9FA5A-Za-z\d]{1,50}$/)

export const isEmail = matches(/^[\w+-]+(\.[\w+-]+)*@([A-Za-z\d-]+\.)+[A-Za-z]{2,}$/)

/** Also takes birth years from 2100 to 3999, which `identityReg` does not. */
export const isIdCard = matches(/^[1-9]\d{5}(18|19|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/)

export const isInteger = matches(/^\d*$/)

/** Whether a number has no sign, and at most so many digits before and after the point. */
export const isDecimal = (value: FieldValue, whole: number, places: number): boolean =>
  new RegExp(`^\\d{0,${whole}}(\\.\\d{1,${places}})?$`).test(String(value ?? ''))

/** The rules of a form for an amount with at most `whole` digits before the point. An empty one passes. */
export const amountChecks = <Field extends string>(field: Field, whole: 6 | 13) =>
  [
    [
      field,
      `金额请保留${whole}位正整数,2位小数`,
      (form: { [Name in Field]?: FieldValue }) => !isDecimal(form[field], whole, 2),
    ],
    [field, '金额不能为0', (form: { [Name in Field]?: FieldValue }) => isZeroAmount(form[field])],
  ] as const

export const isMobile = matches(/^(\+86|0086)?1[3-9]\d{9}$/)

const passwordKinds = [/\d/, /[A-Z]/, /[a-z]/, /[^\dA-Za-z]/]

/** 8 to 20 characters of at least two kinds, none of them Chinese. */
export function validatePassword(password: string): boolean {
  if (password.length < 8 || password.length > 20 || !password.trim() || /[\u4E00-\u9FA5]/.test(password)) return false
  return passwordKinds.filter(kind => kind.test(password)).length >= 2
}
