/** Shown under a field and at the login. The toasts of the forms that set a password begin differently. */
export const PASSWORD_TIP = '请输入长度8-20字符，大写字母、小写字母和常见标点符号至少包含2种'
export const PASSWORD_REFUSED = '密码为长度8-20字符，大写字母、小写字母和常见标点符号至少包含2种'

/** Encrypts a password, as it must be before it is sent. */
export async function encipher(password: string): Promise<string> {
  const { encryptByDES } = await import('@/util/cipher')
  return encryptByDES(password)
}
