/*
 * Plays both sides of a freight quote: the provider who offers capacity, names vehicles and later
 * reports deliveries, and the shipper who is told and approves. What the user reads is checked on
 * the pages, and what is really sent is checked with sentWith, which has to be called before the
 * submission it should record. The journeys stress what could go wrong between filling in and
 * sending: prices beyond a limit, a demand that changes meanwhile, a lost answer and a bond that
 * is not paid at the first try.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  cardsWith,
  choose,
  codeOf,
  chooseDay,
  follow,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

async function findDemand(breed: string): Promise<void> {
  await open('pages/managementLogistics/index')
  await tap('筛选')
  await type('品名', breed)
  await tap('查询')
  // Waits until the filter has taken effect. The callers tap the quote button next, and with the
  // unfiltered list they could open another demand.
  await gone('H型钢')
}

journey(
  'a provider quotes with two vehicles and enters a driver on the way; too high a price is refused, a high one asks first',
  async () => {
    await login('13800000080')
    await findDemand('热轧卷板')
    await askSandbox('next', { command: 'query_dlvy_demand_detail', code: 500, mess: '系统繁忙' })
    await tap('立即报价')
    await see('系统繁忙')
    await gone('提交')
    await tap('重新加载')
    await see('需求单报价', '待供运力：126.0000吨', '拦标价：95.00元/吨', '拦标价上限：10%')
    await tap('提交')
    await see('请输入可供运力')
    await type('可供运力：', '60.5')
    // The ceiling is the 95.00 limit plus 10%, which is 104.50, so 104.51 is a cent too much.
    // Between 95.00 and 104.50 a price is allowed but has to be confirmed.
    await type('运输单价：', '104.51')
    await tap('提交')
    await see('请输入不超过104.50的数值')
    // Ten times too low looks like a slipped decimal point. It isn't forbidden, so the form asks
    // and the user can go back.
    await type('运输单价：', '9.5')
    await tap('提交')
    await see('运输单价9.50元，与拦标价95.00元相差较大。是否确认提交?')
    await tap('取消')
    await type('运输单价：', '100.01')
    // 60.5 × 100.01 is 6050.605. The page rounds it to 6050.61, while the request further down
    // carries the unrounded amount.
    await see('合计：金额：6050.61元')

    // Choosing a vehicle fills in its papers. Two drivers have the same name, and the tapped one is chosen.
    await tap('添加车辆')
    await choose('车牌号：', '皖A5527挂')
    await choose('司机姓名：', '李强（13900006208）')
    await see('黄色', '高栏车', '13900006208')
    // The copy becomes the second vehicle with the same data, so its plate and its driver both
    // have to be chosen anew.
    await tap('复制')
    await choose('车牌号：', '皖A3K518', { near: '明细2' })

    await tap('新增司机', { near: '明细2' })
    await see('驾驶证(主页)')
    for (const paper of ['国徽', '人面', '驾驶证', '驾驶证副页', '资格证', '资格证副页']) await upload(`${paper}.png`)
    await type('司机姓名', '戴明')
    await type('联系方式', '13900007001')
    await type('司机身份证号', '42010719830231001x')
    await type('身份证住址', '安徽省合肥市瑶海区驰山路3号')
    await choose('准驾车型', 'A2')
    for (const day of ['驾驶证起始时间', '驾驶证结束时间', '从业资格证有效期至']) await chooseDay(day)
    await type('道路运输从业资格证号', '42010701')
    await tap('提交')
    // The driver was entered on a page of his own. The quote below must still have its vehicles,
    // and must now offer him in the list.
    await see('需求单报价', '皖A3K518')
    await choose('司机姓名：', '戴明', { near: '明细2' })
    await see('13900007001')

    const sent = sentWith('save_dlvy_quote')
    await tap('提交')
    await see('报价高于需求方拦标价，是否确认提交?')
    // The shipper has changed the destination. He is asked once.
    await serveOtherwise('query_dlvy_demand_detail', { endAddress: '南京市浦口区' })
    await tap('确定')
    await see('需求信息已更新：目的地由', '改为南京市浦口区。')
    await tap('返回修改')
    await askSandbox('next', { command: 'save_dlvy_quote', silent: true, after: true })
    await tap('提交')
    await tap('确定')
    await see('报价可能已经提交')
    await tap('去查看')
    await see('报价待确认', '北岭钢铁贸易有限公司')
    expect(await cardsWith('北岭钢铁').count()).toBe(1)
    // A single request is expected. The attempt that stopped at the changed destination must not
    // have sent a quote, and the lost answer must not have caused a second one.
    expect(sent).toMatchObject([
      {
        itemList: [{ id: '', transportCapacity: '60.5000', quotePrice: '100.01', quoteAmount: 6050.605 }],
        vehicleDTOList: [
          { vehicleNo: '皖A5527挂', driver: '李强', phone: '13900006208' },
          { vehicleNo: '皖A3K518', driver: '戴明', phone: '13900007001' },
        ],
      },
    ])

    await login('13800000003')
    await follow('驰山货运有限公司已对需求')
    await see('报价确认', '驰山货运有限公司')
  },
)

journey('a quote counts once its bond is paid, and is made once', async () => {
  await login('13800000080')
  await findDemand('中型折旧废钢')
  // A user without the right to see drivers can quote without vehicles.
  await askSandbox('next', { command: 'page_dlvy_driver_info', code: 403 })
  await tap('立即报价')
  await type('可供运力：', '40')
  await type('运输单价：', '75')
  // The first round leaves the payment of the bond and finds the form as it was, with 40 × 75 =
  // 3000.00. The second round submits again and stays to pay. The quote must still exist once at
  // the end.
  for (const leaves of [true, false]) {
    await tap('提交')
    await see('履约金缴纳', '2,000.00元')
    if (leaves) {
      await back()
      await see('需求单报价', '合计：金额：3000.00元')
    }
  }
  await tap('提交')
  await tap('确定')
  await see('履约金缴纳指令已发出')
  await askSandbox('hurry')
  await see('缴纳成功')
  await back()
  await see('我的报价', '40.000')
  expect(await cardsWith('40.000').filter({ hasText: '江汇再生' }).count()).toBe(1)

  // After the withdrawal no bond is due.
  await tap('撤销', { near: '40.000' })
  await tap('确定')
  await see('报价单作废成功！')
  await open('pages/sellerCenter/shopManage/accountList')
  await see('履约金解冻')
})

journey(
  'a vehicle that has carried something stays, others are exchanged, and what they bring is reported',
  async () => {
    await login('13800000005')
    await open('pages/myLogistics/quotationIndex?tabIndex=4')
    await tap('派车变更')
    await see('派车变更', '鄂A6102挂', '鄂A6115挂')
    // There are two vehicles but one button for a new driver, since the vehicle that has already
    // carried something can't be changed.
    expect(await page.getByRole('button', { name: '新增司机' }).count()).toBe(1)
    await choose('车牌号：', '鄂A6128', { near: '明细2' })
    await choose('司机姓名：', '穆怀远', { near: '明细2' })
    await tap('提交')
    await see('请上传道路运输从业资格证')
    await upload('资格证.png')
    const changed = sentWith('save_dlvy_quote_update')
    await tap('提交')
    await see('派车变更成功', '我的报价', '派车变更中')
    // The untouched vehicle is sent along with the exchanged one, as the request holds the whole
    // list.
    expect(changed).toMatchObject([
      {
        vehicleDTOList: [
          { vehicleNo: '鄂A6102挂', vehicleColour: '2' },
          { vehicleNo: '鄂A6128', driver: '穆怀远' },
        ],
      },
    ])

    await login('13800000001')
    await follow('派车变更待贵公司确认')
    await see('鄂A6115挂', '鄂A6128')
    await tap('通过')
    await tap('确定')
    await see('我的运单')

    await login('13800000005')
    await open('pages/myLogistics/quotationIndex?tabIndex=4')
    // The number of the quote is read here because the same quote has to be found again in the
    // list after its receipts are sent and withdrawn.
    const quote = await codeOf('回单上传')
    await tap('回单上传', { near: quote })
    await tap('点此展开数据', { near: '品名：' })
    await see('运输单价：118.00元/吨')
    await back() // Who has only looked is not asked.
    await tap('回单上传')
    await tap('提交')
    await see('至少添加一条派车信息！')
    await tap('添加回单')
    await upload('别的车.png')
    // A picture uploaded before the vehicle was chosen doesn't belong to it. The choice must bring
    // the driver and drop the picture.
    await choose('车牌号：', '鄂A6128')
    await see('穆怀远')
    expect(await page.getByRole('button', { name: '查看别的车.png' }).count()).toBe(0)
    await upload('磅单.png')
    await type('发货磅单净重：', '32.5')
    // More than the field can hold. After the user moves on it shows the largest value,
    // 99999.9999, and has to be corrected by hand.
    await type('收货磅单净重：', '123456')
    await type('收货磅单扣渣：', '0')
    await see('99999.9999')
    await type('收货磅单净重：', '32.48')
    await tap('提交')
    await see('起始运输时间不能为空')
    await chooseDay('起始运输时间：')
    const year = new Date().getFullYear()
    // The delivery now lies a year back, before the start of the transport. Both fields complain,
    // and moving the start to the same year settles both.
    await chooseDay('送达时间：', `${year - 1}年`)
    await tap('提交')
    await see('起始运输时间不能大于送达时间', '送达时间不能小于起始运输时间')
    await chooseDay('起始运输时间：', `${year - 1}年`)
    const reported = sentWith('save_dlvy_receipt_info')
    await tap('提交')
    await see('鄂A6102挂没有回单，将按未送货结算。是否确认提交？')
    await tap('确定')
    await see('回单上传成功', '我的报价', '回单待确认')
    // Only the vehicle with a receipt is reported, and the other was named in the question before.
    // The weight is filled up to four decimals, while the zero is sent as typed.
    expect(reported).toMatchObject([
      {
        dlvyReceiptInfoListDTOList: [
          { vehicleNo: '鄂A6128', phone: '13900006203', transportWeight: '32.4800', transportCinderWeight: '0' },
        ],
      },
    ])

    // Withdrawn receipts can be sent again, with new pictures.
    await tap('撤回', { near: quote })
    await tap('确定')
    await see('回单作废成功!')
    await tap('回单上传', { near: quote })
    await see('鄂A6128', '32.48')
    await tap('提交')
    await see('请上传附件')
  },
)
