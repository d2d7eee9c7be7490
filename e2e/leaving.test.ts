import { expect } from 'vitest'
import { back, giveUp, gone, journey, login, open, page, see, tap, type } from './support.ts'

const QUESTION = '已填写的内容不会保留，确定离开？'

journey('nobody who has entered nothing is asked before a form closes', async () => {
  await login('13800000001')
  await open('pages/Home/BusinessAuth')
  await see('青禾钢结构有限公司')
  // The second of two quick presses would leave the form behind the list.
  await tap('类型')
  await page.evaluate(() => {
    history.back()
    setTimeout(() => history.back(), 100)
  })
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  await page.waitForTimeout(300)
  await see('企业认证')
  const mail = page.getByLabel('电子邮箱')
  const stored = await mail.inputValue()
  await mail.fill('other@qinghe.cn')
  await mail.fill(stored)
  await tap('物流') // A tag is chosen again at once.
  await back()
  await see('我的购物车')
})

journey('who has entered something is asked before it is gone', async () => {
  await login('13800000001')
  // A choice, then a line from another page.
  await open('pages/market/CreateContract')
  await tap('提货方式')
  await tap('自提')
  await tap('返回')
  await see(QUESTION)
  await tap('取消')
  await see('自提')
  await giveUp()
  await gone('自提')

  await open('pages/market/CreateContract')
  await tap('新增明细')
  await tap('品名：')
  await tap('H型钢')
  await tap('材质：')
  await tap('Q355B')
  await type('规格：', '400×200×8×13×12m')
  await type('数量：', '10')
  await tap('确定')
  await see('H型钢 | Q355B')
  await giveUp()
  await gone('H型钢 | Q355B')

  // A row of a form. The buttons to copy and to delete it are close together.
  await open('pages/buyerCenter/publishPurchase/add')
  await tap('复制')
  await tap('删除', { near: '明细2' })
  await gone('明细2')
  await type('规格', '≥8mm')
  await tap('删除')
  await see('已填写的内容不会保留，确定删除？')
  await tap('取消')
  await see('≥8mm')
  await tap('删除')
  await tap('删除')
  await gone('≥8mm')

  // A sheet, by a tap beside it. Nobody is asked a second time when he leaves the page.
  await open('pages/contactsManage/contactsList')
  await tap('添加联系人')
  await type('姓名', '田野')
  await page.touchscreen.tap(200, 60)
  await see(QUESTION)
  await tap('取消')
  expect(await page.getByLabel('姓名').inputValue()).toBe('田野')
  await page.touchscreen.tap(200, 60)
  await tap('离开')
  await gone('提交')
  await back()
  await see('我的购物车')
})
