/*
 * Checks that lists and open records stay up to date without losing the user's place. `lookAway`
 * stands for leaving the app and coming back, which makes a page ask the platform again.
 * `sentWith` gives an array that fills as requests of a command go out, so it is set up before the
 * requests it should catch. The other phone, `askSandbox` and `serveOtherwise` bring in what has
 * changed meanwhile.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  cardsWith,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  pick,
  see,
  sentWith,
  serveOtherwise,
  tap,
  type,
} from './support'

const orders = () => page.getByRole('article')
/**
 * The heading of a card holds the order's code. The index counts from the top, so it shifts when
 * newer orders arrive.
 */
const codeAt = async (index: number) => (await orders().nth(index).getByRole('heading').textContent())!

journey('whoever comes back to a list finds it as he has left it, with what is new', async () => {
  await askSandbox('orders', { count: 35 })
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await see('今天')
  // Rows are loaded in portions, and bringing the last one into view fetches more. Row 22 is read
  // only after that.
  while ((await orders().count()) < 30) await orders().last().scrollIntoViewIfNeeded()
  const [newest, code] = [await codeAt(0), await codeAt(22)]
  await cardsWith(code).getByRole('button', { name: '展开' }).click()
  const place = async () => (await cardsWith(code).boundingBox())!.y

  // Somebody orders, while the user copies a number from another app.
  await askSandbox('orders', { count: 7 })
  await tap('筛选')
  await type('订单编号', '123')
  const before = await place()
  await lookAway()
  // Seven new orders come in above, so the one that was at index 0 must now be at index 7.
  await expect.poll(() => codeAt(7)).toBe(newest)
  await page.getByRole('textbox', { name: '订单编号' }).and(page.locator(':focus')).waitFor()
  expect(await page.getByRole('textbox', { name: '订单编号' }).inputValue()).toBe('123')
  await tap('关闭')
  // The card has seven more above it, yet may move by less than two pixels on the screen.
  expect(Math.abs((await place()) - before)).toBeLessThan(2)
  await cardsWith(code).getByRole('button', { name: '收起' }).waitFor()

  // What was typed counts no more. A failure takes nothing away, and is told where the user looks.
  await askSandbox('next', { command: 'page_order', silent: true, times: 2 })
  // Two requests stay unanswered, enough for both looks away. The retry after them gets an answer.
  await lookAway()
  await see('加载失败，点击重试')
  await lookAway()
  await tap('加载失败，点击重试')
  await gone('加载失败')
  await cardsWith(code).waitFor()
})

journey('goods that were unfolded stay so, and are those of now', async () => {
  await login('13800000003')
  const asked = sentWith('query_transport_detail_admin')
  await open('pages/sellerCenter/deliverManage/index')
  await tap('点此展开数据')
  await see('品名', '点此收起数据')
  const transportItemList = [{ breed: '线材' }]
  // The row keeps its id but has another number and other goods. It must stay unfolded because of
  // the id, and show 线材 instead of the goods loaded before.
  const list = [{ id: asked[0].transportId, transportNo: 'FH2', transportItemList }]
  await serveOtherwise('page_transport_admin', { list, isLastPage: true })
  await serveOtherwise('query_transport_detail_admin', { transportItemList })
  await lookAway()
  await see('FH2', '线材', '点此收起数据')
})

journey('while a slow list loads, its old rows are gone, and its tabs take taps', async () => {
  await login('13800000051')
  await open('pages/buyerCenter/auctionManage/index')
  await tap('已中标')
  await see('南屏铜排保密竞卖')
  await askSandbox('next', { command: 'page_auction_compete_bid_price', slow: 60_000 })
  await tap('未中标')
  await gone('南屏铜排保密竞卖')
  await tap('进行中')
  await see('当前价：')
  // Now the held answer for 未中标 arrives, while 进行中 is open. Its row, 南屏轧辊竞卖, must not get into
  // this list.
  await askSandbox('hurry')
  await see('当前价：')
  await gone('南屏轧辊竞卖')
})

const DAY = 24 * 60 * 60 * 1000
/**
 * Uses the real clock of the test, not that of the page, and drops the time of day.
 */
const dayIn = (days: number) => new Date(Date.now() + days * DAY).toDateString()

for (const [wrong, by] of [
  ['ahead', DAY],
  ['behind', -DAY],
] as const)
  journey(`a list that is left open over night shows the new day, also if the phone is a day ${wrong}`, async () => {
    await login('13800000001')
    const start = Date.now() + by
    // Only the page's clock is wrong by a day. The answers below carry the right time, moved on by
    // the nights that have passed, so the app has to go by the platform.
    await page.clock.install({ time: start })
    let nights = 0
    await page.route('**/platform/api', async route => {
      const response = await route.fetch()
      const answer = await response.json()
      await route.fulfill({ response, json: { ...answer, timeStamp: Date.now() + nights * DAY } })
    })
    await tap('我的')
    await see('执行中') // The platform has told the time.
    for (const [address, command, end] of [
      ['pages/sellerCenter/shopManage/accountList', 'page_user_bank_flow', 'endTime'],
      ['pages/AuctionCenter/index', 'page_auction_session_hall', 'beginTimeEnd'],
      ['pages/sellerCenter/orderManage/index', 'page_order', 'endTime'],
    ] as const) {
      const asked = sentWith(command)
      await open(address)
      // Here the day is chosen in the filter. The other two lists are checked as they open.
      if (command === 'page_auction_session_hall') {
        await tap('开始时间')
        await tap('今天')
      }
      const showsDay = (days: number) =>
        expect
          .poll(async () => {
            await lookAway() // again if an answer of the evening has come late
            // Before any request there is no date, and the text is "Invalid Date", which matches
            // no day, so the poll goes on.
            return new Date(Number(asked[asked.length - 1]?.[end])).toDateString()
          })
          .toBe(dayIn(days))
      await showsDay(nights)
      // Platform and phone move on together. The count isn't set back between the lists: the first
      // goes from night 0 to 1, the last from 2 to 3.
      nights++
      await page.clock.setSystemTime(start + nights * DAY)
      await showsDay(nights)
    }

    // An older order is found by its number.
    await see('暂无数据（筛选：今天、不含交易失败）')
    await tap('修改筛选条件')
    // Searching by number has to drop the filter for today, or the old order would stay hidden.
    await type('订单编号', '000002')
    await tap('查询')
    await cardsWith('000002').waitFor()
    await gone('今天')
  })

journey('whoever sets only the first day of a range leaves its end open', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/pickUpManage/index')
  const asked = sentWith('page_deliver_admin')
  await tap('筛选')
  await tap('申请时间')
  await pick('2016')
  await see('2016-')
  await tap('查询')
  // An open end is sent as this far date, while the user reads 起 after the first day.
  await expect.poll(() => asked[asked.length - 1]).toMatchObject({ endTime: '2099-12-31' })
  await see(' 起')
  // Whoever looks at the last day sets it.
  await tap('筛选')
  await tap('申请时间')
  await tap('结束时间')
  // Confirming without turning the wheel is enough to set the end.
  await tap('确认')
  await see(' 至 ')
})

journey('a record that is left open shows what others have done with it meanwhile', async () => {
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index')
  const code = await codeAt(0)
  await tap('查看订单', { near: code })
  await see(code, '执行中')
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000002')
    await open('pages/sellerCenter/orderManage/index')
    await tap('关闭订单', { near: code })
    await tap('确定')
    await see('订单关闭完成')
  })
  // The page was loaded before the colleague closed the order, so the state has to be fetched
  // again.
  await lookAway()
  await gone('执行中')

  for (const [list, button, command] of [
    ['pages/buyerCenter/pickUpManage/index', '查看详情', 'query_delivery_detail_admin'],
    ['pages/waybill/index', '查看', 'query_dlvy_bill_detail'],
  ] as const) {
    await open(list)
    await tap(button)
    await see('备注：')
    await serveOtherwise(command, { remark: '改为周五送达' })
    await lookAway()
    await see('改为周五送达')
  }
})
