/** Under a field and on the login; the forms that set a password begin their toast with other words. */
export const PASSWORD_TIP = '请输入长度8-20字符，大写字母、小写字母和常见标点符号至少包含2种'
export const PASSWORD_REFUSED = '密码为长度8-20字符，大写字母、小写字母和常见标点符号至少包含2种'

/** Passwords leave the phone only enciphered. */
export async function encipher(password: string): Promise<string> {
  const { encryptByDES } = await import('@/util/cipher')
  return encryptByDES(password)
}
