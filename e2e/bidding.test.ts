import type { WebSocketRoute } from 'playwright-core'
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  see,
  sentWith,
  tap,
  type,
} from './support.ts'

/** Both companies have signed up for this session. */
const SESSION = '南屏剪切料专场'

async function openLot(mobile: string): Promise<void> {
  await login(mobile)
  await tap('我的')
  await tap('竞卖大厅')
  await tap('查看详情', { near: SESSION })
  await tap('钢筋头')
  await see('标的信息', '开始倒计时：')
  await gone('出价器')
}

async function bid(price: string): Promise<void> {
  await type('出价：', price)
  await tap('确认出价')
}

journey('two companies bid against each other until one has won', async () => {
  await askSandbox('auction', { name: SESSION, begin: 600 })
  const other = await anotherPhone()
  await other(() => openLot('13800000051'))
  // This phone's clock is an hour slow, and its connection can be cut.
  await page.addInitScript(() => {
    const now = Date.now
    Date.now = () => now() - 3_600_000
  })
  const line = { isDown: false, sockets: [] as WebSocketRoute[] }
  await page.routeWebSocket(/auction\/hall/, socket => {
    if (line.isDown) return void socket.close()
    socket.connectToServer()
    line.sockets.push(socket)
  })
  await page.reload()
  await openLot('13800000050')

  await askSandbox('auction', { name: SESSION, begin: 2 })
  await lookAway()
  await other(lookAway)
  await see('进行中', '结束倒计时：', '出价器')
  await other(() => see('进行中', '结束倒计时：', '出价器'))

  const standing = (text: string) => page.locator('.bid-box').getByText(text, { exact: true }).waitFor()
  await standing('未竞价')
  await other(() => tap('出价：'))
  await bid('2550')
  await see('当前价：2,550.00元')
  await standing('领先')
  await bid('2575')
  await see('您的出价已领先，是否继续出价？')
  await other(async () => {
    // The other bidder sees that somebody leads, but not the own company.
    await see('当前价：2,550.00元', '领先')
    await standing('未竞价')
    // The new price has come into the field that he is in. What he types there is not lost by leaving.
    await lookAway()
    await see('2550')
    await page.keyboard.press('Control+A')
    await page.keyboard.type('2560')
    await back()
    await see('已填写的内容不会保留，确定离开？')
    await tap('取消')
    await bid('2560.125')
    await see('出价最多2位小数')
    await bid('2559.99')
    await see('出价不能低于2560.00元', '2559.99')
    await bid('25600')
    await see('当前价2,550.00元/吨，您出价25,600.00元/吨。是否确认出价？')
    await tap('取消')
    const sent = sentWith('auction_session_bid_price')
    await type('出价：', '2560.50')
    await page.getByRole('button', { name: '确认出价' }).dblclick()
    await see('出价成功') // No further bid is accepted until the socket or the answer has confirmed this one.
    await see('当前价：2,560.50元')
    expect(sent).toEqual([{ dishId: expect.any(Number), price: 2560.5 }])
    await back() // His bid is made, so he is not asked.
    await tap('钢筋头')
  })

  // The first bidder no longer leads, but still has his question, and bids.
  await standing('淘汰')
  await see('当前价：2,560.50元', '您的出价已领先')
  await tap('确定')
  await see('出价成功', '当前价：2,575.00元')
  await standing('领先')
  await type('出价：', '2600')
  await tap('更多')
  await see('2,560.50', '2,575.00', '已全部加载完毕')
  await back()
  await see('标的信息', '2600')

  line.isDown = true
  for (const socket of line.sockets) await socket.close()
  await other(async () => {
    await bid('2590')
    await see('当前价：2,590.00元')
  })
  await see('当前价：2,590.00元', '网络不稳定，正在重新读取当前价', '2600')
  line.isDown = false
  await gone('网络不稳定')

  // The answer is lost, but the bid has counted.
  await askSandbox('next', { command: 'auction_session_bid_price', silent: true, after: true })
  await tap('确认出价')
  await see('未收到平台答复，出价可能已经生效')
  await tap('确定')
  await see('当前价：2,600.00元')
  await tap('确认出价')
  await see('您的出价已领先')
  await tap('取消')

  await askSandbox('auction', { name: SESSION, end: 1 })
  await see('已结束', '成交通知', `${SESSION}已成交`)
  await tap('关闭')
  await see('中标会员：澄江钢管有限公司', '成交价：￥2,600.00', '竞价成功')
  await other(async () => {
    await see('成交通知')
    await open('pages/buyerCenter/auctionManage/index')
    await tap('未中标')
    await see(SESSION, '竞拍订单号：-')
  })
  await open('pages/buyerCenter/auctionManage/index')
  await tap('已中标')
  await see(SESSION, '出价(元)：2,600.00', '竞拍订单号：XS')
})

journey('a slow line without a socket still tells a bidder the price, and a lost bid locks nothing', async () => {
  const name = '南屏模具钢保密竞卖'
  const {
    id,
    dishIds: [dishId],
  } = await askSandbox('auction', { name })
  const lot = `pages/AuctionCenter/dishDetail?id=${id}&dishId=${dishId}`
  await login('13800000051')
  await open(lot)
  await see('起拍价：-', '当前价：暂无出价')
  await bid('87000')
  await see('您出价87,000.00元/吨。是否确认出价？')
  await tap('取消')
  await bid('8700')
  await tap('确定')
  await see('出价成功')

  await page.routeWebSocket(/auction\/hall/, socket => void socket.close())
  const question = { command: 'query_auction_session_bid_price' } as const
  await askSandbox('next', { ...question, slow: 4000, times: 100 })
  await login('13800000050')
  await open(`pages/AuctionCenter/auctionDetail?id=${id}`)
  await tap('Cr12MoV Φ80')
  await see('当前价：8,700.00元/吨', '网络不稳定')
  // The price is in the field, too: no later question stands in the way of its answer.
  await see('8700')
  await askSandbox('next', { command: 'auction_session_bid_price', silent: true, after: true })
  await bid('8800')
  await see('未收到平台答复，出价可能已经生效')
  await tap('确定')
  await see('当前价：8,800.00元/吨')
  await tap('确认出价')
  await see('您的出价已领先，是否继续出价？')
  await tap('取消')
  await back() // His bid is made, so he is not asked.
  await see('竞卖详情')
  await askSandbox('next', { ...question, times: 0 })
})

journey('who has not signed up only looks on, and what a session hides stays hidden', async () => {
  await login('13800000001')
  const show = async (name: string, lot = 0) => {
    const { id, dishIds } = await askSandbox('auction', { name })
    await open(`pages/AuctionCenter/dishDetail?id=${id}&dishId=${dishIds[lot]}`)
  }
  await show('南屏剪切料专场', 2)
  await see('报废行车', '按总价', '当前价：暂无出价', '暂无更多数据')
  await tap('加价')
  await see('1000')
  await tap('确认出价')
  await see('您的公司未报名或报名未通过审核')

  await show('南屏铜排保密竞卖')
  await see('已结束', '中标会员：磐石****公司', '起拍价：-', '成交价：***')
  await gone('成交通知', '出价器', '62,500')
  const { id } = await askSandbox('auction', { name: '南屏铜排保密竞卖' })
  await open(`pages/AuctionCenter/auctionDetail?id=${id}`)
  await see('当前价：***')
})
