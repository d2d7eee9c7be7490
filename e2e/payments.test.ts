/*
 * Drives the payment pages in a browser against a sandbox platform and checks what payers and
 * payees read on them. A journey logs in, reaches a payment through a message or a route with an
 * info parameter, and submits. askSandbox sets up refusals, slow or lost answers, and has to run
 * before the tap that sends the command concerned. Asking it to hurry brings on the outcome that
 * is still pending. Later steps build on the money moved by earlier ones, so the balances checked
 * at the end are sums over the whole journey.
 */
import { expect } from 'vitest'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import {
  anotherPhone,
  askSandbox,
  back,
  enterSmsCode,
  follow,
  gone,
  journey,
  login,
  open,
  page,
  pick,
  see,
  sendAgain,
  tap,
  type,
} from './support.ts'

const SENT = '指令已发出，请等待银行处理结果或稍后在交易明细中查询'
const ACCOUNT = 'pages/sellerCenter/shopManage/accountInfo'

/**
 * Needs a form that is already filled in, and returns right after the confirmation without waiting
 * for an outcome. The caller has to check what follows, be it the notice in SENT, a failure or a
 * changed order.
 */
async function submit(): Promise<void> {
  await tap('提交')
  await see('是否确认提交信息?')
  await tap('确定')
}

/**
 * Counts at once, without waiting for the text to appear. Call it after a see() that shows the
 * list has loaded, or it may count zero.
 */
const countOf = (text: string) => page.getByText(text).filter({ visible: true }).count()

journey('a seller secures the order that he confirms, and a lost answer is no failure', async () => {
  await login('13800000003')
  await follow('000012待您确认')
  await tap('卖家订单确认')
  await tap('确定')
  await see('履约金缴纳', '北岭钢铁贸易有限公司', '000012', '5,000.00元', '2,000,000.00元')

  // Without paying, the order stays as it was. A user without the right to see the balance can still pay.
  await back()
  await askSandbox('next', { command: 'get_account_amount_bank', code: 403 })
  await tap('卖家订单确认')
  await tap('确定')
  await see('北岭钢铁贸易有限公司', '5,000.00元')
  // With silent and after together the payment is carried out and its answer is lost. The page
  // can't know the outcome, so it must say that the payment may have succeeded and must not call
  // it failed.
  await askSandbox('next', { command: 'cost_performance_amount_bank', silent: true, after: true })
  await submit()
  await see('未收到平台答复，履约金缴纳可能已经成功。')
  await gone('缴纳失败')
  await tap('确定')
  await back()
  // The order is decided, so it has no buttons any more.
  await see('订单确认', '执行中')
  await gone('卖家订单确认')
  await back()
  // The message still stands in the list, but its order has been decided, so opening it a second
  // time must lead to a notice and not to another payment.
  await tap('000012待您确认')
  await see('该订单已处理')

  await open(ACCOUNT)
  // The lost answer did move the money: 2,000,000.00 less the 5,000.00 deposit leaves
  // 1,995,000.00. The single entry for the order below shows that it was taken once.
  await see('1,995,000.00')
  await open('pages/sellerCenter/shopManage/accountList')
  await see('履约金冻结', '5,000.00')
  expect(await countOf('000012')).toBe(1)

  // A message of the platform may name no order.
  const info = encodeURIComponent('{"amt":"1000","resourceCodeList":null}')
  // Amounts in the info parameter and in the sandbox are in hundredths of a yuan, so "1000" reads
  // 10.00元. A null list of orders must become a dash.
  await open(`pages/sellerCenter/shopManage/performancePayment?info=${info}`)
  await see('交易金额：10.00元', '关联单号：-')
})

journey(
  "a buyer orders at once: what the account can't cover is tried again from the form, what is paid is not",
  async () => {
    const fillIn = async (weight: string) => {
      await follow('可立即购买')
      await type('重量', weight)
      await type('数量', '2')
      await type('买家料场', '江宁一厂')
      await type('收货地', '南京江宁')
    }
    await login('13800000002')
    await fillIn('42')
    // The first deposit is 3,000,000.00元, more than the account holds, and the second is
    // 1,234.56元. The form is filled in once before the loop: the second round orders from what the
    // failed first round left in it.
    for (const amt of [300_000_000, 123_456]) {
      await askSandbox('deposit', { amt })
      await tap('立即下单')
      await tap('确定')
      await see('履约金缴纳', '交易金额')
      // Nobody can leave before the answer: the form below would order again.
      await askSandbox('next', { command: 'cost_performance_amount_bank', slow: 60_000 })
      await submit()
      await back()
      // The first hurry brings the delayed answer, which only says that the order went to the
      // bank. The second one further down lets the bank finish, and only then is there a success
      // or a failure.
      await askSandbox('hurry')
      await see(`履约金缴纳${SENT}`)
      await askSandbox('hurry')
      if (amt > 200_000_000) {
        await see('缴纳失败', '账户可用余额不足')
        await tap('确定')
        await back()
        await see('立即购买', '江宁一厂')
      }
    }
    await see('缴纳成功', '青禾钢结构有限公司', '履约金缴纳', '1,234.56元')
    await back()
    await see('我的消息')

    await login('13800000003')
    await follow('待您确认')
    // The amount follows the weight and not the count: 42 tons at 3,380.00 make 141,960.00.
    await see('热轧卷板', '141,960.00', '卖家订单确认')

    // A further trade against the same listing is paid and stored while the bank is still at work on the last one.
    await login('13800000002')
    // There is no hurry inside this loop, so the second trade is submitted while the payment of
    // the first is still pending. One hurry after the loop settles both.
    for (const weight of ['4', '5']) {
      await fillIn(weight)
      await askSandbox('deposit', { amt: 50_000 })
      await tap('立即下单')
      await tap('确定')
      await see('500.00元')
      await submit()
      await see(`履约金缴纳${SENT}`)
    }
    await askSandbox('hurry')
    await login('13800000003')
    await open('pages/sellerCenter/publishResource/index?activeTab=1')
    // Three orders of 2 rolls make 6, and 42 + 4 + 5 tons make 51.000. The order whose deposit
    // failed must not be counted.
    await see('已售量：6卷/51.000吨')
  },
)

journey(
  'a buyer freezes one balance, pays a part of another, and confirms what is frozen: the seller has it',
  async () => {
    await login('13800000018')
    await open('pages/Home/MsgList')
    const [order] = /XS\d+/.exec((await page.getByText('尾款待缴纳').textContent())!)!
    await tap('尾款待缴纳')
    await see('尾款缴纳', '订单已付金额：17,123.05元', '325,337.99元', '325337.99')
    // One cent more than the 325,337.99 due, the smallest excess that has to be refused.
    await type('交易金额：', '325338')
    await see('交易金额不能大于订单待付金额')
    await type('交易金额：', '125337.99')
    await submit()
    await see(`尾款缴纳${SENT}`)
    await askSandbox('hurry')
    await see('缴纳成功', '125,337.99元')

    await follow('的尾款待支付')
    await see('尾款支付', '货款金额：', '服务费金额：164.38元', '195,202.79元')
    await type('交易金额：', '2.34')
    await tap('提交')
    await see('请输入验证码')
    // A wrong code on purpose. After the failure the right one is typed into the same form,
    // without asking for another message.
    await enterSmsCode('短信验证码：', '135790')
    await submit()
    await see('支付失败', '短信验证码错误')
    await tap('确定')
    await type('短信验证码：', SMS_CODE)
    // The session ends on the payment itself. After the new login the form must still hold its
    // amount and code, because the journey submits again without typing anything.
    await askSandbox('next', { command: 'cost_retainage_pay_amount_bank', code: 401 })
    await submit()
    await see('登录过期，请重新登录')
    await type('登录密码', 'Steel2026')
    await tap('我已阅读并同意遵守')
    await tap('登录')
    await gone('登录密码', '支付失败')
    await tap('提交')
    await see('支付2.34元，是否确认提交信息?')
    await tap('确定')
    await see(`尾款支付${SENT}`)
    await askSandbox('hurry')
    await see('支付成功', '卖方账户名称：北岭钢铁贸易有限公司', '2.34元')

    await open('pages/sellerCenter/orderManage/index')
    await tap('筛选')
    await tap('创建时间')
    await pick('2016')
    await type('订单编号', order)
    await tap('查询')
    await tap('查看订单', { near: order })
    await tap('付款信息')
    await tap('支付确认')
    await see('卖方账户名称：北岭钢铁贸易有限公司', '尾款缴纳', '125,337.99元', '履约金缴纳', '17,123.05元')
    await tap('确认支付')
    await see('请至少勾选一条明细!')
    await askSandbox('next', { command: 'get_pay_confirm_fee_info', code: 500, mess: '系统繁忙' })
    await tap('全选')
    // The total is 125,337.99 + 17,123.05 = 142,461.04. It comes from the ticked items, so it
    // shows even when the request for the fee fails and the fee is a dash.
    await see('系统繁忙', '交易金额合计：142,461.04元', '服务费：-')
    await enterSmsCode('短信验证码：')
    // The fee is asked for once more. It stops nobody.
    await askSandbox('next', { command: 'get_pay_confirm_fee_info', code: 500, mess: '系统繁忙' })
    await tap('确认支付')
    await see('服务费未能算出。向卖方北岭钢铁贸易有限公司支付142,461.04元，是否确认提交信息?')
    await tap('取消')
    await askSandbox('next', { command: 'pay_amount_bank_confirm', silent: true })
    await tap('确认支付')
    await see('向卖方北岭钢铁贸易有限公司支付142,461.04元，是否确认提交信息?', '服务费：113.97元')
    await tap('确定')
    await see('款项可能已经支付')
    await tap('确定')
    // The answer for one item comes after that for both, and is dropped.
    await askSandbox('next', { command: 'get_pay_confirm_fee_info', slow: 60_000 })
    const first = page.getByRole('checkbox', { name: '选择' }).first()
    // Two taps untick the item and tick it again, so the request for one item is overtaken by the
    // one for both. The pause after the hurry gives the late answer time to do harm before the
    // total is read again.
    await first.tap()
    await first.tap()
    await see('交易金额合计：142,461.04元')
    await askSandbox('hurry')
    await page.waitForTimeout(300)
    await see('交易金额合计：142,461.04元')
    await sendAgain('确认支付')
    await see('操作成功')
    // The card on the page below has been loaded again.
    await see('已付款金额（元）：142,461.04', '尾款支付确认', '履约金支付')
    await gone('取消缴纳')

    await login('13800000019')
    await open(ACCOUNT)
    // 2,000,000.00 plus the 142,461.04 confirmed and the 2.34 paid before. A payment that was made
    // twice or got lost would change this sum.
    await see('2,142,463.38')
  },
)

journey('a seller pays the deposits of a listing and of the shop, and the service fee of an order', async () => {
  await login('13800000019')
  await open('pages/sellerCenter/publishResource/index')
  await tap('选择中厚板30×2200×9000')
  await tap('批量上架')
  await tap('确定')
  await see('商品诚信金缴纳', '800.00元')
  await submit()
  await see('缴纳成功', '诚信金缴纳', '800.00元')
  await back()
  await see('我的资源')
  await gone('30×2200×9000')
  await tap('已上架')
  await see('30×2200×9000')

  await askSandbox('next', { command: 'get_account_amount_bank', code: 500, mess: '系统繁忙' })
  await follow('诚信金待缴纳')
  await see('店铺诚信金缴纳', '账户信息加载失败：系统繁忙')
  await tap('提交')
  await see('未查询到待付金额')
  await tap('重新加载')
  await see('50,000.00元')
  // The answer is the result, and may take a while.
  await askSandbox('next', { command: 'cost_shop_faith_bank_account', slow: 60_000 })
  await submit()
  await see(`店铺诚信金缴纳${SENT}`)
  // Going back while the answer is pending must not leave the page, since the result is expected
  // on it right afterwards.
  await back()
  await askSandbox('hurry')
  await see('缴纳成功', '50,000.00元')
  await back()
  await tap('诚信金待缴纳')
  await see('店铺诚信金已缴纳')
  await open('pages/sellerCenter/shopManage/shopCreditpayment')
  await tap('提交')
  await see('未查询到待付金额')

  await follow('的服务费待支付')
  await see('164.38')
  await enterSmsCode('短信验证码：')
  await submit()
  await see(`尾款支付${SENT}`)
  await tap('关闭')
  await see('我的消息')
  await open(ACCOUNT)
  // 2,000,000.00 less 800.00 for the listing, 50,000.00 for the shop and 164.38 for the service
  // fee.
  await see('1,949,035.62')
})

journey('two colleagues pay the same balance: the second is shown what has changed', async () => {
  await login('13800000018')
  await open('pages/Home/MsgList')
  const [order] = /XS\d+/.exec((await page.getByText('尾款待缴纳').textContent())!)!
  await tap('尾款待缴纳')
  await see('325337.99')

  const colleague = await anotherPhone()
  // The callback runs on the second phone while the first keeps its form open with 325337.99 in
  // it. The colleague stops at the last question without confirming, so 200,000.00 is still due
  // when the first phone goes on.
  await colleague(async () => {
    await login('13800000002')
    const info = encodeURIComponent(JSON.stringify({ resourceCodeList: [order] }))
    await open(`pages/sellerCenter/shopManage/balancePayment?info=${info}`)
    await see('325337.99')
    await type('交易金额：', '125337.99')
    await submit()
    await see(`尾款缴纳${SENT}`)
    // While the bank is working, whoever pays again is told. Then he sees what is left.
    await open(`pages/sellerCenter/shopManage/balancePayment?info=${info}`)
    await tap('提交')
    await see('上次支付125,337.99元还没有结果，可能已经成功。')
    await askSandbox('hurry')
    await open(`pages/sellerCenter/shopManage/balancePayment?info=${info}`)
    await see('200,000.00元', '200000.00')
    await tap('提交')
    await see('上次支付125,337.99元已成功。缴纳200,000.00元，是否确认提交信息?')
  })

  await submit()
  await see('订单信息已更新：待付金额由')
  await tap('确定')
  // The new amount due is known now, but the field still holds 325337.99. It is refused against
  // the 200,000.00 that is left until a smaller amount is typed.
  await tap('提交')
  await see('交易金额不能大于订单待付金额')
  await type('交易金额：', '200000')
  await submit()
  await see(`尾款缴纳${SENT}`)
  await askSandbox('hurry')
  await see('缴纳成功', '200,000.00元')
})

journey('on a small phone a payment opens where the amount is entered', async () => {
  await page.setViewportSize({ width: 360, height: 480 })
  await login('13800000018')
  await follow('的尾款待支付')
  await see('195202.79')
  const bottomOf = async (label: string) => {
    const { y, height } = (await page.getByLabel(label).boundingBox())!
    return y + height
  }
  const bar = (await page.getByRole('button', { name: '提交', exact: true }).boundingBox())!
  // Polled because the page may still be scrolling. The lower edge of the code field has to lie
  // above the upper edge of the submit bar, or the bar would cover it.
  await expect.poll(() => bottomOf('短信验证码：')).toBeLessThan(bar.y)
})
