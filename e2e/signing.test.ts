import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  follow,
  gone,
  journey,
  login,
  lookAway,
  open,
  outside,
  page,
  see,
  sendAgain,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/** Goes from the contract to the form with the signers. */
async function prepare(): Promise<void> {
  await tap('发起电子签章')
  await see('合同名称：')
}

/** Taps at once. `tap` would leave a pause between two taps. */
const tapAtOnce = (...names: string[]) =>
  page.evaluate(names => {
    const buttons = [...document.querySelectorAll('button')]
    for (const name of names) buttons.find(button => button.checkVisibility() && button.innerText === name)!.click()
  }, names)

/** The field of the other side, below that of the sender. */
const otherContact = () => page.getByLabel('签署人联系方式：').nth(1)

journey('a company gets its seals, signs a contract and follows it to its end', async () => {
  await login('13800000005')
  await tap('我的')
  await tap('我的电子签章')
  await see('暂未进行个人认证', '暂未进行企业认证', '暂未认证e签宝个人', '暂未认证e签宝企业')
  for (const [first, again, text] of [
    ['个人认证', '个人授权', '个人实名认证'],
    ['企业认证', '企业授权', '企业实名认证'],
  ]) {
    await tap(first)
    await outside('提交', `${text}已完成`)
    await tap(again)
    await outside('提交', '印章授权已完成')
  }
  await see('420102198210093114', '91420100MA1YT00035', '何远签名', '云途物流有限公司公章', '默认印章')
  // An authorisation that has expired can be renewed.
  await gone('企业授权')
  await serveOtherwise('auth_info', { orgExpire: true })
  await lookAway()
  await see('云途物流有限公司公章', '企业授权')
  serveAsUsual()

  await back()
  await tap('我的消息')
  await tap('YD20270101001的货物运输合同')
  await see('合同签署')
  await prepare()
  await see('货物运输合同-系统模板', '青禾钢结构有限公司', '陈立')
  await otherContact().fill('25')
  await tap('提交')
  await see('手机号码的格式错误')
  await otherContact().fill('chen@qinghesteel.com.cn')
  await lookAway()
  await tap('提交')
  await see('发起方主体：云途物流有限公司', '可签署份数：5')
  // Cancelled within one second, so nothing is sent.
  await tapAtOnce('确定', '取消')
  await page.waitForTimeout(400)
  await see('chen@qinghesteel.com.cn')
  await tap('提交')
  await tap('确定')
  await see('电子签章发起成功', '我的消息')

  await open('pages/Home/electronicSeal/index')
  await tap('合同记录')
  await see('YD20270101001', '签署中', '何远、陈立', '不失效')
  await tap('催签')
  await tap('提交')
  await see('催签成功')
  await see('我发起的')
  await tap('延期')
  await tap('提交')
  await see('延期日期不能为空！')
  await tap('延期至：')
  await tap('确认')
  await tap('提交')
  await see('延期成功')
  await gone('不失效')
  await tap('签署链接')
  await tap('何远 - 13800000005')
  await outside('提交', '何远已签署')
  await see('我发起的')
  await askSandbox('hurry')
  await lookAway()
  await see('已完成')
  await gone('撤回')
  await outside('下载', '已签署：')

  await tap('所有合同')
  await see('YD20261201007', 'YD20270101001')
})

journey('a start uses up a signature, and without one it is refused', async () => {
  await login('13800000006')
  await tap('我的')
  await tap('我的消息')
  // A tap before the page has loaded everything waits for that.
  await askSandbox('next', { command: 'start_sign_button_permission', slow: 60_000 })
  await askSandbox('next', { command: 'e_sign_info_signer_contract', code: 500, mess: '系统繁忙' })
  await tap('JM20270101001的竞卖成交合同已生成，请核对后发起签署。')
  await tap('发起电子签章')
  await askSandbox('hurry')
  await see('重新加载')
  await lookAway()
  await see('北岭钢铁贸易有限公司')
  await tap('提交')
  await see('可签署份数：1')
  // The answer is lost. The contract page shows whether the signature can still be started.
  await askSandbox('next', { command: 'e_sign_info_start_sign', silent: true, after: true, slow: 60_000 })
  const starts = sentWith('e_sign_info_start_sign')
  await tap('确定')
  // The page can't be left while it is being sent, so that it isn't started twice.
  await expect.poll(() => starts.length, { timeout: 10_000 }).toBe(1)
  await back()
  await page.waitForTimeout(500)
  await see('可签署份数：1')
  await askSandbox('hurry')
  await see('电子签章可能已经发起并计入份数')
  await tap('稍后查看')
  await see('北岭钢铁贸易有限公司', '提交')
  await gone('可签署份数')
  await tap('提交')
  await see('可签署份数：0')
  await sendAgain('确定')
  await see('该合同正在签署中')
  // The other side finds what waits for it, although somebody else has started it.
  const otherSide = await anotherPhone()
  await otherSide(async () => {
    await login('13800000003')
    await open('pages/Home/electronicSeal/index?records=true')
    await see('JM20270101001', '签署链接')
  })

  await open('pages/Home/electronicSeal/index?records=true')
  await tap('撤回')
  await tap('提交')
  await see('撤销原因不能为空！')
  await type('撤销原因：', '价格有误')
  await tap('提交')
  await see('撤销成功')
  await see('已撤销')
  await gone('撤回', '催签')

  // Without the loaded contract and its template no signature can be started.
  await askSandbox('next', { command: 'getPreviewDetail', code: 500, mess: '系统繁忙', times: 3 })
  await askSandbox('next', { command: 'preview_detail_4mobile', code: 500, mess: '系统繁忙', times: 2 })
  const previews = sentWith('preview_detail_4mobile')
  await follow('JM20270101001的竞卖成交合同已生成，请核对后发起签署。')
  await tap('发起电子签章')
  await expect.poll(() => previews.length, { timeout: 10_000 }).toBe(2)
  await see('系统繁忙')
  await prepare()
  await tap('提交')
  await see('可签署份数：0')
  await sendAgain('确定') // The answer to the first start never came.
  await see('可签署份数不足')
  await tap('取消')
  await see('北岭钢铁贸易有限公司', '提交')
})

journey('a natural person signs the agreement of a buyer, and may then supply him', async () => {
  await login('13800000009')
  await tap('我的')
  await tap('求购大厅')
  await tap('重置')
  await see('滦岭钢铁有限公司')
  await tap('立即供货', { near: '滦岭钢铁有限公司' })
  await tap('去签署')
  await see('协议签署')
  await prepare()
  await see('反向开票协议-滦岭钢铁有限公司', '发起方：', '孙建国')
  await tap('提交')
  await tap('确定')
  await see('电子签章发起成功', '立即供货')
  await tap('重置')
  await tap('立即供货', { near: '滦岭钢铁有限公司' })
  await see('存在签署中的同意反向开票协议，请签署后再执行此操作')
  await tap('去签署')
  await see('反向开票协议-滦岭钢铁有限公司', '签署中')
  await gone('所有合同')
  await tap('签署链接')
  await tap('孙建国 - 13800000009')
  await outside('提交', '孙建国已签署')
  await askSandbox('hurry')

  await open('pages/Home/My')
  await tap('求购大厅')
  await tap('重置')
  await see('滦岭钢铁有限公司')
  await tap('立即供货', { near: '滦岭钢铁有限公司' })
  await see('我的开票额度')
  expect(page.url()).toContain('resourceSubmit')
})
