/*
 * Follows one lump-sum waybill from the choice of the quote to the confirmed settlement, with
 * provider and shipper on two phones at once. The provider's steps run directly, the shipper's
 * inside the function that anotherPhone returns. The order is fixed, because the provider can go
 * on only after the shipper has approved or refused the step before. The waybill number read at
 * the start ties both sides to the same waybill.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  cardsWith,
  choose,
  chooseDay,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  tap,
  type,
  upload,
} from './support.ts'

const QUOTES = 'pages/myLogistics/quotationIndex'
const WAYBILLS = 'pages/waybill/index'

journey(
  'a lump sum is given to one provider, whose first truck breaks down and second brings nothing, and is settled as agreed',
  async () => {
    const shipper = await anotherPhone()
    await shipper(async () => {
      await login('13800000001')
      await open('pages/myLogistics/index?tabIndex=3')
      await tap('确认', { near: '64.000' })
      await tap('通过并完成')
      await see('未勾选报价，将驳回全部报价并结束需求。是否确认？')
      await tap('取消')
      // Ticking two lump sums would mean paying both in full, so the app asks. Tapping 驰山货运有限公司
      // once more unticks it and leaves one quote.
      await tap('驰山货运有限公司')
      await tap('云途物流有限公司')
      await tap('通过并完成')
      await see('已勾选2条一口价报价，每条都按总价付款。操作后不再支持报价确认,是否确认完成？')
      await tap('取消')
      await tap('驰山货运有限公司')
      await tap('通过并完成')
      await tap('确定')
      await see('报价确认成功')
    })

    await login('13800000005')
    await open(`${QUOTES}?tabIndex=2`)
    // The number becomes the anchor for the later taps, since the lists hold other cards with the
    // same buttons.
    const [near] = (await cardsWith('上传合同').first().textContent())!.match(/YD\d+/)!
    // The contract needs nothing that the waybill says.
    await askSandbox('next', { command: 'query_dlvy_quote_detail', code: 500, mess: '运单加载失败' })
    await tap('上传合同', { near })
    await see('运单加载失败')
    await upload('合同.png')
    await tap('提交')
    await see('提交成功')
    await open(`${QUOTES}?tabIndex=3`)
    await tap('派车', { near })
    await tap('提交')
    await see('运单派车成功')
    await shipper(() => approve('派车确认', near, '派车信息确认成功'))

    // The first receipt is refused, because another truck has carried the goods.
    await open(`${QUOTES}?tabIndex=4`)
    await tap('回单上传', { near })
    await tap('添加回单')
    await choose('车牌号：', '鄂A6102挂')
    await type('发货磅单净重：', '32.1')
    await type('收货磅单净重：', '31.98')
    // The deduction is ten times the 31.98 tonnes received, as when a decimal point slips. The app
    // asks instead of refusing, and cancelling keeps the form open for the correction.
    await type('收货磅单扣渣：', '319.8')
    await chooseDay('起始运输时间：')
    await chooseDay('送达时间：')
    await upload('磅单.png')
    await tap('提交')
    await see('鄂A6102挂收货31.98吨，扣渣319.8吨，扣渣较多。')
    await tap('取消')
    await type('收货磅单扣渣：', '0')
    await tap('提交')
    await see('鄂A6115挂没有回单，将按未送货结算。是否确认提交？')
    await tap('确定')
    await see('回单上传成功')
    await shipper(async () => {
      await open(`${WAYBILLS}?tabIndex=4`)
      await tap('回单确认', { near })
      await tap('驳回')
      await tap('确定')
      await see('回单驳回成功')
    })
    await open(`${QUOTES}?tabIndex=4`)
    await tap('派车变更', { near })
    // The first vehicle, 鄂A6102挂, is replaced. The refused receipt still names it, which the next
    // upload relies on.
    await choose('车牌号：', '鄂A6128', { near: '明细1' })
    await tap('提交')
    await see('派车变更成功')
    await shipper(() => approve('派车确认', near, '派车变更通过'))

    // The receipt keeps its plate, though another truck is on the waybill now. So that one has none.
    await open(`${QUOTES}?tabIndex=4`)
    await tap('回单上传', { near })
    await see('31.98')
    await upload('磅单.png')
    await tap('提交')
    await see('鄂A6128、鄂A6115挂没有回单，将按未送货结算。')
    await tap('取消')
    await choose('车牌号：', '鄂A6128')
    await upload('磅单.png')
    await tap('提交')
    await tap('确定')
    await see('回单上传成功')
    await shipper(() => approve('回单确认', near, '回单确认成功'))

    await open(`${QUOTES}?tabIndex=5`)
    await tap('发起结算', { near })
    await see('约定一口价：7,650.00元', '总重量：31.980吨', '结算总金额：7,650.00元')
    await type('金额：', '7000', { near: '结算明细1' })
    // A waiting fee alone doesn't make the second truck count as delivered, so the question still
    // names it as without weight and amount.
    await type('押车费：', '80', { near: '结算明细2' })
    await page.keyboard.press('Tab')
    // Recording starts before the first attempt, so the single element expected below proves that
    // the cancelled one sent nothing.
    const settled = sentWith('settle_dlvy_bill')
    await tap('提交')
    await see('鄂A6115挂没有重量和金额，将按未送货结算。约定一口价7,650.00元，结算运费7,000.00元。是否确定继续提交?')
    await tap('取消')
    await type('金额：', '7650', { near: '结算明细1' })
    await page.keyboard.press('Tab')
    await tap('提交')
    await see('鄂A6115挂没有重量和金额，将按未送货结算。是否确定继续提交?')
    await tap('确定')
    await see('结算成功')
    expect(settled).toMatchObject([
      {
        itemList: [
          { settleWeight: '31.9800', settleAmount: '7650' },
          { settleWeight: '0.0000', settleAmount: '0.00', depositFare: '80' },
        ],
      },
    ])

    await shipper(async () => {
      await open(`${WAYBILLS}?tabIndex=5`)
      await tap('结算确认', { near })
      // The agreed price covers the freight alone, and the fee comes on top: 7,650 + 80 = 7,730.
      await see('约定一口价：7,650.00元', '总金额：7,650.00元', '结算总金额：7,730.00元')
      await tap('通过')
      await see('是否确认该结算信息？')
      await tap('确定')
      await see('结算确认成功')
    })
  },
)

/** The shipper approves or refuses a step of the provider. */
async function approve(step: string, near: string, done: string): Promise<void> {
  // Without a tab the list offers whichever step is due. The caller must run this on the shipper's
  // phone, already logged in.
  await open(WAYBILLS)
  await tap(step, { near })
  await tap('通过')
  await tap('确定')
  await see(done)
}
