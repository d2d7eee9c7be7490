/*
 * Takes one order from signed goods through settlement, payment, receipt and invoice to its
 * completed state, with the buyer on the main page and the seller on a second phone. Each step
 * opens the way for the next: the settlement is confirmed before enterMoney follows its message,
 * and the invoice is issued before the buyer checks it.
 */
import { anotherPhone, attach, follow, gone, journey, login, open, see, tap, type } from './support.ts'

/** Signed for. It has coils of which one is missing, machines without a weight, and plates that were never shipped. */
const ORDER = '000019'
const SUM = '668,048.08'

/**
 * The act fills in every text that differs between paying and receiving. No amount is typed, so
 * the form itself has to offer the open sum.
 */
async function enterMoney(act: '付款' | '收款'): Promise<void> {
  await follow(`${ORDER}已结算，请登记${act}`)
  await see(`待${act}金额：${SUM}`)
  await tap('付款方式：')
  await tap('现金')
  await tap(`发起${act}`)
  await tap('确定')
  await see(`${act}成功`, '我的订单')
}

journey('what came in parts, uncounted, unweighed or not at all is settled, paid and invoiced to its end', async () => {
  await login('13800000001')
  const seller = await anotherPhone()
  await seller(async () => {
    await login('13800000003')
    await follow(`${ORDER}有物资待结算`)
    await see('钢筋弯曲机')
    await gone('中厚板')
    for (const line of [1, 2, 3, 4]) await tap(`选择物资${line}`)
    await see('结算总吨位：190.908吨、2.000台', '结算总金额：668,163.34')
  })

  // The buyer corrects the signed amounts while the seller's form is open.
  await open('pages/buyerCenter/signManage/index?orderUserType=0')
  await tap('已签收')
  await tap('修改', { near: '64.734' })
  // Going from 64.734 to 64.7 takes off 0.034 tons, so 190.908 becomes 190.874. At 3,390 a ton the
  // total falls by 115.26, from 668,163.34 to SUM.
  await type('签收重量：', '64.7', { near: '热轧卷板' })
  await tap('签收')
  await tap('确定')
  await see('签收成功', '我的签收')

  await seller(async () => {
    await tap('确认')
    await tap('确定')
    await see('结算信息已更新：热轧卷板')
    await tap('返回修改')
    await type('结算重量：', '64.7')
    await see(`结算总金额：${SUM}`)
    await tap('确认')
    await tap('确定')
    await see('订单结算成功', '我的订单')
  })

  await open('pages/buyerCenter/settlementMange/index?orderUserType=0')
  await tap('确认结算', { near: ORDER })
  await see('结算总吨位：190.874吨、2.000台', `结算总金额：${SUM}元`)
  await tap('确认')
  await tap('确定')
  await see('结算确认成功')
  await enterMoney('付款')

  await seller(async () => {
    await enterMoney('收款')
    await follow(`${ORDER}已结算，待开票`)
    await see(`结算金额：${SUM}元`)
    attach('发票.png')
    await tap('上传发票')
    await type('发票号码：', '26322000000019')
    // The invoice has a single quantity, which is 190.874 + 2.000.
    await type('数量：', '192.874')
    await type('发票金额：', '668048.08')
    await tap('开票完成')
    await see('是否确认开票？')
    await tap('确定')
    await see('开票成功')
  })

  await follow(`${ORDER}的发票待您核对`)
  await see('26322000000019', `发票金额：${SUM}`)
  await tap('确认')
  await see('是否确认验票?')
  await tap('确定')
  await see('验票成功', '订单详情', '交易成功', '吨、2.000台')

  // Machines aren't added to tons.
  await tap('签收信息')
  await see('订单：62件、2台228.130吨、2.000台', '签收：22件、2台190.874吨')
  await tap('结算信息')
  await see('结算总重量：190.874吨、2.000台', '结算重量：190.874吨、2.000台')
})
