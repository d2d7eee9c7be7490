/*
 * Takes a seller through the session form in its three uses: writing a new session, changing one
 * and starting a failed one again. Each journey provokes the refusals of the form first and then
 * submits, and the first two compare the request with what was typed. The helpers at the top fill
 * in the preview dates and pick a company from a search. `sentWith` is called before the
 * submitting tap, as its list is read afterwards.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  back,
  choose,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sendAgain,
  sentWith,
  tap,
  type,
  upload,
  uploadTo,
} from './support.ts'

const LIST = 'pages/sellerCenter/auctionManage/index'

/** Fills in the dates, from the 10th of next month on. */
async function choosePreview(lastDay: string): Promise<{ begin: Date; end: Date }> {
  const today = new Date()
  // In December the month overflows, and `Date` turns it into January of the next year. That is
  // why the year for the wheel is read from `begin` and not from `today`.
  const begin = new Date(today.getFullYear(), today.getMonth() + 1, 10)
  await tap('预展时间')
  for (const [tab, day] of [
    ['起始时间', '10'],
    ['结束时间', lastDay],
  ]) {
    await tap(tab)
    // The position in this list is also the number of the wheel: year, month, day. Months are
    // shown with two digits, so February has to be looked up as "02".
    for (const [column, entry] of [begin.getFullYear(), String(begin.getMonth() + 1).padStart(2, '0'), day].entries()) {
      const wheel = page.getByRole('tabpanel', { name: tab }).locator('.van-picker-column').nth(column)
      // A dispatched click skips Playwright's checks for visibility and position, which an entry
      // further along the wheel might not pass.
      await wheel.getByText(String(entry), { exact: true }).dispatchEvent('click')
    }
  }
  await tap('确认')
  await gone('取消')
  // The last day counts to its final second, as the form sends it. The journey compares these
  // values by the millisecond.
  return { begin, end: new Date(begin.getFullYear(), begin.getMonth(), Number(lastDay), 23, 59, 59) }
}

/** Chooses a company by a search. */
async function chooseCompany(field: string, text: string, name: string): Promise<void> {
  await tap(field)
  await type('请输入搜索内容', text)
  await page.keyboard.press('Enter')
  await tap(name)
}

journey('a seller writes a directed session with two lots', async () => {
  await login('13800000003')
  await open(LIST)
  await tap('新增')
  await type('场次名称', '北岭废钢定向竞卖')
  await chooseCompany('拍卖公司', '公槌', '公槌拍卖有限公司')
  await type('起拍报名数', '0')
  await tap('确认')
  // Zero is treated like an empty field here.
  await see('起拍报名数不能为空')
  await type('起拍报名数', '2')
  await choose('定向场次', '是')
  await see('定向会员数量：1')
  await chooseCompany('会员名称', '青禾', '青禾钢结构有限公司')
  await see('江苏省南京市江宁区青禾路18号', '陈立')
  await choosePreview('11')
  await type('预展地点', '北岭大街6号')
  await tap('确认')
  // From the 10th at 0:00 to the 11th at 23:59:59 is one second short of two days, so it is
  // refused. Ending on the 12th is long enough.
  await see('周期不得低于2日')
  const { begin, end } = await choosePreview('12')
  await upload('照片.png')

  await choose('品名', '重型折旧废钢')
  await see('废钢')
  await type('规格', '厚度≥6mm')
  await tap('选择卖家料场')
  await tap('唐山丰润库')
  await choose('提货方式', '自提')
  await type('交货期限', '成交后 10 天')
  await type('评估价', '2600')
  await type('起拍价', '2500')
  await type('加价幅度', '10')
  await tap('确认')
  // The lot is checked step by step: the weight first, then the valuation file, then the proof of
  // ownership. Each confirmation therefore brings up the next gap.
  await see('请输入重量')
  await type('重量', '40.5')
  await tap('确认')
  await see('请上传评估附件')
  await uploadTo('评估附件', '评估.png')
  await tap('确认')
  await see('请上传所有权证明材料')
  await uploadTo('所有权证明材料', '所有权.png')
  // Copying comes after the uploads, because the copy is later expected to equal the first lot,
  // files included.
  await tap('复制', { near: '品种大类' })
  await see('明细2')

  const sent = sentWith('save_auction_session')
  await tap('确认')
  await see('是否确认提交?')
  await tap('确定')
  await see('新增成功', '北岭废钢定向竞卖', '公槌拍卖有限公司')
  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatchObject({
    id: '',
    isSpecifyName: '是',
    publicityBidPriceName: '是',
    previewTimeBegin: begin.getTime(),
    previewTimeEnd: end.getTime(),
    auctionSessionSpecifyCompanyList: [{ companyName: '青禾钢结构有限公司', userName: '陈立' }],
  })
  const [first, second] = sent[0].auctionDishList as Record<string, unknown>[]
  expect(first).toMatchObject({
    grandBreed: '废钢',
    sellerMaterialName: '唐山丰润库',
    weight: '40.5',
    deliveryDeadlineNote: '成交后 10 天',
  })
  // The id of an uploaded file is not known beforehand, so it is enough that there is one.
  expect(first.ownershipMaterialId).toBeTruthy()
  expect(second).toEqual(first)
})

journey('a change keeps what the form does not show, and waits for its session', async () => {
  await login('13800000003')
  await open(LIST)
  // A form without its session would overwrite it with blanks, so there must be nothing to confirm
  // until the reload succeeds.
  await askSandbox('next', { command: 'query_auction_session', code: 500, mess: '系统繁忙' })
  await tap('场次变更', { near: '北岭冬储余料竞卖' })
  await see('系统繁忙', '场次变更')
  await gone('确认')
  await tap('重新加载')
  await see('场次编号', '明细2', '公槌拍卖有限公司')
  await gone('复制', '添加拼盘')

  await type('场次名称', '北岭冬储余料二次竞卖')
  const colleague = await anotherPhone()
  // A colleague changes the same session on a second phone while this form is open, which makes
  // the form's version outdated.
  await colleague(async () => {
    await login('13800000003')
    await open(LIST)
    await tap('场次变更', { near: '北岭冬储余料竞卖' })
    await type('预展地点', '北岭大街8号')
    await tap('确认')
    await tap('确定')
    await see('变更成功')
  })
  const sent = sentWith('update_auction_session')
  await tap('确认')
  await tap('确定')
  // The change is held back and the difference named. Going back keeps the typed name, and the
  // seller enters the colleague's place himself.
  await see('场次信息已更新：预展地点由', '改为北岭大街8号。')
  await tap('返回修改')
  await see('北岭冬储余料二次竞卖')
  await type('预展地点', '北岭大街8号')
  // A price doesn't keep its number unseen when it becomes that of something else.
  await tap('重量单位：吨', { near: '明细1' })
  await tap('千克')
  await choose('报盘方式', '按总价', { near: '明细2' })
  await tap('确认')
  // Switching the second lot to a total price empties its price, since a price per ton says
  // nothing about the whole lot. It has to be typed again.
  await see('请输入起拍价')
  await type('起拍价', '150000', { near: '明细2' })
  await type('加价幅度', '500', { near: '明细2' })
  await tap('确认')
  await see('螺纹钢 Φ16×12m起拍价由', '元/吨改为', '元/千克。线材', '改为150,000.00元。是否确认提交?')
  await tap('确定')
  await see('变更成功', '北岭冬储余料二次竞卖')
  // One request in all: the attempt that met the colleague's change sent nothing. The auction
  // company and its contact were never typed in this journey, yet they must be sent along.
  expect(sent).toMatchObject([
    { auctionCompanyName: '公槌拍卖有限公司', auctionContacts: '周强', previewAddress: '北岭大街8号' },
  ])
  // The description keeps its markup, and the estimate that was never given stays an empty string.
  expect(sent[0].auctionDishList).toMatchObject([
    { subject: '<p>螺纹钢，规格Φ16×12m，室内堆放，无锈蚀。</p>', estimatePrice: '' },
    { breed: '线材' },
  ])
})

journey('a failed session is started again, and its unpaid deposit leads back to the list', async () => {
  await login('13800000003')
  await open(LIST)
  await tap('已流标')
  await tap('重新发起', { near: '北岭积压盘螺竞卖' })
  await see('重新发起场次', '定向场次', '68.5')
  // A restart leaves the lots locked; the preview place can still be edited.
  expect(await page.getByLabel('起拍价', { exact: true }).isEditable(), 'a lot can be changed').toBe(false)
  await type('预展地点', '')
  await tap('确认')
  await see('预展地点不能为空')
  await type('预展地点', '北岭大街8号')
  // The restart is carried out but its answer is lost, so the form can't know the outcome and
  // points to the list instead.
  await askSandbox('next', { command: 'auction_resubmit', silent: true, after: true })
  await tap('确认')
  await tap('确定')
  await see('未收到平台答复', '仍在“已流标”的可以再次发起')
  await tap('稍后查看')
  await see('改为北岭大街8号。') // It was carried out.
  await tap('确定')
  await sendAgain('确认')
  await see('竞拍保证金缴纳', '2,000.00')
  // Leaving without paying returns to the list, where the session can still be started again, now
  // with the place that was saved.
  await back()
  await see('我的竞卖', '北岭积压盘螺竞卖')
  await tap('重新发起', { near: '北岭积压盘螺竞卖' })
  await see('北岭大街8号')
})
