/*
 * Follows a bidder through the hall: searching it, signing up for sessions with and without a
 * deposit, and watching a session until its end. `beginSignUp` stops at the rules, to look at what
 * happens there, while `signUp` goes on and agrees to them. Requests are recorded with `sentWith`
 * before the step that could send them, and the sandbox is told when a session begins or ends,
 * which saves waiting for its real times.
 */
import { expect } from 'vitest'
import { readRules, signUp } from './auctions.ts'
import {
  askSandbox,
  back,
  gone,
  journey,
  login,
  open,
  page,
  read,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  stopClock,
  tap,
  type,
} from './support.ts'

const RUNNING = '南屏剪切料专场'
const WITH_DEPOSIT = '南屏废钢边角料竞卖'
const WITHOUT_DEPOSIT = '南屏积压卷板尾料竞卖'
const OVER = '南屏轧辊竞卖'
const SECRET = '南屏模具钢保密竞卖'

/** Signs up, until the rules are shown. */
async function beginSignUp(): Promise<void> {
  await tap('立即报名')
  await see('是否确认报名？')
  await tap('确定')
  await see('竞价须知')
}

journey('a bidder searches the hall', async () => {
  await login('13800000050')
  await tap('我的')
  const searches = sentWith('page_auction_session_hall')
  await tap('竞卖大厅')
  await see(
    RUNNING,
    WITH_DEPOSIT,
    '委托公司：南屏特钢有限公司',
    '剪切料',
    '85.600吨',
    '安徽省马鞍山市雨山区',
    '待开始+1',
  )
  await gone(OVER)
  // A fresh hall asks for the statuses 2 and 3, shown as 待开始+1. The finished session is missing,
  // as 10 isn't among them.
  expect(searches).toEqual([
    {
      auctionSessionName: '',
      auctionSessionCode: '',
      breedSpec: '',
      statusList: [2, 3],
      beginTimeStatus: -1,
      beginTimeStart: '',
      beginTimeEnd: '',
      pageNo: 1,
      pageSize: 10,
    },
  ])

  await tap('状态')
  await tap('已结束')
  await tap('完成')
  await see(OVER)
  await tap('开始时间')
  await tap('未来3天')
  await gone(OVER)
  // Today and the three days after it, from midnight to the last millisecond: on the 1st, the
  // range ends a millisecond before the 5th begins.
  const today = new Date().setHours(0, 0, 0, 0)
  expect(searches[searches.length - 1]).toMatchObject({
    statusList: [2, 3, 10],
    beginTimeStatus: 3,
    beginTimeStart: today,
    beginTimeEnd: today + 4 * 86_400_000 - 1,
  })

  await tap('筛选')
  await type('场次名称', '卷板')
  await tap('查询')
  await see(WITHOUT_DEPOSIT)
  await gone(WITH_DEPOSIT)
  // Resetting the filter doesn't change the choices above the list, and vice versa.
  await tap('筛选')
  await tap('重置')
  await see(WITH_DEPOSIT, '未来3天', '待开始+2')
  await type('请输入品名/规格', '冷轧')
  await tap('搜索')
  await gone(WITH_DEPOSIT)
  // This takes back the status and the start time. The search for 冷轧 stays, which is why the
  // session with the deposit is still not listed.
  await tap('重置')
  await see('开始时间全部', '待开始+1', WITHOUT_DEPOSIT)
  await gone(WITH_DEPOSIT)
})

journey('a company reads the notice, signs up, pays its deposit later, and may bid', async () => {
  await login('13800000050')
  await open('pages/AuctionCenter/index')
  await tap('我要报名', { near: WITH_DEPOSIT })
  await page.getByAltText('竞卖公告').waitFor()
  // While the rules must be read, the button shows a number from 1 to 5. With the clock stopped it
  // can't run out before the check.
  await stopClock()
  await beginSignUp()
  expect(await page.getByRole('button', { name: /^[1-5]$/ }).isDisabled()).toBe(true)
  await back()
  await gone('竞价须知')
  // Rules whose picture is missing keep nobody out.
  const pictures = '**/platform/api/attachment/**'
  await page.route(pictures, route => route.abort())
  await beginSignUp()
  await see('加载失败')
  await read('竞价须知')
  await tap('同意并继续')
  await page.unroute(pictures)
  await see('竞拍保证金缴纳', '5,000.00元', '澄江钢管有限公司')

  // Without paying, the user returns to the notice, and can continue later from the session. The deposit is shown even
  // if the account can't be loaded.
  await back()
  await see('竞卖公告', '立即报名')
  await back()
  await see(WITHOUT_DEPOSIT)
  await tap('查看详情', { near: WITH_DEPOSIT })
  await askSandbox('next', { command: 'get_account_amount_bank', code: 500, mess: '系统繁忙' })
  await tap('立即报名')
  await page.getByAltText('竞卖公告').waitFor()
  await beginSignUp()
  await readRules()
  await tap('同意并继续')
  await see('账户信息加载失败', '5,000.00元')
  await tap('提交')
  await tap('确定')
  await see('竞拍保证金缴纳指令已发出，请等待银行处理结果或稍后在交易明细中查询')

  // The app is closed before the bank has finished. After the restart it follows the same payment.
  const pays = sentWith('cost_auction_sign_up_deposit_bank')
  // Status 1 keeps the payment open over the restart. `pays` starts after the payment was sent, so
  // it stays empty unless the app pays a second time.
  await serveOtherwise('get_payment_flow_result', { status: 1 })
  await page.reload()
  await see('竞拍保证金缴纳指令已发出')
  serveAsUsual()
  await askSandbox('hurry')
  await see('缴纳成功', '业务类型：竞拍保证金缴纳', '5,000.00元')
  expect(pays).toEqual([])
  // Once the payment has ended, its order must not stay stored, or a later start could take it up
  // again.
  expect(await page.evaluate(() => localStorage.getItem('securityDepositpaymentOrderId'))).toBeNull()

  await signUp(WITH_DEPOSIT)
  await see('贵公司已报名，请勿重复报名')
  await signUp(WITHOUT_DEPOSIT)
  await see('报名成功', RUNNING)

  await askSandbox('hurry')
  await open('pages/Home/MsgList')
  await see(`贵公司对${WITH_DEPOSIT}的报名已通过审核`)
})

journey('a bidder follows a session from before its start to its result', async () => {
  await login('13800000051')
  await open('pages/AuctionCenter/index')
  await tap('查看详情', { near: WITH_DEPOSIT })
  await see('待开始', '开始倒计时：', '拍卖公司：公槌拍卖有限公司', '重废', '2,480.00元/吨', '立即报名')
  await tap('加入关注')
  await see('关注成功', '取消关注')
  await askSandbox('auction', { name: WITH_DEPOSIT, begin: 2 })
  await back()
  await tap('查看详情', { near: WITH_DEPOSIT })
  await see('取消关注', '进行中', '结束倒计时：')
  await gone('立即报名')
  await tap('拍卖交易规则')
  await see('出价最高者中标')
  // The page stays open this time and must change by itself when the end comes. Nobody has bid, so
  // the session fails.
  await askSandbox('auction', { name: WITH_DEPOSIT, end: 1 })
  await see('已流拍')
  await tap('取消关注')
  await see('取消关注成功', '加入关注')

  await back()
  await tap('查看详情', { near: SECRET })
  await see('模具钢', '当前价：-')
})
