/*
 * Runs the app as on a phone, with the plugin calls answered by `beAndroid`, and follows an update
 * from the offer to the installer. The first journey starts with the stored data of a logged-in
 * user and reads in `phone` what the app has stored and opened; the second checks when the app
 * reports its start.
 */
import { expect } from 'vitest'
import { beAndroid } from './android.ts'
import { askSandbox, gone, journey, open, page, see, tap } from './support.ts'

journey('on a phone: an update finds its user logged in, and waits until he has done his work', async () => {
  const user = await askSandbox('log-in', { phone: '13800000001' })
  // Newer than the 1.0.11 that the phone reports as installed, so it is offered.
  const offer = { updateType: 'app', version: '1.0.12', appUrl: 'https://example.com/new.apk' }
  const phone = await beAndroid({ privacyConsent: '1', token: user.token, userInfo: JSON.stringify(user) }, offer)
  await open('pages/sellerCenter/orderManage/index')
  await see('检测到新版本，是否下载？')
  // An older version has stored the user unencrypted.
  await expect.poll(() => JSON.stringify(phone.plain)).not.toMatch(RegExp(`${user.token}|${user.userName}`))
  await tap('确定')

  await tap('查看订单', { near: '000002' })
  await tap('附件信息')
  await tap('上传附件')
  await tap('从相册选择')
  await see('1.jpeg', '2.jpeg')

  // Opened again, the app has the update ready.
  await open('pages/buyerCenter/invoiceManage/index')
  await tap('预览发票', { near: '000002' })
  await expect.poll(() => phone.opened).toEqual([expect.stringMatching(/^\/cache\/documents\/\d+\.png image\/png$/)])
  // He is still at the invoice, so the question must wait until he goes back.
  await gone('检测到已经下载的新版本，是否安装？')
  await tap('返回')
  await see('检测到已经下载的新版本，是否安装？')
  await tap('确定')
  await expect.poll(() => phone.opened[1]).toBe('/cache/updates/1.0.12.apk application/vnd.android.package-archive')
})

journey('an update whose first page is broken does not count as started', async () => {
  const user = await askSandbox('log-in', { phone: '13800000001' })
  const phone = await beAndroid({ privacyConsent: '1', token: user.token, userInfo: JSON.stringify(user) }, {})
  const script = '**/Setting-*.js'
  await page.route(script, route => route.abort())
  await open('pages/Home/Setting')
  await see('页面加载失败，请重试')
  // Checked after the error is on screen: before that, false would prove nothing.
  expect(phone.hasStarted).toBe(false)
  await page.unroute(script)
  await open('pages/Home/Setting')
  await expect.poll(() => phone.hasStarted).toBe(true)
})
