/*
 * Browser journeys of buyers through the mall, the cart and the order page. Goods go into the cart
 * or straight to the order page, where the platform prices them, and the order is sent after a
 * contact has been chosen. Most steps look at what happens in between: answers that are late, lost
 * or refused, a session that ends, prices and stock that change under an open order. The
 * quantities matter, because the expected sums, weights and remaining lines follow from what was
 * entered or bought earlier in the same journey.
 */
import { expect } from 'vitest'
import { buy, confirmOrder } from './buyer.ts'
import {
  anotherPhone,
  askSandbox,
  back,
  giveUp,
  gone,
  journey,
  login,
  lookAway,
  open,
  page,
  scrollToEnd,
  see,
  sendAgain,
  sentWith,
  tap,
  type,
} from './support.ts'

const PRICING = 'compute_price_before_submit'

journey('a buyer fills the cart, orders what travels together, and a lost answer orders nothing twice', async () => {
  await login('13800000001')
  await tap('资源商城')

  await tap('仓库')
  await tap('南京龙潭库')
  await tap('品名')
  await tap('螺纹钢')
  await tap('材质')
  await tap('HRB400E')
  await tap('提货方式')
  await tap('代运')
  await gone('Φ12×9m')
  await type('0', '31', { near: 'Φ16×9m' })
  await tap('加入购物车')
  await see('数量不能大于上架数量')
  // The refused 31 hasn't reached the cart; the sum of six pieces further down counts on these
  // four.
  await type('0', '4', { near: 'Φ16×9m' })
  await tap('加入购物车')
  await see('加入购物车成功')

  await tap('重置')
  await type('请输入商品名称、规格', '0×12m')
  await tap('搜索')
  await gone('Φ16×9m')
  await type('0', '3', { near: 'Φ20×12m' })
  await tap('加入购物车')
  await gone('Φ16×9m', '加载中')
  await type('请输入商品名称、规格', '盘螺')
  await tap('搜索')
  await type('0', '1', { near: 'Φ10' })
  await tap('加入购物车')

  // Two lines have been there for long: one sold out, one no longer on offer.
  await askSandbox('next', { command: 'shopping_cart_list', code: 500, mess: '系统繁忙' })
  await tap('购物车')
  await tap('重新加载')
  await see('购物车(5)', '已售罄', '已失效')
  await tap('选择H型钢300×150×6.5×9×12m')
  await tap('去下单')
  await see('确认订单', 'H型钢300×150×6.5×9×12m下单数量为0。')
  await back()
  await tap('选择螺纹钢Φ16×9m')
  await tap('选择螺纹钢Φ20×12m')
  await tap('选择盘螺Φ10')
  await type('螺纹钢Φ20×12m下单数量', '30')
  // The cart has a limit of its own for a line, here 12, and the count is set to a valid one
  // before going on.
  await see('最大数量不能超过12')
  await type('螺纹钢Φ20×12m下单数量', '2')
  // Ticks and counts are kept after a look into another app, or back into the mall.
  await lookAway()
  await page.waitForTimeout(300)
  await back()
  await tap('购物车')
  await see('购物车(5)')
  await tap('去下单')
  // All three ticks have survived, and that is why the order is refused: 盘螺 doesn't travel with
  // the other two. It is unticked next.
  await see('请勾选提货方式、运输方式、发货地相同的物资明细')
  await tap('选择盘螺Φ10')
  // Four pieces of Φ16×9m and two of Φ20×12m.
  await see('数量：6', '重量：16.154')
  // Without prices of the platform, those of the cart are no confirmed ones.
  await askSandbox('next', { command: PRICING, code: 200 })
  await tap('去下单')
  await see('修改数量', '重新计价')
  await gone('￥')
  await tap('重新计价')

  // The list price and the freight to the default address.
  await see('￥3,458.00', '￥3,445.00', '合计：6件 16.154吨')
  await tap('价格套：')
  await tap('协议价')
  // The agreed price is 35 below the list price: 3,458.00 - 35 = 3,423.00. The address in 无锡 then
  // adds 30 of freight, which makes 3,453.00 here and 3,488.00 with the list price.
  await see('￥3,423.00')
  await tap('收货地')
  await tap('江苏省无锡市惠山区洛社镇新雅路77号')
  await tap('确定')
  await see('￥3,453.00')

  // The answer for the first price set comes after that for the second one, and is dropped.
  await askSandbox('next', { command: PRICING, slow: 60_000 })
  await tap('价格套：')
  await tap('工程价')
  await gone('￥')
  await tap('价格套：')
  await tap('网价')
  await see('￥3,488.00')
  await askSandbox('hurry')
  // Time for the dropped answer to arrive; without it the check would prove nothing.
  await page.waitForTimeout(300)
  await see('￥3,488.00')

  await askSandbox('next', { command: PRICING, silent: true })
  await tap('价格套：')
  await tap('协议价')
  // While there is no answer for the chosen price set, no price is shown, not even that of the set
  // before.
  await gone('￥')
  await tap('重新计价')
  await see('￥3,453.00')

  await tap('确认开单')
  await see('联系人不能为空')
  await tap('联系人')
  await type('请输入搜索内容', '郑海')
  await tap('新增联系人')
  await type('姓名', '钱多')
  await type('手机号', '1390000222')
  await tap('提交')
  await see('手机号码格式不正确')
  await type('手机号', '13900002222')
  await askSandbox('next', { command: 'save_company_contact', silent: true, after: true })
  await tap('提交')
  await see('未收到平台答复')
  // The contact was stored although the answer was lost, so it is picked from the list and not
  // entered a second time.
  await tap('钱多(13900002222)')
  await tap('确定')

  // The order is carried out and only its answer is lost. A second one would therefore be a
  // duplicate, which the count of orders below would reveal.
  await askSandbox('next', { command: 'shopping_cart_submit', silent: true, after: true })
  await tap('确认开单')
  await see('此操作将提交订单')
  await gone('可能已经成功') // That was the contact.
  await tap('确定')
  await see('订单可能已经提交')
  await tap('去查看')
  // One order for each seller.
  await see('我的订单')
  await countOrders(2)

  await back()
  await sendAgain('确认开单')
  await see('请勿重复提交')
  await giveUp()
  // The two ordered lines have left the cart. The sold out one, the one no longer on offer and 盘螺
  // remain.
  await see('购物车(3)')
  await open('pages/sellerCenter/orderManage/index')
  await countOrders(2)
})

/**
 * Counts the visible orders by their delivery address, so it suits only orders that go to this
 * one. It polls because the list loads after the page has opened, and passes as soon as the count
 * is right.
 */
const countOrders = (count: number) =>
  expect
    .poll(() => page.getByText('洛社镇新雅路77号').filter({ visible: true }).count(), { timeout: 15_000 })
    .toBe(count)

journey('what the cart shows is what is ordered, and what has changed meanwhile is told first', async () => {
  await login('13800000001')
  await tap('资源商城')
  await type('0', '7', { near: 'Φ12×9m' })
  await tap('加入购物车')
  await see('加入购物车成功')
  await tap('购物车')
  // The stock has two places, with five pieces in the first.
  await tap('选择螺纹钢Φ12×9m')
  await type('螺纹钢Φ12×9m下单数量', '2')
  await see('￥17,123.05', '数量：2')
  await tap('去下单')
  await see('合计：2件 4.946吨', '￥17,123.05')

  // The goods cost more now, and the priced line has another id.
  await page.route('**/platform/api', async route => {
    if (route.request().postDataJSON().command !== PRICING) return route.fallback()
    const response = await route.fetch()
    const { data, ...answer } = await response.json()
    for (const line of data?.itemList ?? []) {
      const parts = line.shoppingCartSubItemVoList
      line.id = parts.at(-1).id
      // Only the place from which pieces are taken gets dearer. Both pieces come from the first
      // place, so the total rises by 50 once, from 17,123.05 to 17,173.05. Number() is needed
      // because adding 50 to a string would append it.
      for (const part of parts) if (Number(part.saleNum)) part.amount = Number(part.amount) + 50
    }
    await route.fulfill({ response, json: { ...answer, data } })
  })
  await confirmOrder()
  await see('订单信息已更新：总额由17,123.05改为17,173.05。')
  await tap('查看修改')
  await see('￥17,173.05', '合计：2件')

  await tap('收货地')
  await tap('江苏省无锡市惠山区洛社镇新雅路77号')
  await tap('确定')
  await type('发货要求：', '盖雨布')
  const rival = await anotherPhone()
  await rival(async () => {
    await login('13800000002')
    await buy('Φ12×9m', '8')
    await see('订单提交成功')
  })
  // The rival has bought eight pieces while this order was open, so the two wanted here are no
  // longer there. With one piece the order page opens again.
  await tap('确认开单')
  await tap('确定')
  await see('螺纹钢Φ12×9m库存不足')
  await giveUp()
  await type('螺纹钢Φ12×9m下单数量', '1')
  await tap('去下单')
  await see('合计：1件')
  await gone('盖雨布') // It was for the other order.
  await back()
  await tap('删除', { near: 'Φ12×9m' })
  await see('螺纹钢 Φ12×9m 是否删除当前商品?')
  await tap('确定')
  await see('删除成功')
  await gone('Φ12×9m')
})

journey('a buyer orders at once, more than there is', async () => {
  await login('13800000002')
  await tap('资源商城')
  await tap('展开', { near: 'Φ25×12m' })
  await tap('去下单')
  await see('请输入正整数')
  await type('0', '18', { near: 'Φ25×12m' })
  await tap('去下单')
  await see('数量不能大于上架数量')
  await type('0', '9', { near: 'Φ25×12m' })

  await askSandbox('next', { command: 'shopping_cart_add_v2', silent: true })
  await tap('去下单')
  await see('请先查看购物车')
  await tap('稍后查看')
  // Nine were entered but only seven can be bought. The order page opens with seven and says so,
  // instead of refusing the order.
  await sendAgain('去下单')
  await see('最多可购7件', '合计：7件 19.404吨')
  await back()
  await tap('加入购物车')
  await see('请输入需要加入购物车的商品数量') // What was left doesn't go into the cart.
  await type('0', '9', { near: 'Φ25×12m' })
  await askSandbox('next', { command: PRICING, code: 200 })
  await tap('去下单')
  await tap('修改数量')
  // The goods come with the price set that was chosen last.
  await tap('价格套')
  await tap('协议价')
  await type('0', '7', { near: 'Φ25×12m' })
  await tap('去下单')
  await see('合计：7件 19.404吨', '￥3,595.00')
  await tap('联系人')
  await tap('郑海(13900000100)')
  await tap('确定')
  // The session ends with the order filled in. After the login it is confirmed without choosing
  // the contact again, so the page has kept it.
  await askSandbox('end-session', { phone: '13800000002' })
  await tap('确认开单')
  await tap('确定')
  await see('登录过期，请重新登录')
  await type('登录密码', 'Steel2026')
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await tap('确认开单')
  await tap('确定')
  await see('订单提交成功')
  await tap('资源商城')
  await see('Φ20×12m')
  // The seven pieces were all there was, so the goods have left the mall.
  await gone('Φ25×12m')
})

journey('who may see neither the address book nor the price sets orders all the same', async () => {
  await login('13800000001')
  await tap('资源商城')
  await tap('展开', { near: 'Φ16×9m' })
  await type('0', '2', { near: 'Φ16×9m' })
  await askSandbox('next', { command: 'company_address_select_list', code: 403, times: 2 })
  await askSandbox('next', { command: 'company_contac_select_list', code: 403 })
  // Even storing the contact is refused. It is used for this order nevertheless, as the request
  // checked at the end shows.
  await askSandbox('next', { command: 'save_company_contact', code: 403 })
  await askSandbox('next', { command: 'list_valid_price_set', code: 500, mess: '未查询到记录' })
  await tap('去下单')
  await see('￥3,418.00')
  await tap('收货地')
  await see('您没有查看地址簿的权限')
  await type('收货地', '南京市江宁区青禾路18号')
  await tap('联系人')
  await see('您没有查看联系人的权限')
  await tap('新增联系人')
  await type('姓名', '钱多')
  await type('手机号', '13900002222')
  await tap('提交')
  // The price rises from 3,418.00 to 3,458.00 once a delivery address has been entered.
  await see('钱多(13900002222)', '￥3,458.00')
  // Has to be set up before the order is confirmed. The array is filled as requests go out and is
  // read at the end.
  const sent = sentWith('shopping_cart_submit')
  await tap('确认开单')
  // Today's prices are shown next to the success message. Refusing them must not make the order
  // look failed.
  await askSandbox('next', { command: 'query_today_price_index', code: 403 })
  await tap('确定')
  await see('订单提交成功', '今日价格', '您的公司未分配此权限给您')
  expect(sent).toMatchObject([
    {
      transportCity: '南京市江宁区青禾路18号',
      contacts: '钱多',
      contactsMobile: '13900002222',
    },
  ])
})

journey(
  'what a buyer has entered in the mall outlasts a look elsewhere, until he searches from the home tab',
  async () => {
    await login('13800000002')
    await tap('资源商城')
    await see('Φ12×9m')
    await scrollToEnd()
    await type('0', '2', { near: '400×200×8×13×12m' })
    await tap('购物车')
    await see('购物车(0)', '未找到结果')
    await back()
    await tap('我的')
    await tap('资源商城')
    await tap('商品')
    await tap('求购')
    await type('请输入商品名称、规格', '废钢')
    await tap('搜索')
    await type('请输入商品名称、规格', '重型废钢')
    await tap('搜索')
    await see('未找到结果')
    await back()
    // The two pieces entered before the visits to cart, profile and search are still there,
    // otherwise there would be nothing to add.
    await tap('加入购物车')
    await see('加入购物车成功')

    await type('请输入商品名称、规格', '盘螺')
    await tap('首页')
    await type('请输入商品名称、规格', '高线')
    await tap('搜索')
    // The search from the home tab replaces the 盘螺 left in the mall's own search box.
    await gone('盘螺', '螺纹钢')
    await see('Φ6.5')
  },
)

journey('prices and counts are closed to a user without a certified company', async () => {
  await login('13800000007')
  await askSandbox('next', { command: 'list_valid_price_set', code: 500, mess: '未查询到记录' })
  await open('pages/Shop/index')
  await see('￥***')
  await gone('￥3')
  // Number inputs have the role spinbutton, and not one of them may be enabled here.
  expect(await page.getByRole('spinbutton', { disabled: false }).count()).toBe(0)
  await tap('展开', { near: 'Φ16×9m' })
  await tap('去下单')
  await see('企业认证后才能查看价格和下单')
  await tap('取消')

  // The seller's shop has no such rule, nor has the cart.
  await open('pages/Shop/shopList')
  await tap('北岭钢铁贸易有限公司')
  await tap('HRB400E Φ8')
  await see('资源详情', '￥3,528.00')
  await tap('加入购物车')
  await see('加入购物车成功')
  await open('pages/market/Cart')
  await tap('选择盘螺Φ8')
  await type('盘螺Φ8下单数量', '2')
  await tap('去下单')
  await see('确认订单', '合计：2件')
})
