/*
 * Publishes goods through the forms for demands and for resources, and follows them through the
 * tabs of their lists. `fillIn` enters what both forms have in common, and the journeys add
 * prices, limits and dates. `serveOtherwise` changes what the platform answers, to imitate old
 * records or a colleague's work. Each journey needs its order of steps, since a listing has to
 * pass from one tab to the next.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  choose,
  chooseDay,
  gone,
  journey,
  login,
  open,
  page,
  see,
  serveOtherwise,
  tap,
  type,
  upload,
} from './support.ts'

async function fillIn(breed: string, spec: string, weight: string, yard: string): Promise<void> {
  await tap('品名')
  await tap(breed)
  await type('规格', spec)
  // The yard decides which form is meant: 江宁一厂料场 stands for the buyer's, any other name for the
  // seller's. A second yard for the buyer has to be added here and two lines below.
  await tap(`选择${yard === '江宁一厂料场' ? '买家' : '卖家'}料场`)
  await tap(yard)
  await type(yard === '江宁一厂料场' ? '求购重量' : '上架重量', weight)
}

journey('a buyer publishes two demands with one form, and a failed deposit check doubles nothing', async () => {
  await login('13800000001')
  await open('pages/buyerCenter/publishPurchase/index')
  await tap('新增')
  await tap('确认')
  await see('请选择品种')
  await fillIn('重型折旧废钢', '厚度≥8mm', '40', '江宁一厂料场')
  await see('江苏省南京市江宁区青禾路18号')
  await type('采购单价', '2,650元')
  await type('最少交易量', '50')
  await type('最大交易量', '40')
  await chooseDay('交货截止日')
  await chooseDay('验货截止日')
  await upload('照片.png')
  // The smallest quantity, 50, is above the largest, 40, so the form names 40 as the limit.
  await tap('确认')
  await see('请输入不大于40的值')
  await type('最少交易量', '5')

  await tap('复制')
  // The copy brings its 40 tonnes along, so the total is 80. Once the second row is unlimited, it
  // no longer counts and 40 remain.
  await see('明细2', '重量:80.0000')
  await tap('重量单位：吨', { near: '明细2' })
  await tap('不限量')
  await see('重量:40.0000')

  // The same goods were listed before, at another price.
  await type('采购单价', '265', { near: '明细1' })
  await tap('确认')
  await see('重型折旧废钢 厚度≥8mm单价由2,680.00元/吨改为265.00元/吨。是否确认？')
  await tap('取消')
  await type('采购单价', '2650', { near: '明细1' })
  await choose('重量单位：吨', '千克', { near: '明细1' })
  await tap('确认')
  // The earlier price is converted to the chosen unit before it is compared: 2,680 a tonne is 2.68
  // a kilogram.
  await see('重型折旧废钢 厚度≥8mm单价由2.68元/千克改为2,650.00元/千克。是否确认？')
  await tap('取消')
  await choose('重量单位：千克', '吨', { near: '明细1' })
  await askSandbox('next', { command: 'get_resource_faith_amount', code: 500, mess: '系统繁忙' })
  // The rows are saved before the deposit is checked, and that check fails. The next tap must go
  // on from there without saving them again.
  await tap('确认')
  await see('系统繁忙', '已保存')
  expect(await page.getByLabel('采购单价').first().isEditable(), 'what has been saved can still be changed').toBe(false)
  await tap('确认')
  await see('新增成功', '我的求购')
  await tap('已发布')
  await see('不限量', '40.000吨', '元/吨')
  // Two of the three come from this form, so rows saved twice would raise the number. Hidden text
  // is left out of the count.
  expect(await page.getByText('厚度≥8mm').filter({ visible: true }).count()).toBe(3)
})

journey(
  'a seller lists a resource, changes its price, takes it down, deletes it, and publishes an expired one anew',
  async () => {
    await login('13800000003')
    await open('pages/sellerCenter/publishResource/index')
    await tap('新增')
    await see('13%')
    await fillIn('中厚板', '12×2000×6000', '22.6', '唐山丰润库')
    await type('上架数量', '20')
    await type('销售单价', '3700')
    // Twenty pieces weigh 22.6 tonnes, so 1.13 is the weight of one piece.
    await type('最少交易量', '1.13')
    await type('最大交易量', '22.6')
    await chooseDay('交货截止日')
    await chooseDay('验货截止日')
    await upload('照片.png')
    await tap('确认')
    await see('新增成功')

    await see('已上架')
    // An old listing without pictures can be saved, because pictures can't be added any more.
    await serveOtherwise('resource_detail', { attachments: [] })
    await tap('修改资源', { near: '12×2000×6000' })
    await see('修改资源', '3700.00', '22.6000')
    expect(await page.getByLabel('规格').isEditable(), 'a published resource can be changed beyond its price').toBe(
      false,
    )
    await type('销售单价', '')
    await tap('确认')
    await see('请输入单价')
    await type('销售单价', '3680')
    await tap('确认')
    await see('修改成功', '￥3,680.00')
    await tap('下架', { near: '12×2000×6000' })
    await tap('确定')
    await gone('12×2000×6000')

    await tap('未上架')
    await tap('修改资源', { near: '12×2000×6000' })
    // A listing that is taken down can be changed beyond its price again, here in its pictures and
    // weight.
    await upload('照片.png')
    await type('上架重量', '30')
    await type('销售单价', '3650')
    // A colleague publishes it meanwhile.
    await serveOtherwise('resource_detail', { status: 1 })
    await tap('确认')
    await see('资源信息已更新：状态由未上架改为已上架。')
    await tap('返回修改')
    await open('pages/sellerCenter/publishResource/index')
    await tap('批量删除')
    // Nothing is ticked yet, so there is nothing to delete.
    await see('至少勾选一项')
    await tap('选择中厚板12×2000×6000')
    await tap('批量删除')
    await tap('确定')
    await see('删除成功')
    await gone('12×2000×6000')

    await tap('已失效')
    // The company's tax rate has changed since.
    await serveOtherwise('company_detail_no_auth', { taxRate: 6 })
    await tap('重新上架')
    // The goods come from the expired listing, but the 6% is the company's present rate.
    await see('新增资源', '250×125×6×9×12m', '53.2800', '6%')
    // A listing that begins later has to be published by hand.
    const nextYear = `${new Date().getFullYear() + 1}年`
    await chooseDay('上架日期', nextYear)
    await see('请选择截止日期')
    await chooseDay('截止日期', nextYear)
    await tap('确认')
    // The listing starts next year, so the delivery and inspection dates copied or left from
    // before lie too early.
    await see('所选日期需大于等于上架日期')
    await chooseDay('交货截止日', nextYear)
    await chooseDay('验货截止日', nextYear)
    await tap('确认')
    await see('新增成功')
    await tap('未上架')
    await tap('选择H型钢250×125×6×9×12m')
    await tap('批量上架')
    await tap('确定')
    await see('上架成功')
    await gone('250×125×6×9×12m')
  },
)
