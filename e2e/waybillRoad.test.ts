/*
 * Takes waybills through their stages with both parties acting in turn. In the first and third
 * journeys a second phone keeps the other party logged in, and the waybill's code, held in near,
 * picks out the same card on both sides. Each step needs the state left by the one before, so they
 * can't be reordered. Some answers are dropped or altered on purpose, to see that nothing is done
 * twice or decided on outdated data.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  cardsWith,
  choose,
  chooseDay,
  codeOf,
  follow,
  gone,
  isDisabled,
  journey,
  login,
  open,
  see,
  sentWith,
  serveAsUsual,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

const QUOTES = 'pages/myLogistics/quotationIndex'
const WAYBILLS = 'pages/waybill/index'

journey(
  'a waybill is signed on paper, its vehicles are refused, accepted and exchanged, and the receipts end in a complaint',
  async () => {
    // Steps passed to shipper run on the second phone, while the calls outside it go on as the
    // provider.
    const shipper = await anotherPhone()
    await shipper(() => login('13800000001'))
    await login('13800000005')

    await open(`${QUOTES}?tabIndex=2`)
    // The number that both sides see.
    const [near] = (await cardsWith('上传合同').first().textContent())!.match(/YD\d+/)!
    await tap('上传合同', { near })
    await see('需求方：', '请上传盖有买卖双方合同章及经办人个人签的交易合同')
    await tap('提交')
    await see('请上传合同信息！')
    await upload('合同.png')
    await gone('上传图片') // A waybill has only one contract.
    await askSandbox('next', { command: 'upload_dlvy_contract_attachment', silent: true, after: true })
    await tap('提交')
    await see('合同可能已经上传')
    await tap('去查看')
    await see('我的报价')
    // The contract was stored although its answer was lost, so the waybill must already await its
    // vehicles. count() doesn't wait for the list to load, hence the poll.
    await expect.poll(() => cardsWith(near).filter({ hasText: '待派车' }).count()).toBe(1)

    await tap('待派车')
    await tap('派车', { near })
    // Copying the first row repeats 鄂A6102挂, which brings up the warning. It is confirmed, so the
    // shipper receives three rows.
    await tap('复制', { near: '明细1' })
    await tap('提交')
    await see('鄂A6102挂重复出现，可能重复结算。是否确认提交？')
    await tap('确定')
    await see('运单派车成功')

    await shipper(async () => {
      // Without the loaded waybill it can't be approved.
      await askSandbox('next', { command: 'query_dlvy_quote_detail', code: 500, mess: '系统繁忙' })
      await follow(`运单${near}的派车待贵公司确认`)
      await see('系统繁忙', '重新加载')
      for (const name of ['驳回', '通过']) expect(await isDisabled(name)).toBe(true)
      await tap('重新加载')
      await see('需求单号：', '云途物流有限公司', '拦标价：', '鄂A6102挂', '鄂A6115挂', '司机联系方式：')
      await tap('通过')
      await see('是否确认通过派车信息?')
      // Cancelling must leave the decision open, so that the refusal below is still possible.
      await tap('取消')
      await tap('驳回')
      await see('是否确认驳回派车信息？')
      await tap('确定')
      await see('派车信息驳回成功')
      await see('我的运单')
    })

    await open(`${QUOTES}?tabIndex=3`)
    await tap('派车', { near })
    // The refused rows come back for editing. Without the third, 鄂A6102挂 and 鄂A6115挂 are left, one
    // row each.
    await tap('删除', { near: '明细3' })
    await tap('提交')
    await see('运单派车成功')

    // It is approved only once, although the answer is lost.
    await shipper(async () => {
      await open(`${WAYBILLS}?tabIndex=3`)
      // The vehicles change before the shipper decides.
      await serveOtherwise('query_dlvy_quote_detail', { waitConfirmVehicleList: [] })
      await tap('派车确认', { near })
      await see('需求单号：', '派车信息')
      await tap('通过')
      await see('是否确认通过派车信息?')
      // The real vehicles return between the question and its confirmation. The app must notice
      // that the list went from none to two, and ask the shipper to look again instead of
      // approving.
      serveAsUsual()
      await tap('确定')
      await see('运单信息已更新：车牌号由无改为鄂A6102挂、鄂A6115挂。')
      await tap('查看修改')
      // Set up after the interrupted attempt, so that the lost answer belongs to the approval that
      // goes through.
      await askSandbox('next', { command: 'confirm_dlvy_quote_car', silent: true, after: true })
      await tap('通过')
      await see('是否确认通过派车信息?')
      await tap('确定')
      await see('未收到平台答复')
      await tap('去查看')
      await see('我的运单')
      await expect.poll(() => cardsWith(near).filter({ hasText: '回单待上传' }).count()).toBe(1)
    })

    await open(`${QUOTES}?tabIndex=4`)
    await tap('派车变更', { near })
    // Replaces 鄂A6115挂, the second vehicle, which the shipper then sees as before and after.
    await choose('车牌号：', '鄂A6128', { near: '明细2' })
    await tap('提交')
    await see('派车变更成功')

    await shipper(async () => {
      await tap('执行中')
      await tap('派车确认', { near })
      await see('报价方：', '变更前', '变更后', '鄂A6115挂', '鄂A6128')
      await tap('通过')
      await tap('确定')
      await see('派车变更通过')
      await see('我的运单')
    })

    await open(`${QUOTES}?tabIndex=4`)
    await tap('回单上传', { near })
    await tap('添加回单')
    // Gives a receipt to 鄂A6128 alone. That 鄂A6102挂 has none causes the warning when the shipper
    // approves.
    await choose('车牌号：', '鄂A6128')
    await type('发货磅单净重：', '32.1')
    await type('收货磅单净重：', '31.98')
    await type('收货磅单扣渣：', '0')
    await chooseDay('起始运输时间：')
    await chooseDay('送达时间：')
    await upload('磅单.png')
    await tap('提交')
    await tap('确定')
    await see('回单上传成功')

    await shipper(async () => {
      await open(`${WAYBILLS}?tabIndex=4`)
      await tap('回单确认', { near })
      // Weights are shown with four decimals, whatever was typed: 32.1 becomes 32.1000 and 0
      // becomes 0.0000.
      await see('鄂A6128', '32.1000吨', '31.9800吨', '0.0000吨')
      const sent = sentWith('confirm_dlvy_receipt_info')
      await tap('通过')
      await see('鄂A6102挂没有回单，通过后不能再上传。是否确认通过回单信息?')
      await tap('确定')
      await see('回单确认成功')
      expect(sent).toEqual([{ id: expect.any(Number), status: '通过' }])

      // Going back doesn't lead to the decision again.
      await see('运单详情', near)
      await tap('投诉')
      await see('云途物流有限公司', '投诉单号：')
      await upload('磅单.png')
      await type('投诉内容：', '少了一百二十公斤')
      await tap('提交')
      await see('投诉提交成功')
      await see('运单详情')
      await tap('返回')
      await see('我的运单')
      // Approval has moved the waybill out of this tab; the provider finds it under tabIndex=5
      // below.
      await gone(near)
    })

    await open(`${QUOTES}?tabIndex=5`)
    await tap('查看', { near })
    await see('投诉', near, '青禾钢结构有限公司')
  },
)

journey(
  'a provider approves a waybill that was made out to him, pays its bond from a message, and refuses another',
  async () => {
    await login('13800000080')
    await open(`${QUOTES}?tabIndex=1`)
    await tap('确认', { near: '创建待确认' })
    await see('需求方：', '青禾钢结构有限公司', '拦标价(元/吨)：-', '运输量(吨)：64.0000', '7,552.00')
    await tap('通过')
    await see('是否确认通过该运单')
    await tap('确定')
    // Approving leads straight on to the bond, without a detour through the list.
    await see('履约金缴纳', '1,500.00')
    // Left unpaid, the bond can be reached as long as the list offers that, whatever the waybill's own status.
    await tap('返回')
    await see('我的报价')
    await serveOtherwise('query_dlvy_quote_detail', { status: 51 })
    await tap('确认', { near: '创建待确认' })
    await see('运单确认', '通过')
    // Ends the altered status before the message is followed, so the payment page works with the
    // real waybill.
    serveAsUsual()
    await follow('履约金待缴纳')
    await see('履约金缴纳', '1,500.00')
    await tap('提交')
    await tap('确定')
    await see('履约金缴纳指令已发出')
    // Brings on the outcome of the payment, which until now was merely reported as sent.
    await askSandbox('hurry')
    await see('缴纳成功')
    await open(QUOTES)
    // Waits for a card, because gone would also hold for a list that hasn't loaded yet.
    await cardsWith('待签署').first().waitFor()
    await gone('创建待确认')
    await tap('待签署')
    await cardsWith('待签署').first().waitFor()

    await login('13800000005')
    await open(`${QUOTES}?tabIndex=1`)
    await tap('确认', { near: '创建待确认' })
    await see('运单号：')
    const sent = sentWith('confirm_bill')
    await tap('驳回')
    await see('是否确认驳回该运单')
    await tap('确定')
    await see('运单驳回成功')
    await see('我的报价')
    await gone('创建待确认')
    // A refusal is sent as the number 0, while the receipt approval above sends the text 通过.
    expect(sent).toEqual([{ quoteId: expect.any(Number), status: 0 }])
  },
)

journey(
  'a breach is taken back by the side that has claimed it, and a waybill that nobody has signed is closed',
  async () => {
    await login('13800000001')
    await open(`${WAYBILLS}?tabIndex=5`)
    const near = await codeOf('待结算')
    await tap('发起违约', { near })
    await choose('违约类型:', '未按合同约定发货')
    await type('违约原因:', '车没有来')
    await tap('提交')
    await see('发起违约成功', '我的运单')
    await tap('撤销违约', { near })
    // Cancelling the question keeps the breach in force, which the provider's view below relies
    // on.
    await tap('取消')

    const provider = await anotherPhone()
    await provider(async () => {
      await login('13800000005')
      await open(`${QUOTES}?tabIndex=5`)
      await see('违约执行中', near)
      // While the breach runs, the other side can neither take it back nor start the settlement.
      await gone('撤销违约', '发起结算')
    })

    await open(`${WAYBILLS}?tabIndex=5`)
    await tap('撤销违约', { near })
    await see('是否确认撤销违约?')
    await tap('确定')
    await see('撤销违约成功')

    await provider(async () => {
      await open(`${QUOTES}?tabIndex=5`)
      // The settlement button shows that the withdrawal has reached the provider, too.
      await cardsWith(near).getByRole('button', { name: '发起结算' }).waitFor()
    })

    await open(`${WAYBILLS}?tabIndex=2`)
    await tap('关闭订单')
    await see('是否确认关闭订单?')
    await tap('确定')
    // The closed waybill was the last one in this tab, so the list ends up empty.
    await see('关闭订单成功!', '未找到结果')
  },
)
