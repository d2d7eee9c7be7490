/*
 * Adds an employee through the manager's own screens. It uses a second phone, so the calling
 * journey keeps its login and its page.
 */
import { SMS_CODE } from '../sandbox/world/codes.ts'
import { anotherPhone, login, open, see, tap, type } from './support.ts'

/** On another phone, a manager takes somebody into his company. */
export async function takeIn(phone: string, by: string, role: string): Promise<void> {
  const manager = await anotherPhone()
  await manager(async () => {
    await login(by)
    await open('pages/employeeManage/employeeList')
    await tap('新增')
    await type('手机号', phone)
    await tap('获取验证码')
    await see('手机验证码已发送！')
    // The code is typed only once the app has reported it as sent.
    await type('验证码', SMS_CODE)
    await tap('用户角色')
    await tap(role)
    await tap('确认')
    await see('新增成功')
  })
}
