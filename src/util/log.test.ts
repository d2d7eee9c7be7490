/*
 * Checks that `maskSecrets` finds secret fields by name, also in a list inside an object, and
 * leaves the others alone.
 */
import { expect, test } from 'vitest'
import { maskSecrets } from './log'

test('what nobody may read is masked, wherever it stands', () => {
  const secrets = {
    password: 'a',
    pwd: 'a',
    confirmPwd: 'a',
    token: 'a',
    code: '246810',
    checkCode: '246810',
    verifyCode: 246810,
    authCode: 'a',
    bankCardNo: 'a',
    cardnbr: 'a',
    cardNumber: 'a',
    idCardNo: 'a',
    idnumber: 'a',
    shareidnbr: 'a',
  }
  const masked = Object.fromEntries(Object.keys(secrets).map(name => [name, '***']))
  // `orderCode` and `provinceCode` only end in code: the pattern wants that word alone or after
  // check, verify, auth or sms.
  const rest = { mobile: '13800000001', orderCode: 'A1', provinceCode: '340000', amount: 5, none: null }
  expect(maskSecrets({ command: 'x', data: [{ ...secrets, ...rest }] })).toEqual({
    command: 'x',
    data: [{ ...masked, ...rest }],
  })
})
