/*
 * Browser journeys in which two people work on the same thing at the same time. One fills a form
 * or opens a decision, then a second phone or a changed answer of the sandbox alters the data
 * behind it. On sending, the page compares what it has loaded with what is stored now, names the
 * difference and lets the user go back or send anyway. The requests are recorded to show that they
 * hold just what the user had before him.
 */
import { expect } from 'vitest'
import { signUp } from './auctions.ts'
import {
  anotherPhone,
  askSandbox,
  attach,
  follow,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sendAgain,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
} from './support.ts'

/** Somebody else does something meanwhile, on a phone of his own. */
async function meanwhile(phone: string, walk: () => Promise<void>): Promise<void> {
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login(phone)
    await walk()
  })
}

/** The two price lists of shops. In both a colleague adds a price that differs from the first one in a single field. */
const PRICE_LISTS = [
  {
    owner: '13800000040',
    list: '维护收货价格',
    load: 'query_receipt_price',
    goods: '轻薄料折旧废钢 1-3mm',
    added: '江边料场',
    // The third line is a copy of the first, so only this field tells them apart. A comparison by
    // goods or route alone would take both for the same price.
    add: () => type('买家料场：', '江边料场', { near: '明细3' }),
  },
  {
    owner: '13800000005',
    list: '维护运输价格',
    load: 'query_transportation_price',
    goods: '湖北省-武汉市-青山区到江苏省-南京市-江宁区',
    added: '自卸车',
    async add() {
      await tap('车型：', { near: '明细3' })
      await tap('自卸车')
    },
  },
] as const

journey('a price that a colleague adds to the list stays in it, whoever saves next', async () => {
  for (const { owner, list, load, goods, added, add } of PRICE_LISTS) {
    await login(owner)
    await open('pages/sellerCenter/shopManage/index')
    await tap(list)
    await type('备注：', '现款', { near: '明细1' })
    await meanwhile(owner, async () => {
      await open('pages/sellerCenter/shopManage/index')
      await tap(list)
      await tap('复制', { near: '明细1' })
      await add()
      await tap('提交')
      await see('维护成功')
    })

    await tap('提交')
    // Only the colleague's line is named, not the user's own remark.
    await see(`价格信息已更新：新增${goods}。`)
    await tap('返回修改')
    await see('现款')
    // The new line isn't put into the open form. It is kept when the form is sent, as the reloaded
    // list shows afterwards.
    await gone('明细3')
    // Nobody is asked twice.
    await tap('提交')
    await see('维护成功', '店铺管理')
    await tap(list)
    await see('现款', '明细3', added)

    // What can't be compared is up to the platform.
    await type('备注：', '月结', { near: '明细1' })
    await askSandbox('next', { command: load, silent: true })
    await tap('提交')
    await see('维护成功', '店铺管理')
  }
})

journey('who decides on a quote or a sign-up that is no longer there decides on no other', async () => {
  await login('13800000001')
  await open('pages/myLogistics/index?tabIndex=3')
  await tap('确认', { near: '64.000' })
  await tap('驰山货运有限公司')
  await tap('通过并完成')
  await meanwhile('13800000080', async () => {
    await open('pages/myLogistics/quotationIndex?tabIndex=1')
    await tap('撤销')
    await tap('确定')
    await see('报价单作废成功！')
  })
  // Starts before the tap that would send the decision, so that a request sent too early would be
  // recorded too.
  const accepted = sentWith('confirm_dlvy_quote')
  await tap('确定')
  await see('报价信息已更新：移除驰山货运有限公司。')
  await tap('仍然提交')
  await see('报价已处理，请刷新后重试')
  // Arrays are compared with their length, so this proves a single request with a single quote.
  // The remaining quote wasn't accepted in place of the withdrawn one.
  expect(accepted).toMatchObject([{ isEnd: 1, quoteList: [{ quoteId: expect.anything() }] }])
  // Only the other quote still waits.
  await gone('7500.00')
  await see('7650.00')

  const name = '北岭尾料螺纹钢竞卖'
  await login('13800000003')
  await open('pages/sellerCenter/auctionManage/index')
  await tap('审核中')
  // The auction is under review because of a change. It is withdrawn first, and then the sign-up
  // goes through.
  await tap('撤销变更', { near: name })
  await tap('确定')
  await see('撤销成功')
  await login('13800000051')
  await signUp(name)
  await see('报名成功')

  const message = `磐石锻造有限公司已报名${name}，请审核。`
  await login('13800000003')
  await follow(message)
  await tap('磐石锻造有限公司')
  await tap('通过')
  // A second user of the seller approves the same sign-up while the first has the question on his
  // screen.
  await meanwhile('13800000004', async () => {
    await follow(message)
    await tap('磐石锻造有限公司')
    await tap('通过')
    await tap('确定')
    await see('审核通过')
  })
  const judged = sentWith('auction_session_sign_up_confirm')
  await tap('确定')
  await see('报名信息已更新：移除磐石锻造有限公司。')
  await tap('仍然提交')
  await see('该报名已审核')
  expect(judged).toMatchObject([{ idList: [expect.anything()] }])
})

journey('what a provider has typed goes out with the demand and the trucks for which he has typed it', async () => {
  await login('13800000005')
  await open('pages/managementLogistics/index')
  await tap('立即报价', { near: '128.000' })
  await type('可供运力：', '60')
  await type('运输单价：', '110')
  // The shipper wants a total price by now.
  await serveOtherwise('query_dlvy_demand_detail', { competeType: 1 })
  const quoted = sentWith('save_dlvy_quote')
  await tap('提交')
  await see('需求信息已更新：竞价方式由按单价改为按一口价。')
  await tap('仍然提交')
  await see('需求单报价成功')
  // The typed 110 stays a price per unit and isn't taken for a total: 60 × 110 = 6600. The
  // demand's new way of pricing changes nothing in it.
  expect(quoted).toMatchObject([
    { itemList: [{ transportCapacity: '60.0000', quotePrice: '110.00', quoteAmount: 6600 }] },
  ])
  // The changed demand would otherwise be served on.
  serveAsUsual()

  await open('pages/myLogistics/quotationIndex?tabIndex=5')
  // Has to wait before the tap, or the answer could arrive unnoticed. The trucks are taken from it
  // because their ids aren't visible on the page.
  const loaded = page.waitForResponse(
    answer =>
      answer.url().endsWith('/platform/api') && answer.request().postDataJSON().command === 'query_dlvy_quote_detail',
  )
  await tap('发起结算')
  const trucks: { id: unknown; vehicleNo: string }[] = (await (await loaded).json()).data.settleVehicleList
  await see('结算明细2')
  // The trucks come in another order now, and with another one.
  await serveOtherwise('query_dlvy_quote_detail', {
    settleVehicleList: [{ ...trucks[0], id: 1, vehicleNo: '鄂A6128' }, trucks[1], trucks[0]],
  })
  const settled = sentWith('settle_dlvy_bill')
  await tap('提交')
  await see('结算信息已更新：新增鄂A6128。')
  await tap('仍然提交')
  await see('结算成功')
  const [{ itemList }] = settled as [{ itemList: { vechicleId: unknown; vehicleNo: string }[] }]
  // Only the trucks that the form showed are settled, in their old order. The ids are compared as
  // text, so it doesn't matter whether they come as numbers or strings.
  expect(itemList.map(({ vechicleId, vehicleNo }) => [String(vechicleId), vehicleNo])).toEqual(
    trucks.map(({ id, vehicleNo }) => [String(id), vehicleNo]),
  )
})

journey('a buyer whose approval got no answer reads that the sum has changed since', async () => {
  await login('13800000003')
  await follow('000013有物资待结算')
  await tap('选择物资1')
  await tap('确认')
  await tap('确定')
  await see('订单结算成功')

  await login('13800000001')
  await follow('000013的结算待您确认')
  await see('结算总金额：46,900.00元')
  const approved = sentWith('settlement_order_confirm')
  await tap('确认')
  await askSandbox('next', { command: 'settlement_order_confirm', silent: true })
  await tap('确定')
  await see('未收到平台答复，结算可能已经处理')
  // The seller changes it once before the record has loaded again, and once after that.
  await serveOtherwise('query_settle_confirm', { amount: 56_900 })
  await tap('稍后查看')
  await see('结算信息已更新：总金额由46,900.00改为56,900.00。')
  await tap('确定')
  await see('结算总金额：56,900.00元')
  await tap('确认')
  await serveOtherwise('query_settle_confirm', { amount: 66_900 })
  await sendAgain('确定')
  await see('结算信息已更新：总金额由56,900.00改为66,900.00。')
  await tap('查看修改')
  await see('结算总金额：66,900.00元')
  // Just the unanswered request has gone out. The second try stopped at the new sum of 66,900.00,
  // which the buyer hadn't seen.
  expect(approved).toHaveLength(1)
  await tap('确认')
  await sendAgain('确定')
  await see('结算确认成功')
})

journey('an invoice that a colleague enters changes nothing in a form that is being filled', async () => {
  // Fills the form but doesn't send it, so that two people can have one open for the same order.
  const enter = async (invoiceNo: string) => {
    await follow('000014已结算，待开票')
    attach('发票.png')
    await tap('上传发票')
    await type('发票号码：', invoiceNo)
    await type('数量：', '6')
    await type('发票金额：', '15660')
  }
  await login('13800000003')
  await enter('26322000000018')
  await meanwhile('13800000004', async () => {
    await enter('26322000000019')
    await tap('确认开票')
    await tap('确定')
    await see('开票成功')
  })

  await tap('确认开票')
  await tap('确定')
  await see('开票信息已更新：新增发票26322000000019。')
  await tap('查看修改')
  // The colleague's invoice joins those already recorded, while the number and amount typed here
  // stay in the form.
  await see('已录入发票', '26322000000019', '26322000000018', '15660')
  await tap('确认开票')
  await tap('确定')
  await see('开票成功')
  await open('pages/sellerCenter/invoiceManage/index')
  await see('26322000000018', '26322000000019')
})
