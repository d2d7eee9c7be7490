/*
 * Tests what users see of the money in their custody accounts: cards, withdrawals, and amounts
 * that are missing or out of date. The page takes its data from two commands,
 * `get_bank_account_info` and `get_account_amount_bank`, and several stories silence, refuse,
 * delay or empty one or both. An unknown must be shown as unknown and never as a missing account.
 * The sums follow from the steps before them, so a changed amount has to be carried through its
 * story.
 */
import {
  anotherPhone,
  askSandbox,
  back,
  enterSmsCode,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

const ACCOUNT = 'pages/sellerCenter/shopManage/accountInfo'

journey('a natural person looks up his card number, binds another card and withdraws to it', async () => {
  await login('13800000009')
  // The test reads the clipboard itself further down, which the browser allows only with this
  // permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await tap('我的')
  await tap('账户信息')
  await see('孙建国', '工商银行(6222 **** **** 0009)', '￥2,000,000.00', '提现')

  await tap('查询卡号')
  await tap('确定')
  await see('请输入验证码')
  await enterSmsCode('短信验证码：', '135790')
  await tap('确定')
  await see('短信验证码错误')
  await type('短信验证码：', '246810')
  await tap('确定')
  await see('户名：孙建国', '卡号：6222020000000000009')
  await tap('复制全部')
  await see('复制成功')
  // Waits until the clipboard has the whole text. The bank's name is copied along with the two
  // parts checked above.
  await page.waitForFunction(
    async () => (await navigator.clipboard.readText()) === '户名：孙建国 卡号：6222020000000000009 开户行：工商银行',
  )
  await tap('取消')

  await tap('解绑银行卡')
  await see('13800000009')
  await enterSmsCode('短信验证码：')
  await tap('确定')
  await see('是否确认解绑银行卡?')
  await tap('确定')
  await see('解绑银行卡成功!', '绑定银行账户：-')
  await gone('查询卡号')

  await tap('绑定银行卡')
  await type('银行卡号', '6217 0000 0000 0000 010')
  // Moving to the next field sets off the search for the card's bank.
  await tap('验证码')
  await see('建设银行')
  // The name of one card's bank is never sent with another card.
  await askSandbox('next', { command: 'get_bank_name_by_card_no_lf', silent: true })
  await type('银行卡号', '6228480000000000010')
  // The old name must go as soon as the number changes, even though the new search gets no answer.
  await gone('建设银行')
  await tap('验证码')
  await tap('查询失败，点击重试')
  await see('农业银行')
  await enterSmsCode('验证码')
  // After a look at the account, the form still has the typed texts.
  await askSandbox('next', { command: 'personal_bind_bank_card', silent: true })
  await tap('提交')
  await tap('确定')
  await tap('确定')
  await see('未收到平台答复')
  await tap('去查看')
  await see('绑定银行账户：-')
  await back()
  await tap('提交')
  await see('确认农业银行需开通网银支付功能?')
  await tap('确定')
  // The first attempt is still open as far as the app knows, so the question warns that it may
  // have worked.
  await see('未收到平台答复，可能已经成功。是否确认绑定银行卡?')
  await tap('确定')
  await see('绑定银行卡成功!', '农业银行(6228 **** **** 0010)')

  await tap('提现')
  await see('账户可用余额：2,000,000.00')
  // One cent over the balance and also over the limit of a million. The field names the limit,
  // while submitting names the balance.
  await type('提现金额：', '2000000.01')
  await see('单笔提现金额不能大于100万')
  await tap('提交')
  await see('提现金额不能大于账户可用余额!')
  await type('提现金额：', '1250.5')
  await enterSmsCode('短信验证码：')
  await tap('提交')
  await see('是否确认提交信息?')
  await tap('确定')
  await see('提现指令已发出，请等待银行处理结果或稍后在交易明细中查询')
  // 2,000,000.00 less 1,250.50 leaves 1,998,749.50, and the 1,250.50 is shown as frozen.
  await see('￥1,998,749.50', '提现冻结：1,250.50元')
  await tap('交易明细')
  await see('个人提现冻结', '1,250.50', '线下充值')
})

journey('a withdrawal is done, has failed or is not known, and is told so', async () => {
  await login('13800000003')
  await open('pages/sellerCenter/shopManage/withdraw')
  await see('北岭钢铁贸易有限公司', '(4301 **** **** 0001)')
  // There is no page below, so this one stays open and shows the result.
  await type('提现金额：', '100')
  await enterSmsCode('短信验证码：')
  await tap('提交')
  await tap('确定')
  await see('提现指令已发出')
  // Lets the bank's result come. Until then the page can say only that the order is on its way.
  await askSandbox('hurry')
  await see('提现成功', '提现金额：100.00元', '剩余可用余额：')

  await open('pages/sellerCenter/shopManage/withdraw')
  await type('提现金额：', '200')
  await enterSmsCode('短信验证码：', '135790')
  await tap('提交')
  await tap('确定')
  await see('提现失败', '短信验证码错误')

  await open(ACCOUNT)
  await tap('提现')
  await type('提现金额：', '300')
  await enterSmsCode('短信验证码：')
  // The money is taken although the answer is lost. The next attempt therefore has to name the
  // 300.00 whose result is open.
  await askSandbox('next', { command: 'draw_cash_bank', silent: true, after: true })
  await tap('提交')
  await tap('确定')
  await see('未收到平台答复，提现可能已经成功。')
  await tap('确定')
  await tap('提交')
  await see('300.00元还没有结果，可能已经成功。提现300.00元，是否确认提交信息?')
  await tap('取消')
  await giveUp()
  // 100 and 300 make 400. The 200 with the wrong code was refused and froze nothing.
  await see('提现冻结：400.00元')

  await tap('交易明细')
  await tap('筛选')
  await tap('交易类型')
  await tap('企业提现冻结')
  await tap('查询')
  await gone('履约金冻结')
  await see('300.00', '100.00')
})

journey('nobody is offered a second account because his own could not be asked for', async () => {
  await login('13800000020')
  // Silence leaves open whether there is an account, so the page offers 重新加载 and no opening.
  await askSandbox('next', { command: 'get_bank_account_info', silent: true })
  await open(ACCOUNT)
  await see('重新加载')
  await gone('开通账户')
  // A refusal counts as an answer: there is no account.
  await askSandbox('next', { command: 'get_account_amount_bank', code: 500, mess: '未开通存管账户' })
  await tap('重新加载')
  await see('暂无数据', '开通账户')

  await login('13800000009')
  await askSandbox('next', { command: 'get_account_amount_bank', silent: true })
  await open(ACCOUNT)
  // The other command still knows the card. Amounts that could not be loaded are a dash, and turn
  // into 0.00元 only after a reload has really brought them.
  await see('工商银行(6222 **** **** 0009)', '账户信息加载失败', '诚信金冻结：-')
  await gone('开通账户', '绑定银行卡')
  await tap('重新加载')
  await see('诚信金冻结：0.00元')
})

journey('only one of the two answers about an account knows its card and phone, whichever that is', async () => {
  const nothing = { bankCardNo: null, bankName: null, reserveMobile: null }
  for (const [empty, other] of [
    ['get_bank_account_info', 'get_account_amount_bank'],
    ['get_account_amount_bank', 'get_bank_account_info'],
  ] as const) {
    // These fields are emptied in one of the two answers, so card and phone must come from the
    // other. The second round swaps the roles.
    await serveOtherwise(empty, nothing)
    await login('13800000003')
    await open('pages/sellerCenter/shopManage/withdraw')
    await see('(4301 **** **** 0001)', '2,000,000.00元')
    await enterSmsCode('短信验证码：')
    await open('pages/sellerCenter/shopManage/accountDetail')
    await tap('账户注销')
    await enterSmsCode('短信验证码：')

    // What is refused leaves the rest as it is.
    serveAsUsual()
    await askSandbox('next', { command: empty, code: 500, mess: '未查询到记录' })
    await open('pages/sellerCenter/shopManage/withdraw')
    await see('(4301 **** **** 0001)', '2,000,000.00元')
    await gone('账户信息加载失败') // nothing is missing
    // Over both rounds the two commands are refused once on either page. The withdrawal page gets
    // by with the other answer, while the account page reports the failure but still offers 提现.
    await askSandbox('next', { command: other, code: 500, mess: '未查询到记录' })
    await open(ACCOUNT)
    await see('账户信息加载失败：未查询到记录', '提现')
  }
})

journey('nobody cancels an account without its code because it has not loaded yet', async () => {
  await serveOtherwise('company_bank_detail', { bankUserId: null })
  await login('13800000003')
  // Both answers are held back, so the dialog opens while nothing is known of the account. It must
  // ask for the code even then.
  await askSandbox('next', { command: 'get_account_amount_bank', slow: 60_000 })
  await askSandbox('next', { command: 'get_bank_account_info', slow: 60_000 })
  await open('pages/sellerCenter/shopManage/accountDetail')
  await tap('账户注销')
  await see('短信验证码：')
  await askSandbox('hurry')
  await enterSmsCode('短信验证码：')
})

journey('who withdraws is stopped only if a colleague has left too little', async () => {
  await login('13800000003')
  await open('pages/sellerCenter/shopManage/withdraw')
  await see('2,000,000.00')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000019')
    await open('pages/sellerCenter/shopManage/shopCreditpayment')
    await see('50,000.00元')
    await tap('提交')
    await tap('确定')
    await see('缴纳成功')
  })
  // The page still counts on 2,000,000.00, so the amount passes as covered and the limit of a
  // million stops it.
  await type('提现金额：', '2000000')
  await type('短信验证码：', '123456')
  await tap('提交')
  await see('单笔提现金额不能大于100万')
  // Exactly a million is allowed. The colleague's 50,000.00 has changed the balance, but
  // 1,950,000.00 is still enough, so no message about new data comes and the wrong code is what
  // fails.
  await type('提现金额：', '1000000')
  await tap('提交')
  await tap('确定')
  await see('短信验证码错误')
  await tap('确定')
  await see('1,950,000.00')
  // Now 500,000 is less than the 1,000,000 typed, so submitting must stop with the message about
  // the balance.
  await serveOtherwise('get_account_amount_bank', { usableamount: 500_000 })
  await tap('提交')
  await tap('确定')
  await see('账户信息已更新：可用余额由充足改为不足。')
})
