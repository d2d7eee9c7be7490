/*
 * Delays one save request to see how the contact form holds up while an answer is pending. The
 * first journey tries to edit and leave the form, then lets the save finish; the second reloads in
 * mid-request and submits the same contact again. Both arrange the delay before tapping submit,
 * because it applies to the next matching command.
 */
import { expect } from 'vitest'
import { askSandbox, back, gone, journey, login, open, page, see, tap, type } from './support.ts'

const SAVE = 'save_company_contact'
const NAME = '姓名'

async function fillContact(): Promise<void> {
  await tap('添加联系人')
  await type(NAME, '田野')
  await type('手机号', '13800000099')
}

journey(
  'while something is sent, nothing can be tapped, typed or left; after ten seconds the app says why',
  async () => {
    await login('13800000001')
    await open('pages/contactsManage/contactsList')
    await fillContact()
    await askSandbox('next', { command: SAVE, slow: 60_000 })
    await tap('提交')
    await see('正在处理，请稍候')
    const name = page.getByLabel(NAME)
    // Raw touches at coordinates skip the waiting of a locator tap, so they land on whatever
    // covers the field.
    const { x, y } = (await name.boundingBox())!
    await page.touchscreen.tap(x + 5, y + 5)
    await page.keyboard.type('一')
    await page.touchscreen.tap(200, 60)
    await back()
    expect(await name.inputValue()).toBe('田野')
    await see('网络较慢，请耐心等待')
    await askSandbox('hurry')
    await gone('正在处理，请稍候', '提交')
    await see('田野')
  },
)

journey('who reads that something may have been done finds it on the phone after a restart, too', async () => {
  await login('13800000001')
  await open('pages/contactsManage/contactsList')
  await fillContact()
  await askSandbox('next', { command: SAVE, slow: 60_000 })
  await tap('提交')
  await see('正在处理，请稍候')
  // Drops the page's memory, so the later warning must rest on something that outlived the reload.
  await page.reload()
  await see('添加联系人')
  await fillContact()
  await tap('提交')
  await see('未收到平台答复，可能已经成功。', '确定再次提交？')
})
