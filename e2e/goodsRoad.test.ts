/*
 * Takes one order through several pick-ups, with the buyer and the seller on two phones. The buyer
 * applies, the seller ships, the buyer signs, and at the end the seller is told that goods are
 * ready to be settled. Counts and weights are entered separately, so the journey leaves out one or
 * the other and checks what both sides are then shown. The plate given at shipping is how the
 * buyer finds the bill to sign.
 */
import { anotherPhone, cardsWith, follow, gone, journey, login, open, pick, see, tap, type } from './support.ts'

const ORDER = '000018'
const PLANNED = '冀B3K761'

/** The order's latest bill in the seller's list, except the one with planned vehicles. */
const tapOnNewest = (action: string) =>
  cardsWith(ORDER).filter({ hasNotText: PLANNED }).first().getByRole('button', { name: action, exact: true }).tap()

/**
 * The net weight is gross less tare: 58.7321 − 14.2 = 44.5321, shown as 44.532 tonnes.
 */
async function weigh(tare: string, gross: string, near = ''): Promise<void> {
  await type('皮重：', tare, { near })
  await type('毛重：', gross, { near })
}

async function nameTruck(plate: string): Promise<void> {
  await type('车牌号：', plate)
  await tap('车牌号颜色：')
  await tap('黄色')
  await tap('起始运输时间：')
  await pick()
}

/**
 * The weight is not typed but expected: the form works it out from the pieces. 20 pieces give
 * 49.480 tonnes, so one has 2.474, and 32 give 79.168.
 */
async function applyFor(pieces: string, weight: string): Promise<void> {
  await open('pages/sellerCenter/orderManage/index?tabIndex=1')
  await tap('筛选')
  await type('订单编号', ORDER)
  await tap('创建时间')
  await pick('2016')
  await tap('查询')
  await tap('申请提货', { near: ORDER })
  await type('本次申请数量：', pieces)
  await tap('附件信息')
  await see(`本次申请吨位：${weight}吨`)
  await tap('申请提货')
  await tap('确定')
  await see('申请提货成功!', '我的提货申请')
}

/**
 * The first 签收 opens the form from the list, the second submits it. This stops at the question,
 * which the caller has to answer.
 */
async function sign(near: string, ...shown: string[]): Promise<void> {
  await open('pages/buyerCenter/signManage/index?orderUserType=0')
  await tap('签收', { near })
  await see(...shown)
  await tap('签收')
}

journey(
  'goods are fetched in parts: less than applied for, without a count, without a weight, and one line never comes',
  async () => {
    await login('13800000001')
    const seller = await anotherPhone()
    await seller(() => login('13800000003'))

    await applyFor('20', '49.480')
    await seller(async () => {
      await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
      await see(ORDER)
      await tapOnNewest('发货')
      await type('发货数量：', '18')
      // A slipped decimal point: 587.32 − 14.2 = 573.12 tonnes against 49.480 applied for.
      await weigh('14.2', '587.32')
      await nameTruck('冀B1T001')
      await tap('发货')
      await see('螺纹钢 Φ25×12m发货573.120吨，远超提单49.480吨。其余2件不能再按此提单发货。是否确认发货?')
      await tap('取消')
      await type('毛重：', '58.7321')
      await tap('发货')
      await see('其余2件不能再按此提单发货。是否确认发货?')
      await tap('确定')
      await see('操作成功', '我的提货')
    })

    // The seller corrects the shipment while the buyer's form is open.
    await sign('冀B1T001', '发货数量：18件', '签收重量：44.532吨')
    await see('本次签收数量18件，签收重量44.532吨。另有2件尚未发货，签收后不能再提。是否确认提交?')
    await seller(async () => {
      await tapOnNewest('修改发货')
      await type('发货数量：', '19')
      await weigh('14.2', '61.2061')
      await tap('发货')
      await tap('确定')
      await see('操作成功', '我的提货')
    })
    // Confirms the question that still speaks of 18 pieces. The changed shipment is noticed and
    // nothing is signed, so the buyer has to start again with 19.
    await tap('确定')
    await see('提货信息已更新：发货螺纹钢 Φ25×12m由18件 / 44.532吨改为19件 / 47.006吨。')
    await tap('返回修改')
    await sign('冀B1T001', '发货数量：19件', '签收重量：47.006吨')
    await tap('确定')
    await see('签收成功')

    // The form proposes all that is left. The seller ships it without a count.
    await applyFor('32', '79.168')
    await seller(async () => {
      await open('pages/sellerCenter/pickUpManage/index?orderUserType=1')
      await see(ORDER)
      await tapOnNewest('发货')
      await weigh('20', '99.1684')
      await nameTruck('冀B1T002')
      await tap('发货')
      await tap('确定')
      await see('操作成功', '我的提货')

      // Only one of two planned vehicles has come, and it doesn't take the plates.
      await tap('发货', { near: PLANNED })
      await type('发货数量：', '3', { near: '热轧卷板' })
      await weigh('14.2', '78.9345', '热轧卷板')
      await type('发货数量：', '2', { near: '钢筋弯曲机' })
      // This line has a weight but 0 pieces, so it adds nothing. The total is that of the first
      // line alone, 78.9345 − 14.2 = 64.7345, shown as 64.735.
      await weigh('14.2', '27.466', '中厚板')
      await type('发货数量：', '0', { near: '中厚板' })
      await tap('移出此车', { near: '冀B9D208' })
      await see('未到场，不计入发货')
      await tap('起始运输时间：')
      await pick()
      await see('发货数量：3件、2台', '发货重量：64.735吨')
      await tap('发货')
      await see('其余7件不能再按此提单发货。冀B9D208未到场，不能再加入此提单。是否确认发货?')
      await tap('确定')
      await see('操作成功', '我的提货')
    })

    await sign('冀B1T002', '发货重量：79.168吨')
    await see('本次签收数量0件，签收重量79.168吨。是否确认提交?')
    await tap('确定')
    await see('签收成功')
    await sign(PLANNED, '签收数量：3件、2台', '签收重量：64.734吨')
    await see('本次签收数量3件、2台，签收重量64.734吨。另有7件尚未发货，签收后不能再提。是否确认提交?')
    await tap('确定')
    await see('签收成功')
    await gone('冀B9D208')

    // The buyer has finished the pick-up, so the order can be settled without the plates.
    await seller(async () => {
      await follow(`${ORDER}有物资待结算`)
      await see('热轧卷板', '钢筋弯曲机')
      await gone('中厚板')
    })
  },
)
