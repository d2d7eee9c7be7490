/*
 * Checks which message comes first when a form is filled in wrongly, by changing a few fields of
 * one valid entry. The order of `newPasswordChecks` decides this.
 */
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { newPasswordChecks, type FormName, type NewPassword } from './newPassword'
import { PASSWORD_REFUSED } from './password'

const whole: NewPassword = { phone: '13900000001', phoneCode: '2468', pwd: 'Steel2026', pwdConfirm: 'Steel2026' }

// With the code '246' and no password, 'change' complains of the code, which is checked earlier.
// 'forgotten' has no second password field, so an empty `pwdConfirm` passes, and an empty phone is
// called incorrect, not missing.
test.each<[FormName, Partial<NewPassword>, string | undefined]>([
  ['registration', {}, undefined],
  ['registration', { phone: '' }, '手机号不能为空'],
  ['registration', { phone: '12900000001', phoneCode: '' }, '手机号不正确'],
  ['registration', { phone: '11900000001' }, '手机号不正确'],
  ['change', { phoneCode: '246', pwd: '' }, '手机验证码不正确'],
  ['change', { pwd: '' }, '密码不能为空'],
  ['change', { pwd: 'steelworks' }, PASSWORD_REFUSED],
  ['change', { pwd: 'Steel2027' }, '设置密码和确认密码不一致'],
  ['forgotten', { phone: '11900000001', pwdConfirm: '' }, undefined],
  ['forgotten', { phone: '' }, '手机号不正确'],
  ['forgotten', { pwd: '' }, PASSWORD_REFUSED],
])('%s with %j: %s', (name, entered, mistake) => {
  expect(firstWrong({ ...whole, ...entered }, newPasswordChecks(name))?.text).toBe(mistake)
})
