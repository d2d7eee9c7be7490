/** The value of a form field. */
type FieldValue = string | number | null | undefined

/** What can be wrong with a field: the text to show, and when. */
type Rule = readonly [text: string, isWrong: (value: FieldValue) => boolean]

/**
 * The check of one field: calls back once, with the error to show or with nothing. `fieldChecks` has its rules for a form.
 */
export interface Validator {
  (rule: unknown, value: FieldValue, callback: (error?: Error) => void): void
  readonly rules: readonly Rule[]
}

function validator(...rules: Rule[]): Validator {
  const check = (_: unknown, value: FieldValue, callback: (error?: Error) => void): void => {
    const broken = rules.find(([, isWrong]) => isWrong(value))
    if (broken) callback(new Error(broken[0]))
    else callback()
  }
  return Object.assign(check, { rules })
}

/**
 * The rules of a validator as checks of a form:
 * `useForm(data, [['code', '请输入'], ...fieldChecks('code', validateCode)])`.
 */
export const fieldChecks = <Field extends string>(field: Field, { rules }: Validator) =>
  rules.map(
    ([text, isWrong]) => [field, text, (form: { [Name in Field]?: FieldValue }) => isWrong(form[field])] as const,
  )

/** An empty field passes: the form itself says which fields are required. */
const unlike =
  (allowed: RegExp) =>
  (value: FieldValue): boolean =>
    !!value && !allowed.test(String(value))

/** An empty field is not zero. Whether it may be empty is another check. */
export const isZeroAmount = (value: FieldValue): boolean => value !== '' && Number(value) === 0

export const identityReg = /^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

// What a phone number looks like differs from form to form, on purpose.
export const phoneReg = /^1\d{10}$/
export const mobileReg = /^1[3-9]\d{9}$/
export const wideMobileReg = /^1[13-9]\d{9}$/
export const elevenReg = /^.{11}$/

/** A count of pieces. An empty one passes. */
export const countReg = /^\d{0,6}$/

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

export const isMobile = matches(/^(\+86|0086)?1[3-9]\d{9}$/)

// Validators

export const isPrice = validator(
  ['金额请保留13位正整数,2位小数', value => !isDecimal(value, 13, 2)],
  ['金额不能为0', isZeroAmount],
)

/** Unlike `isPrice` it refuses null and undefined. */
export const isUnitPrice = validator(
  ['金额请保留6位正整数,2位小数', value => value == null || !isDecimal(value, 6, 2)],
  ['金额不能为0', isZeroAmount],
)

/** The checks of a form for an amount with at most `whole` digits before the point. An empty one passes. */
export const amountChecks = <Field extends string>(field: Field, whole: 6 | 13) =>
  fieldChecks(field, whole === 6 ? isUnitPrice : isPrice)

/** Counts an empty field as zero. */
export const isZero = validator(['不能为0', value => Number(value) === 0])

/** Refuses "0" alone: "0.000" passes. */
export const isZeroWeight = validator(['重量不能为0', value => String(value).trim() === '0'])

/** Refuses zero however it is written, and lets an empty field pass. */
export const validZero = validator(['不能为0', value => String(value).includes('0') && Number(value) === 0])

/** Whole numbers only. `isNumber` of `utils` tells numbers from texts. */
export const isNumber = validator(['请输入正整数', value => !isInteger(value)])

export const isNum = validator(['最多为6位正整数', unlike(countReg)])

export const isIdentity = validator(['请输入正确的身份证号码', unlike(identityReg)])

export const isMobilePhone = validator(['请输入正确的手机号码', unlike(mobileReg)])

export const validatePhone = validator(['手机号码格式不正确', unlike(phoneReg)])

export const validateCode = validator(['短信验证码格式不准确', unlike(/^\d{6}$/)])

// Passwords

const passwordKinds = [/\d/, /[A-Z]/, /[a-z]/, /[^\dA-Za-z]/]

/** 8 to 20 characters of at least two kinds, none of them Chinese. */
export function validatePassword(value: FieldValue): boolean {
  const password = String(value ?? '')
  if (password.length < 8 || password.length > 20 || !password.trim() || /[\u4E00-\u9FA5]/.test(password)) return false
  return passwordKinds.filter(kind => kind.test(password)).length >= 2
}
