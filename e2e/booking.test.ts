/*
 * Browser journeys through the shops found under 找店铺: following a shop, booking a supply from its
 * price list, putting its goods into the cart and filtering the routes of a logistics provider.
 * The steps of a journey build on each other: a follower has to be accepted and an agreement
 * signed before the booking form opens, so they can't be reordered. Where an answer should be
 * late, refused or lost, the sandbox is told so before the step that sends the command. The steps
 * after it check what the user then sees.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  choose,
  chooseRegion,
  gone,
  journey,
  login,
  open,
  page,
  read,
  see,
  serveAsUsual,
  serveOtherwise,
  stopClock,
  tap,
  type,
} from './support.ts'

/**
 * Starts from the profile page, so it works wherever the journey stands. It returns once the
 * headings of the shop and of its price list are visible. They appear even if the shop itself
 * can't be loaded, so callers have to check prices and buttons themselves.
 */
async function enterShop(name: string): Promise<void> {
  await open('pages/Home/My')
  await tap('找店铺')
  await tap(name)
  await see('店铺详情', '收货价格表')
}

journey('a natural person follows a shop, signs its agreement, and books a supply once', async () => {
  await login('13800000009')
  await enterShop('江汇再生资源有限公司')
  await see('1000.50 - 1001.00', '985.15 - 985.64')
  // Until the follower is accepted there is no booking button, so the approval can't be skipped.
  await gone('预约供货')
  await tap('关注店铺')
  await see('关注审核中')
  await gone('关注店铺', '预约供货')

  await login('13800000040')
  await tap('我的')
  await tap('审核列表')
  await tap('通过', { near: '孙建国' })
  await tap('确定')
  await gone('孙建国')
  // Who accepts the followers sees neither button in this shop: he can't follow it or book a
  // supply with it.
  await enterShop('江汇再生资源有限公司')
  await see('收购散户废钢', '985.15 - 985.64')
  await gone('关注店铺', '预约供货')

  await login('13800000009')
  await enterShop('江汇再生资源有限公司')
  await tap('预约供货', { near: '轻薄料折旧废钢' })
  await see('是否去签署？')
  await tap('去签署')
  await see('协议签署')
  await tap('发起电子签章')
  await see('反向开票协议-江汇再生资源有限公司')
  await tap('提交')
  await tap('确定')
  await see('电子签章发起成功')
  await enterShop('江汇再生资源有限公司')
  await tap('预约供货', { near: '轻薄料折旧废钢' })
  await see('存在签署中的同意反向开票协议')
  await tap('取消')
  // The agreement counts as being signed until the sandbox is hurried. After that the same tap
  // opens the booking form.
  await askSandbox('hurry')
  await tap('预约供货', { near: '轻薄料折旧废钢' })

  // The price is the middle of the two bounds: (1000.50 + 1001.00) / 2 = 1000.75.
  await see('浦口料场', '1000.75元', '税率：1%')
  await type('卖家料场', '自家料场')
  await type('发货地', '滁州来安')
  await type('预约重量', '2.5')
  // The number that the shop shows is proposed.
  await see('(韩雪)')
  await type('联系方式', '1380000004')
  await tap('预约供货')
  await see('请选择联系方式')
  await tap('搜索')
  await see('请输入完整手机号')
  // Who is found late, for a number that has been changed meanwhile, isn't offered.
  await type('联系方式', '13800000040')
  await askSandbox('next', { command: 'user_page', slow: 60_000 })
  await tap('搜索')
  await see('加载中')
  await tap('关闭')
  await type('联系方式', '13800000099')
  await tap('搜索')
  await see('暂无数据')
  await askSandbox('hurry')
  // Gives the late answer time to arrive. Without the pause the next check could pass before the
  // wrong person is shown.
  await page.waitForTimeout(300)
  await see('暂无数据')
  await tap('关闭')
  await type('联系方式', '13800000040')
  await tap('搜索')
  await tap('13800000040(韩雪)')
  // 1000.75 × 2.5 = 2501.875, rounded to two decimals.
  await see('2,501.88')

  // A company can settle for a natural person, at its own tax rate.
  await tap('我的客户')
  await tap('汇顺再生资源服务有限公司')
  await see('税率：3%')
  await tap('预约供货')
  await see('请选择客户联系人')
  // Without the client the person's own rate is back, and the contact that was missing a moment
  // ago is no longer asked for.
  await tap('清除')
  await see('税率：1%')

  // The clock has to stand still before the dialog opens, or the button might become enabled
  // before the check that it is disabled.
  await stopClock()
  await tap('预约供货')
  await see('同意并继续(')
  expect(await page.getByRole('button', { name: '同意并继续' }).isDisabled()).toBe(true)
  await read('同意并继续(')
  // It is carried out, but the answer is lost.
  await askSandbox('next', { command: 'save_delivery_contract', silent: true, after: true })
  await tap('同意并继续')
  await see('预约可能已经生成订单')
  await tap('去查看')
  await see('我的订单', '执行中', '订单重量：2.500', '南京浦口')
  await back()
  await see('自家料场', '13800000040(韩雪)')

  await login('13800000040')
  await open('pages/sellerCenter/orderManage/index?orderUserType=0')
  await see('执行中', '订单重量：2.500', '13800000009')
})

journey('who settles with a company of the full rate needs an agreement with it', async () => {
  await login('13800000009')
  await enterShop('青禾钢结构有限公司')
  await tap('关注店铺')
  await tap('预约供货', { near: '厚度≥8mm' })
  await tap('我的公司')
  await tap('汇顺再生资源服务有限公司')
  await type('公司联系人', '13800000041')
  await tap('搜索', { near: '公司联系人' })
  await tap('13800000041(苏颖)')
  await see('税率：3%')
  await tap('我的公司')
  await tap('石门炉料有限公司')
  await see('存在签署中的同意反向开票协议', '税率：1%')
  // The company isn't taken over while its agreement is being signed. The one chosen before and
  // its contact are dropped too, which leaves the person at 1%.
  await gone('石门炉料有限公司', '13800000041(苏颖)')
})

journey('a company follows a shop at once and books without further questions', async () => {
  await login('13800000006')
  await enterShop('滦岭钢铁有限公司')
  await tap('关注店铺')
  await see('该店铺不可关注')

  // A shop that can't be loaded has no buttons. Pulling down tries again, and so does the button.
  await askSandbox('next', { command: 'shop_info_detail', code: 500, mess: '系统繁忙' })
  await enterShop('青禾钢结构有限公司')
  // The price list is shown without its shop, but the second range, 983.96 to 1180.75, appears
  // only after the shop has been loaded.
  await see('系统繁忙', '重新加载', '1000.00 - 1200.00')
  await gone('关注店铺', '983.96')
  await tap('重新加载')
  await see('承接厂房和桥梁钢结构', '983.96 - 1180.75')
  await tap('关注店铺')
  await see('取消关注')
  await askSandbox('next', { command: 'check_appointment_supply', code: 500, mess: '该税率暂不支持预约' })
  await tap('预约供货', { near: '不收镀锌料' })
  await see('该税率暂不支持预约')
  await askSandbox('next', { command: 'user_page', slow: 60_000 })
  await tap('预约供货', { near: '不收镀锌料' })
  // If the price has only one bound, that is the price.
  await see('2100.00元', '税率：13%')
  // The number that the shop shows is proposed, but not to who is typing one already.
  await type('联系方式', '13800000002')
  await askSandbox('hurry')
  await page.waitForTimeout(300)
  await tap('搜索')
  // The bracket after the number tells the person found from the number itself.
  await page.getByText(/^13800000002\(/).tap()
  await type('卖家料场', '公槌仓')
  await type('发货地', '上海静安')
  await type('收货地', '南京禄口')
  await type('预约重量', '10')
  const buyer = await anotherPhone()
  await buyer(async () => {
    await login('13800000001')
    await open('pages/sellerCenter/shopManage/index')
    await tap('维护收货价格')
    await type('含税单价最大值', '1900', { near: '明细3' })
    await choose('税率：', '3%', { near: '明细3' })
    await type('买家料场', '江宁二厂', { near: '明细3' })
    // This change isn't among those reported below: the seller has typed a place of his own, 南京禄口,
    // and the order keeps it.
    await type('收货地', '江宁滨江', { near: '明细3' })
    await tap('提交')
    await see('维护成功')
  })
  await tap('预约供货')
  await see('价格信息已更新：单价由2100.00改为1900.00，税率由13%改为3%，买家料场由江宁一厂改为江宁二厂')
  await tap('查看修改')
  // The sum follows the new price: 1900.00 × 10 = 19,000.00.
  await see('1900.00元', '￥19,000.00', '税率：3%')
  await tap('预约供货')
  await see('预约供货成功')
  await see('收货价格表')

  await open('pages/sellerCenter/orderManage/index?orderUserType=1')
  await see('执行中', '订单重量：10.000', '南京禄口')

  await enterShop('青禾钢结构有限公司')
  await tap('取消关注')
  await tap('确定')
  await see('取关成功', '关注店铺')
})

journey('goods of a shop go into the cart, each only once', async () => {
  await login('13800000002')

  // The list scrolls in a box of its own. Shortly before the end it loads the next page.
  const goods = Array.from({ length: 10 }, (_, id) => ({ id, breed: `方钢${id}` }))
  await serveOtherwise('resource_mall_list', { data: goods })
  await enterShop('北岭钢铁贸易有限公司')
  await see('方钢9')
  // Has to come before the scrolling, so that the next page is the sandbox's own and the list
  // reaches its end.
  serveAsUsual()
  await page.getByText('方钢8').scrollIntoViewIfNeeded()
  await see('-- 到底啦 --')

  await enterShop('北岭钢铁贸易有限公司')
  await tap('加入购物车')
  await see('至少勾选一项')
  await tap('筛选')
  await type('品名', '盘螺')
  await tap('查询')
  await gone('热轧卷板')
  await tap('选择盘螺HRB400E Φ8')
  await tap('加入购物车')
  await see('加入购物车成功')
  await tap('筛选')
  await tap('重置')
  await see('热轧卷板')

  // One of two is refused. The other one must not be sent again.
  await tap('选择螺纹钢HRB400E Φ12×9m')
  await tap('选择螺纹钢HRB400E Φ16×9m')
  await askSandbox('next', { command: 'shopping_cart_add', code: 500, mess: '该资源已售罄' })
  await tap('加入购物车')
  await see('该资源已售罄')
  await tap('加入购物车')
  await see('至少勾选一项')

  // The mall closes the count of goods without a price. Here the platform decides.
  await enterShop('南屏特钢有限公司')
  await tap('选择中厚板Q235B 20×2200×10000')
  await tap('加入购物车')
  await see('加入购物车成功')
  await open('pages/market/Cart')
  // Three lines are 盘螺, one of the two 螺纹钢 and the 中厚板. A fourth would mean that the refused one
  // got in.
  await see('购物车(3)', '盘螺', '螺纹钢', '暂无价格')
  await tap('选择中厚板20×2200×10000')
  await tap('去下单')
  await see('确认订单', '中厚板20×2200×10000暂无价格。')
})

journey('a shipper finds a logistics provider and filters its routes', async () => {
  await login('13800000003')
  await open('pages/Home/My')
  await tap('找店铺')
  await tap('云途物流有限公司')
  await see('成交运输路线', '湖北省-武汉市-青山区', '126.50元/吨', '半挂车', '满30吨起运')
  await tap('筛选')
  await chooseRegion('起始地', ['江苏省', '南京市', '江宁区'])
  await tap('查询')
  // A route with a price of zero is listed like the others and isn't taken for one without a
  // price.
  await see('0.00元/吨')
  await gone('125.50元/吨')
  await tap('筛选')
  await tap('重置')
  await see('125.50元/吨')
})
