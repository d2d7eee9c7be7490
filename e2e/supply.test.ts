/*
 * Follows a supply or an order from the search to the other side's confirmation, then checks the
 * search for shops. The sandbox holds the state that both sides share: one user submits, and
 * another logs in on the same phone to find the order or the new total. Tonnages and amounts
 * therefore depend on the sandbox's first records and on the weights typed before.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  follow,
  gone,
  journey,
  login,
  open,
  page,
  read,
  see,
  stopClock,
  tap,
  type,
} from './support.ts'

journey('a seller finds a purchase demand and supplies part of it, and the buyer confirms the order', async () => {
  await login('13800000003')
  await tap('我的')
  await tap('求购大厅')
  // At first it shows the user's city.
  await see('南京市', '青禾钢结构有限公司')
  await gone('滦岭钢铁有限公司')

  // The choice to search for shops is reset when the user returns without having searched.
  await tap('求购')
  await tap('店铺')
  await type('请输入公司名称、简称', '青禾')
  await tap('青禾钢结构有限公司')
  await see('求购详情', '重型折旧废钢', '100.0000吨', '已购量：12.500吨', '13%')
  await back()
  await tap('交货地')
  await tap('唐山市')
  await see('滦岭钢铁有限公司', '不限量')
  await gone('青禾钢结构有限公司')
  await tap('品名')
  await tap('中型折旧废钢')
  await see('300.0000吨')
  await gone('不限量')
  await tap('重置')
  await tap('价格')
  await see('石门炉料有限公司')
  // Sorting loads the list anew, so the first heading is polled until the new order is there.
  await expect.poll(() => page.getByRole('heading', { level: 2 }).first().textContent()).toBe('南屏特钢有限公司')

  // The form uses the stored listing, not the row of the list.
  await askSandbox('next', { command: 'resource_detail', slow: 60_000 })
  await tap('青禾钢结构有限公司')
  await see('求购详情')
  // This has to be checked before `hurry` lets the delayed listing arrive. `last` takes the button
  // of the details, as the list has buttons with the same words.
  expect(await page.getByRole('button', { name: '立即供货' }).last().isDisabled()).toBe(true)
  await askSandbox('hurry')
  await see('厚度≥8mm')
  await tap('立即供货')
  await see('确认供货', '预计金额：￥0.00')
  await tap('提交报价')
  await see('请输入供货重量')
  await type('供货重量', '101')
  await tap('提交报价')
  await see('重量不能超过100')
  // The form only compares with the full 100 tonnes, so 88 gets past it. It is refused after the
  // confirmation, because 100 − 12.5 leaves 87.5.
  await type('供货重量', '88')
  await tap('选择卖家料场')
  await tap('唐山丰润库')
  await see('丰润区北岭大街6号')
  await tap('提交报价')
  await tap('确定')
  await see('重量超出剩余可交易量')
  await type('供货重量', '20.5')
  // The price is 2680 a tonne, so 20.5 × 2680 = 54,940. The purchased weight then becomes 12.5 +
  // 20.5 = 33.
  await see('￥54,940.00')
  await tap('提交报价')
  await tap('确定')
  await see('提交成功')
  await see('求购详情', '已购量：33.000吨')

  await login('13800000001')
  await open('pages/buyerCenter/publishPurchase/index?activeTab=1')
  await see('已购量：33.000吨')
  await follow('待您确认')
  await see('重型折旧废钢', '54,940.00')
  await tap('买家订单确认')
  await tap('确定')
  await see('订单确认成功')
  await see('订单详情', '执行中')
})

journey('a natural person signs before the first supply, and consents to each', async () => {
  await login('13800000009')
  await tap('我的')
  await tap('求购大厅')
  await tap('重置')
  await see('石门炉料有限公司')
  // Three buyers show three cases: an agreement that is being signed, one that is still to be
  // started, and a supply form that opens at once.
  await tap('立即供货', { near: '石门炉料有限公司' })
  await see('存在签署中的同意反向开票协议')
  await tap('去签署')
  await see('签署链接')
  await back()
  await tap('重置')
  await tap('立即供货', { near: '滦岭钢铁有限公司' })
  await see('是否去签署？')
  await tap('取消')
  // A user without the right to see the warehouses can type the yard.
  await askSandbox('next', { command: 'query_warehouse_address', code: 403 })
  await tap('立即供货', { near: '青禾钢结构有限公司' })
  await see('我的开票额度', '暂无')
  await type('供货重量', '2')
  await type('卖家料场', '自家料场')
  await type('发货地', '南京')

  await tap('提交报价')
  await tap('确定')
  await see('同意并继续(')
  await tap('关闭')
  // The clock is stopped before the consent is opened again, so the countdown can't end before the
  // disabled button has been checked. `read` then moves the time on by five seconds.
  await stopClock()
  await tap('提交报价')
  await tap('确定')
  await see('本人同意由买家会员')
  expect(await page.getByRole('button', { name: '同意并继续' }).isDisabled()).toBe(true)
  await read('同意并继续(')

  // The answer is lost. The message doesn't offer a list, because no list has the order yet.
  await askSandbox('next', { command: 'resource_submit', silent: true, after: true })
  await tap('同意并继续')
  await see('订单可能已经生成')
  await gone('反向开票和代办税费同意证明')
  await tap('确定')
  await see('￥5,360.00')

  await login('13800000001')
  await open('pages/buyerCenter/publishPurchase/index?activeTab=1')
  // The supply was stored once despite the lost answer: 12.5 + 2 = 14.5.
  await see('已购量：14.500吨')
})

journey('a buyer orders a resource at once from a message, and the seller is asked to confirm', async () => {
  await login('13800000002')
  await tap('我的')
  await tap('我的消息')
  await tap('可立即购买')
  await see('立即购买', '3.0×1250×C', '6卷/126.0000吨')
  // Six rolls weigh 126 tonnes, so two weigh 42.
  await type('重量', '42')
  await type('数量', '2')
  await type('买家料场', '江宁一厂')
  await tap('立即下单')
  await see('请输入收货地')
  await type('收货地', '南京江宁')
  await askSandbox('next', { command: 'resource_submit', code: 500, mess: '系统繁忙' })
  await tap('立即下单')
  await tap('确定')
  await see('系统繁忙')
  // After the refusal the form still holds its entries and can be submitted again as it is.
  await tap('立即下单')
  await tap('确定')
  await see('提交成功')
  await see('我的消息')
  await open('pages/Shop/shopList')
  await tap('北岭钢铁贸易有限公司')
  // The two rolls count as sold before the seller has confirmed, while the quantity on offer still
  // reads 6.
  await see('可供数量：6卷', '已售量：2卷/42.000吨')

  await login('13800000003')
  await follow('待您确认')
  await see('热轧卷板', '141,960.00', '卖家订单确认')
})

journey('shops are found by name, and the way back ends the search', async () => {
  await login('13800000001')
  await tap('资源商城')
  await see('Φ12×9m')
  await tap('商品')
  await tap('店铺')
  await type('请输入公司名称、简称', '钢铁')
  await tap('搜索')
  await see('北岭钢铁贸易有限公司', '主营地区：暂无')
  await gone('云途物流有限公司')
  await tap('返回')
  await see('Φ12×9m')
  // `inputValue` needs exactly one match, so fields that are hidden are left out.
  expect(await page.getByPlaceholder('请输入商品名称、规格').filter({ visible: true }).inputValue()).toBe('')

  await tap('我的')
  await tap('找店铺')
  await see('云途物流有限公司')
  // Reached from 我的, the same way back leads to that tab and not to the goods.
  await tap('返回')
  await see('买家中心')
})
