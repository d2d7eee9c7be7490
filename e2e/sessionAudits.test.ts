/*
 * Drives two browser journeys around auction sessions: an auction company judging a session, and a
 * seller judging the companies that sign up for one. Both run against a sandbox whose answers the
 * tests bend beforehand, so each `askSandbox('next', …)` stands before the tap that causes the
 * request. State lives in the sandbox and carries over between logins: one user's step shows up in
 * another user's list or messages. The journeys check what appears on the page, and in the first
 * one also which requests were sent.
 */
import { expect } from 'vitest'
import { signUp } from './auctions.ts'
import {
  askSandbox,
  follow,
  gone,
  isDisabled,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

const PAGES = 'pages/sellerCenter/auctionManage'

/** The text that a long press on the value with this label copies. */
const copied = (label: string) => page.getByText(label, { exact: true }).locator('+ *').getAttribute('data-copy')

journey('an auction company decides on a session that it is to hold, and only on one that it can read', async () => {
  await login('13800000006')
  // Collecting has to begin before the first decision, because the check at the end relies on the
  // full list of requests.
  const decisions = sentWith('auction_session_company_audit')
  await askSandbox('next', { command: 'query_auction_session', code: 500, mess: '场次加载失败' })
  await askSandbox('next', { command: 'company_detail_no_auth', code: 500 })
  await open(`${PAGES}/index`)
  await tap('审核中')
  await tap('审核', { near: '北岭定尺H型钢定向竞卖' })
  await see('场次加载失败')
  // As long as the session has not loaded, neither decision may be taken. The members' tab is
  // missing too, since nothing yet says that the session is directed.
  expect((await isDisabled('驳回')) && (await isDisabled('通过'))).toBe(true)
  await gone('定向会员')

  await tap('重新加载')
  await see('委托公司：北岭钢铁贸易有限公司', '状态：提交待拍卖公司审核', '定向场次：是')
  // The copied value can differ from the shown one: the status reads as words but copies its code
  // 41, while an end time that is not set copies as a dash.
  expect(await copied('状态：')).toBe('41')
  expect(await copied('结束时间：')).toBe('-')
  await tap('拼盘信息')
  await see('300×300×12m', '评估价(元)：-', '起拍价(元)：3,260.00')
  await gone('出价信息')
  await tap('定向会员')
  await see('定向会员数量：1', '青禾钢结构有限公司')

  await tap('通过')
  await see('确定审核通过吗？')
  await tap('取消')
  // This rejection reaches the platform and fails there, so it counts among the decisions, and the
  // session stays open for another one.
  await askSandbox('next', { command: 'auction_session_company_audit', code: 500, mess: '系统繁忙，请稍后再试' })
  await tap('驳回')
  await see('确定驳回吗？')
  await tap('确定')
  await see('系统繁忙，请稍后再试')
  // Its seller has changed it since it was read: the members, who stand there, no longer count.
  await serveOtherwise('query_auction_session', { isSpecify: 1 })
  await tap('通过')
  await tap('确定')
  // Confirming compares the session with a fresh reading. A difference holds the decision back,
  // and the seller's change can be looked at first.
  await see('场次信息已更新。')
  await tap('查看修改')
  await see('定向场次：否')
  await gone('定向会员')
  // The page now shows the altered session, so returning to the usual answer is again a
  // difference. This time the company submits in spite of it.
  serveAsUsual()
  await tap('通过')
  await tap('确定')
  await see('场次信息已更新。')
  await tap('仍然提交')
  await see('审核成功')
  await gone('北岭定尺H型钢定向竞卖')
  // Exactly two requests are expected: the failed rejection (2) and the last approval (1). The two
  // approvals stopped by a changed session must not appear here.
  expect(decisions).toMatchObject([
    { approvalOpinion: '', approvalResult: 2 },
    { approvalOpinion: '', approvalResult: 1 },
  ])

  await login('13800000003')
  await open('pages/Home/MsgList')
  // The session's answer is held back, so that the attachments can be opened before it is known
  // whether there is a members' tab.
  await askSandbox('next', { command: 'query_auction_session', slow: 60_000 })
  await tap('公槌拍卖有限公司已通过北岭定尺H型钢定向竞卖。')
  const files = sentWith('query_auction_session_attach')
  await tap('附件信息')
  await gone('定向会员')
  // The members' tab is added, and the open tab stays the same.
  await askSandbox('hurry')
  await see('定向会员', '附件类型：场次附件')
  // A second request would mean that adding the tab had loaded the open one anew.
  expect(files).toHaveLength(1)
  await tap('基础信息')
  await see('状态：待签署')
})

journey('a seller lets one company bid and another not, and reads what the auction has brought', async () => {
  const name = '北岭尾料螺纹钢竞卖'
  await login('13800000003')
  await open(`${PAGES}/index`)
  await tap('审核中')
  await tap('撤销变更', { near: name })
  await tap('确定')
  await see('撤销成功')

  // The ids come from the sandbox because the bidder later opens the lot directly by its address.
  const {
    id,
    dishIds: [dishId],
  } = await askSandbox('auction', { name })
  // Two companies sign up so that one can be rejected and the other approved.
  for (const bidder of ['13800000050', '13800000051']) {
    await login(bidder)
    await signUp(name)
    await see('报名成功')
  }

  await login('13800000003')
  await follow(`磐石锻造有限公司已报名${name}，请审核。`)
  await see(
    '委托公司：北岭钢铁贸易有限公司',
    '澄江钢管有限公司',
    '磐石锻造有限公司',
    '保证金(元)：0.00',
    '保证金状态：-',
  )
  await tap('通过')
  await see('请至少勾选一条报名信息')
  await tap('磐石锻造有限公司')
  // The ticks are kept after a look at other tabs.
  await tap('拼盘信息')
  await see('Φ25×9m')
  await tap('基础信息')
  await tap('驳回')
  await tap('确定')
  // A rejection needs a reason of 1 to 200 characters; confirming without one keeps the dialog
  // open.
  await see('确定驳回吗？', '请输入1-200字')
  await type('请输入内容', '资料不全')
  await askSandbox('next', { command: 'auction_session_sign_up_confirm', silent: true, after: true })
  await tap('确定')
  // The answer was lost. Then he reads that it was carried out.
  await see('报名信息已更新：移除磐石锻造有限公司。')
  await tap('确定')
  await gone('磐石锻造有限公司')
  await tap('澄江钢管有限公司')
  await tap('通过')
  await tap('确定')
  await gone('确定审核通过吗')
  await see('审核通过')

  // A negative begin puts the start into the past, so bidding is open at once. The end is moved
  // only after the bid, since the lot has to be running for it.
  await askSandbox('auction', { name, begin: -60 })
  await login('13800000050')
  await open(`pages/AuctionCenter/dishDetail?id=${id}&dishId=${dishId}`)
  await type('出价', '2990')
  await tap('确认出价')
  await see('出价成功')
  await askSandbox('auction', { name, end: -10 })

  await login('13800000003')
  await open(`${PAGES}/index`)
  await tap('已结束')
  await tap('查看', { near: name })
  await see('状态：已结束')
  await tap('报名信息')
  await see('已通过', '已驳回', '是否中标：是')
  await tap('拼盘信息')
  await tap('出价信息')
  await see('竞买方：澄江钢管有限公司', '是否中标：是')
  await tap('关闭')
  await tap('附件信息')
  await see('附件类型：场次附件', '附件类型：所有权证明材料')
  await tap('中标信息')
  await see('买受方：澄江钢管有限公司')
  // The order number is created during the run, so the button is found by its prefix.
  await page.getByRole('button', { name: /^XS/ }).tap()
  await see('订单详情', '螺纹钢', '基本信息')
})
