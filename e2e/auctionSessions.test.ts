/*
 * Follows auction sessions from the side of the company that sells: submitting and withdrawing
 * them, ending one early, and starting one again that found no bidder. A phone changes roles by
 * logging in as somebody else, so after `approve` the caller has to log in as the seller again.
 * Steps that are up to the platform or the other side happen on `askSandbox('hurry')`, after which
 * `awaitOn` opens the list afresh.
 */
import { expect } from 'vitest'
import { payDeposit, signUp } from './auctions.ts'
import {
  anotherPhone,
  askSandbox,
  back,
  follow,
  gone,
  journey,
  login,
  open,
  outside,
  page,
  see,
  sentWith,
  tap,
  type,
} from './support.ts'

const SELLER = '13800000003'
const AUCTION_COMPANY = '13800000006'
const [INVITED, ANOTHER] = ['13800000001', '13800000050']

async function showList(tab: string): Promise<void> {
  await open('pages/sellerCenter/auctionManage/index')
  await tap(tab)
}

/** Lets the platform and the other side do their steps. */
async function awaitOn(tab: string, name: string): Promise<void> {
  await askSandbox('hurry')
  await showList(tab)
  await see(name)
}

/** The seller starts the signature and signs, and the others follow. */
async function sign(name: string): Promise<void> {
  await showList('待签署')
  await tap('发起签署', { near: name })
  await tap('发起电子签章')
  await see('公槌拍卖有限公司', '合同名称：')
  await tap('提交')
  await tap('确定')
  await see('电子签章发起成功')
  await open('pages/Home/electronicSeal/index')
  await tap('合同记录')
  await tap('签署链接')
  await tap(`周强 - ${SELLER}`)
  await outside('提交', '周强已签署')
}

journey('a seller withdraws what waits, and deletes it', async () => {
  const name = '北岭冬储余料竞卖'
  await login(SELLER)
  await tap('我的')
  await tap('我的竞卖')
  await tap('场次提交', { near: name })
  await see('是否确认场次提交？')
  await tap('确定')
  await see('竞拍保证金缴纳', '2,000.00元')
  // Until the deposit is paid it is a draft, and can be submitted again.
  await back()
  await tap('场次提交', { near: name })
  await tap('确定')
  // Records from here on, so it has to stand before the payment. The amount is sent in hundredths
  // of a yuan: 2,000.00 becomes 200,000.
  const pays = sentWith('cost_auction_publish_deposit_bank')
  await payDeposit()
  await askSandbox('hurry')
  await see('缴纳成功')
  expect(pays).toMatchObject([{ performanceType: 1, transamt: 200_000 }])
  await back()
  await gone(name)

  const searches = sentWith('page_auction_session')
  await tap('审核中')
  await see(name, '提交待拍卖公司审核', '北岭镀锌管竞卖', '终止待审核')
  await tap('筛选')
  // These are chosen at the start, so tapping takes them away: of 1, 21, 31 and 41 only 41 is
  // left. Below, the last one is taken away too, and a search without a status asks for the four
  // again.
  for (const status of ['待平台审核', '变更待审核', '终止待审核']) await tap(status)
  await type('场次名称：', '竞卖')
  await tap('查询')
  await gone('北岭镀锌管竞卖')
  await see(name)
  await tap('筛选')
  await tap('待拍卖公司审核')
  await tap('查询')
  await see('北岭镀锌管竞卖')
  expect(searches.map(({ statusList }) => statusList)).toEqual([[1, 21, 31, 41], [41], [1, 21, 31, 41]])
  expect(searches[2]).toMatchObject({
    auctionSessionName: '竞卖',
    beginTimeStart: '',
    startTime: [],
    pageNo: 1,
    pageSize: 10,
  })

  await tap('撤销提交', { near: name })
  await see('是否确认撤销提交场次？')
  await tap('确定')
  await see('撤销成功')
  await gone(name)
  await tap('待提交')
  await see(name)
  // The first phone must have its list on screen before the second one deletes the session, so
  // that it then acts on an outdated entry.
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login(SELLER)
    await showList('待提交')
    await tap('删除场次', { near: name })
    await see('是否确认删除场次？')
    await tap('确定')
    await see('删除成功', '暂无数据')
  })
  // What was refused is shown as it is by now.
  await tap('删除场次', { near: name })
  await tap('确定')
  await see('场次不存在或已删除', '暂无数据')
})

journey('a session ends before its time, once its seller is sure of it', async () => {
  const name = '北岭镀锌管竞卖'
  await login(SELLER)
  await showList('审核中')
  // Withdrawing the request puts the session back among those that wait for their start, where its
  // end can be asked for anew.
  await tap('撤销终止', { near: name })
  await tap('确定')
  await see('撤销成功')
  await tap('待开始')
  await tap('申请终止', { near: name })
  await see('是否确认发起场次终止？')
  await tap('确定')
  await see('终止申请已提交')
  await awaitOn('已终止', name)
  const { id } = await askSandbox('auction', { name })
  await open(`pages/AuctionCenter/auctionDetail?id=${id}`)
  await see('竞卖详情', '已终止')
})

async function approve(name: string): Promise<void> {
  await login(AUCTION_COMPANY)
  await showList('审核中')
  await tap('审核', { near: name })
  await tap('通过')
  await tap('确定')
  await see('审核成功')
}

journey('a directed session reaches those who are invited, and is started again when nobody bids, once', async () => {
  const name = '北岭定尺H型钢定向竞卖'
  await approve(name)
  await login(SELLER)
  await sign(name)
  await awaitOn('待开始', name)

  await login(ANOTHER)
  await signUp(name)
  await see('该场次仅限定向会员报名')
  await login(INVITED)
  await signUp(name)
  await payDeposit()
  await login(SELLER)
  await follow(`青禾钢结构有限公司已报名${name}，请审核。`)
  await see('报名审核', '保证金状态：已缴纳')
  await tap('青禾钢结构有限公司')
  await tap('通过')
  await see('确定审核通过吗？')

  // Meanwhile it ends.
  await askSandbox('auction', { name, begin: -60, end: -10 })
  // The question was put before the end, so the answer names what has changed in between.
  await tap('确定')
  await see('报名信息已更新：场次由未结束改为已结束。')
  await tap('查看修改')
  await see('状态：已流标', '通过')
  await showList('已流标')
  await tap('重新发起', { near: name })
  await tap('确认')
  await tap('确定')
  // A session started again needs its deposit and the approval anew, but `sign` is not called a
  // second time.
  await payDeposit()
  await back()
  await gone(name)
  await approve(name)
  await login(SELLER)
  // The signed contract stays valid.
  await awaitOn('待开始', name)
  await askSandbox('auction', { name, begin: -60, end: -10 })
  await tap('已流标')
  await see(name)
  // The one button belongs to the other session. This one has been started again already, so it
  // offers none.
  expect(await page.getByRole('button', { name: '重新发起' }).count(), 'beside the other failed session').toBe(1)
  await tap('查看', { near: name })
  await see('状态：已流标')
})
