/*
 * Follows orders through the mall, the order list and the cards of a single order, from the side
 * of the buyer and of the seller. Most journeys change an order on one page and then look for the
 * effect on another page, in another tab or in the other side's login. Failures, lost answers and
 * delays are queued just before the tap that sends the request, and 'hurry' releases a delayed
 * answer. The later journeys turn to the list itself: its filter, its paging and its notion of
 * today.
 */
import { expect } from 'vitest'
import { buy } from './buyer.ts'
import {
  askSandbox,
  attach,
  back,
  cardsWith,
  gone,
  isDisabled,
  journey,
  login,
  open,
  page,
  pick,
  see,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/**
 * Matches only texts that consist wholly of a code, so a code inside a longer sentence is not
 * counted. It reads what is rendered at that moment, hence the polling where the list may still
 * change.
 */
const orderCodes = () => page.getByText(/^XS\d+$/).allTextContents()

journey('a buyer orders in the mall and follows the order, and the seller sees the same', async () => {
  await login('13800000001')
  await buy('Φ12×9m', '3')
  await see('订单提交成功')
  await see('资源商城')

  await tap('我的')
  await tap('执行中')
  await tap('查看订单', { near: '7.419' })
  await see('执行中', '陈立', 'Φ12×9m', '25,684.58元')
  // The code is made when the order is placed, so it is read from the page and used later to find
  // the same order in the seller's list.
  const code = await page.getByRole('heading', { name: /^XS/, level: 3 }).innerText()
  await tap('签收信息')
  await see('订单：3件7.419吨', '签收：0件0.000吨', '暂无数据')
  await tap('结算信息')
  await see('结算总金额：0.00元', '暂无数据')
  await tap('附件信息')
  await see('上传附件', '暂无数据')
  await tap('物流信息')
  await see('暂无数据')
  await tap('变更记录')
  await see('暂无数据')
  // Without a right to a part of the order the rest stays.
  await askSandbox('next', { command: 'query_sys_record_log_detail', code: 403 })
  await tap('操作日志')
  await see('您的公司未分配此权限给您')
  // Leaving the card and returning makes it ask again. The refusal was queued for one request, so
  // the log now appears.
  await tap('基本信息')
  await tap('操作日志')
  await see('操作人：陈立', '操作类型：创建订单')

  await login('13800000003')
  await open('pages/sellerCenter/orderManage/index?orderUserType=1')
  await gone('申请提货')
  await tap('查看订单', { near: code })
  await see('执行中', '陈立', 'Φ12×9m', '25,684.58元')
  await tap('发货信息')
  await see('订单：3件7.419吨')
})

journey('a seller confirms an order and refuses another, and the buyer sees it', async () => {
  await login('13800000003')
  await tap('我的')
  await tap('我的消息')
  // The buttons appear when the order has been loaded.
  await askSandbox('next', { command: 'query_order_detail', slow: 60_000 })
  await tap('000011待您确认')
  // The answer is held back, so the page can't know the order's state yet. A button that worked
  // now would act on an order nobody has seen.
  expect(await isDisabled('卖家订单确认')).toBe(true)
  await askSandbox('hurry')
  await see('热轧卷板', '285,374.96元')
  await gone('状态：')
  await tap('卖家订单确认')
  await see('是否确认该订单?')
  await tap('确定')
  await see('订单确认成功')
  await see('订单详情', '执行中')

  await back()
  await tap('000011待您确认')
  // The message outlives the decision. Following it a second time must not offer the buttons
  // again.
  await see('该订单已处理')
  await tap('000010待您确认')
  await tap('卖家订单拒绝')
  await see('是否拒绝该订单?')
  await tap('确定')
  await see('订单已拒绝')
  await see('订单详情', '交易失败')

  await open('pages/sellerCenter/orderManage/index?orderUserType=1&tabIndex=1')
  await see('000011')
  await gone('000010', '申请提货')

  await login('13800000001')
  await tap('我的')
  await tap('执行中')
  await tap('查看订单', { near: '000011' })
  await see('热轧卷板', '285,374.96元')
  await tap('操作日志')
  await see('操作人：周强', '操作结果：通过')
})

journey('a buyer finds an order, follows it through its cards and adds a file', async () => {
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index')
  await tap('筛选')
  await type('订单编号', '000002')
  await tap('查询')
  await see('订单数量: 56', '订单重量: 214.864')
  // The old list may stand for a moment after the query, so the count is polled until only the
  // order searched for remains.
  await expect.poll(orderCodes).toHaveLength(1)
  await tap('展开')
  await see('总金额：730,754.34', '订单类型：现货订单')

  await tap('查看订单')
  await see('交易成功', '730,754.34元')
  // The clipboard can only be read back below with this permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // The touch is dispatched directly because a mouse click raises no touchstart event.
  await page
    .locator('[data-copy^=订单总重量]')
    .dispatchEvent('touchstart', { touches: [{ identifier: 0, clientX: 0, clientY: 0 }] })
  await see('已复制')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    '订单总重量：214.864  订单总金额：730,754.34元',
  )
  await tap('签收信息')
  await see('提货单号：', '已签收', '已作废')
  await tap('结算信息')
  await see('已结算确认', '合同单价：3,462.00元/吨')
  await tap('物流信息')
  await see('冀B5T382')
  await tap('变更记录')
  await see('变更成功', '3,442.00元')

  await tap('附件信息')
  await see('交易合同', '现场照片.png')
  attach('过磅单.png', '出门证.png')
  // Only the step that adds the files to the order fails here, not the upload of the pictures.
  await askSandbox('next', { command: 'order_upload_files', code: 500, mess: '附件保存失败' })
  await tap('上传附件')
  await see('附件保存失败')
  await gone('过磅单.png', '上传中')
  // A file that could not be added is sent again with the next one.
  attach('质保书.png')
  await tap('上传附件')
  await see('过磅单.png', '出门证.png', '质保书.png')
  await tap('删除', { near: '现场照片.png' })
  await tap('确定')
  await see('删除成功')
  await gone('现场照片.png')

  // The list is unchanged, except that the statuses of the filter are reset.
  await back()
  await see('订单数量: 56')
})

journey(
  'what did not load is not shown as zero nor as something else, and what may have been done is not done again',
  async () => {
    await login('13800000001')
    await open('pages/sellerCenter/orderManage/index?tabIndex=1')
    await see('000009')
    await gone('订单数量: -') // The totals are asked for after the orders.
    await askSandbox('next', { command: 'page_order', code: 500, mess: '订单加载失败' })
    await askSandbox('next', { command: 'query_sum_Info', code: 500, mess: '合计加载失败' })
    await tap('交易成功')
    await see('重新加载', '订单数量: -', '订单重量: -')
    await gone('000009')
    await tap('重新加载')
    await see('000002', '订单数量: 56')

    await tap('查看订单')
    await see('730,754.34元')
    await askSandbox('next', { command: 'query_settlement_detail', code: 500, mess: '结算加载失败' })
    await tap('结算信息')
    await see('重新加载')
    await gone('结算总金额', '暂无数据')
    await tap('重新加载')
    await see('结算总金额：730,754.34元', '已结算确认')

    await tap('附件信息')
    attach('过磅单.png')
    await askSandbox('next', { command: 'order_upload_files', silent: true, after: true })
    // The user can add the next picture before the files have loaded again.
    await askSandbox('next', { command: 'query_sys_attach_detail', slow: 60_000 })
    await tap('上传附件')
    await see('未收到平台答复')
    attach('出门证.png')
    await tap('上传附件')
    await see('过磅单.png', '出门证.png')
    // The first upload was saved although its answer was lost. The second must therefore send only
    // the new picture: the earlier one appears once, and the user was never told to wait.
    expect(await page.evaluate(() => window.eyes.told())).not.toContain('正在处理，请稍候')
    expect(await page.getByText('过磅单.png').count()).toBe(1)

    // A colleague has removed the file already.
    await askSandbox('next', { command: 'remove_order_files', code: 500, mess: '附件不存在', after: true })
    await tap('删除', { near: '出门证.png' })
    await tap('确定')
    await see('附件不存在')
    await gone('出门证.png')

    await askSandbox('next', { command: 'attachment', slow: 60_000 })
    await tap('上传附件')
    await see('上传中..')
    // Leaves while the picture is still on its way. Once the upload ends there is no page to add
    // it to, so the user has to be told on the list he went back to.
    await back()
    await see('我的订单')
    await askSandbox('hurry')
    await see('您已离开页面，图片没有保存')
  },
)

journey('a buyer finishes a pick-up, closes an order and filters', async () => {
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  // Pretends that 3 pieces have been shipped, so that the question has something to warn about.
  // The usual answers are restored before the confirmation.
  await serveOtherwise('query_delivery_detail', { outStockNum: 3, outStockWeight: 7.4 })
  await tap('提货完成', { near: '000007' })
  await see('已发货的3件尚未签收。还没有签收任何物资，52件不能再提货。是否提货完成?')
  serveAsUsual()
  await tap('确定')
  await see('订单提货完成')
  await expect.poll(() => cardsWith('000007').getByRole('button', { name: '提货完成' }).count()).toBe(0)
  await tap('关闭订单', { near: '000009' })
  await see('是否确认关闭订单?')
  await tap('确定')
  await see('订单关闭完成')
  await gone('000009')

  await tap('交易失败')
  await see('000009', '000001')
  await tap('筛选')
  await gone('状态')
  await tap('代运')
  await tap('查询')
  await see('暂无数据（筛选：今天、代运）', '订单数量: 0')
  // The filter button is lit while a filter is set. The default of today doesn't count as one, so
  // after the reset none is lit.
  const litFilter = page.locator('.page-button.working')
  expect(await litFilter.count()).toBe(1)
  await tap('修改筛选条件')
  await tap('重置')
  await see('今天', '000009')
  expect(await litFilter.count()).toBe(0)

  // The closed order isn't made for this tab's default filter. It comes back once its status is
  // chosen and the days reach back to 2016.
  await tap('全部')
  await gone('000009')
  await tap('筛选')
  await tap('交易失败', { near: '状态' })
  await tap('创建时间')
  await pick('2016')
  await see('2016-')
  await tap('查询')
  await see('000009', '000008')
  // Returning from an order resets the statuses in the filter, but not the days.
  await tap('查看订单', { near: '000008' })
  await see('订单详情')
  await back()
  await gone('000009')
  await tap('筛选')
  await see('2016-')
})

/** A busy phone tells what comes into view late, together with earlier changes. */
const tellViewsLate = () =>
  page.addInitScript(() => {
    window.IntersectionObserver = class extends IntersectionObserver {
      constructor(tell: IntersectionObserverCallback, options?: IntersectionObserverInit) {
        const earlier = { isIntersecting: false } as IntersectionObserverEntry
        // Puts an entry that is out of view before the real ones. Code that reads only the first
        // entry would conclude that nothing has appeared and would never load the next page.
        super((changes, observer) => tell([earlier, ...changes], observer), options)
      }
    }
  })

journey('a list of 300 orders shows each of them once, also on a busy phone', async () => {
  // An init script works only in documents loaded after it was added, so this comes before the
  // login.
  await tellViewsLate()
  await askSandbox('orders', { count: 300 })
  await login('13800000001')
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  const end = page.getByText('-- 到底啦 --')
  // Scrolls to the last card again and again, as each new page moves the end further down. Only
  // the closing line ends the loop.
  while (!(await end.isVisible())) {
    await page.getByRole('article').last().scrollIntoViewIfNeeded()
    await page.waitForTimeout(20)
  }
  const codes = await orderCodes()
  // The list holds the 300 added orders and those that were there before.
  expect(codes.length).toBeGreaterThan(300)
  // A page loaded twice would show here: 320 codes of which 300 differ give a set of 300, not 320.
  expect(new Set(codes).size).toBe(codes.length)

  // Back from an order, the pages load again one after another. The filter that was opened meanwhile stays open.
  await tap('查看订单')
  await see('订单详情')
  await askSandbox('next', { command: 'page_order', slow: 60_000 })
  await back()
  await tap('筛选')
  await see('重置')
  await askSandbox('hurry')
  await gone('加载中')
  // The first check saw the filter while the orders were still loading. This one proves that their
  // arrival didn't close it.
  await see('重置')
})

journey('an order that was just made is one of today, also on a phone whose clock is a day ahead', async () => {
  // The clock is set before the app starts, so the app knows no other time from the phone.
  await page.clock.install({ time: Date.now() + 24 * 60 * 60 * 1000 })
  await login('13800000002')
  await buy('Φ12×9m', '3')
  await see('订单提交成功')
  await tap('我的')
  await tap('执行中')
  // If today were taken from the phone, the filter would begin a day late and hide the new order.
  await see('今天', '7.419')
  // Also where the app starts at the orders, before the platform has told the time.
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await see('今天', '7.419')
})
