/*
 * Holds the promotions, price lists and news channels as constants, and builds the articles while
 * the module loads. Each `publish` call turns the texts of one channel into entries of the shared
 * `news` list, dated backwards from the moment of loading. The market reports also embed a table
 * made from the contract prices, so those must be defined first.
 */
import dayjs from 'dayjs'
import type { ContractPrice, NewsChannel, NewsRow, ProjectPrice } from '../../src/api/commands/home.ts'
import type { Article } from '../../src/api/records/article.ts'
import { newId } from './basics.ts'

/** What the platform advertises: a picture on the home tab and a page behind it. */
export const promotions = [
  {
    name: 'supply',
    title: '开年保供专场',
    line: '螺纹钢 · 盘螺 · 高线  三万吨现货',
    colours: ['#123f8f', '#2f7de0'],
    text: '1月4日至1月31日，南京龙潭库、合肥新站库现货优先供应翠岚汇客户，当日付款次日可提。',
    rules: '每个企业每日限购500吨。价格以下单时平台显示为准，运费另计。',
  },
  {
    name: 'monitoring',
    title: '在途监控服务',
    line: '每一车货，走到哪里都看得见',
    colours: ['#0d5c63', '#1c9a8b'],
    text: '开通后可以在手机上查看车辆位置、停留时间和预计到达时间。',
    rules: '按车按月计费，到期前7天提醒续费。',
  },
  {
    name: 'scrap',
    title: '废钢回收直通车',
    line: '过磅即结算，当天到账',
    colours: ['#5b3216', '#c26a2d'],
    text: '马鞍山、合肥两地料场每天7:00至19:00收货，磅单上传后当天结算。',
    rules: '重废厚度不低于6毫米，不收密闭容器和带油污的边角料。',
  },
]

/**
 * Amounts are text and go into the price table unchanged; a fall carries its minus sign in
 * `rangePrice`.
 */
export const contractPrices: ContractPrice[] = [
  { breed: '螺纹钢 HRB400E Φ16-25', basePrice: '3370.50', rangePrice: '10' },
  { breed: '螺纹钢 HRB500E Φ16-25', basePrice: '3555', rangePrice: '10' },
  { breed: '盘螺 HRB400E Φ8-10', basePrice: '3480', rangePrice: '20' },
  { breed: '高线 HPB300 Φ6.5-10', basePrice: '3520', rangePrice: '0' },
  { breed: '热轧卷板 Q235B 5.75×1500', basePrice: '3275', rangePrice: '-15' },
  { breed: '中厚板 Q355B 20-40', basePrice: '3950', rangePrice: '-10' },
]

/**
 * Only `price` moves with `more`: with 25, the first one becomes '3410' while its `diffPrice`
 * stays '10'.
 */
const projectPrices = (more: number): ProjectPrice[] => [
  { breed: '螺纹钢 HRB400E', price: String(3385 + more), diffPrice: '10' },
  { breed: '盘螺 HRB400E', price: String(3495 + more), diffPrice: '10' },
  { breed: '高线 HPB300', price: String(3535 + more), diffPrice: '0' },
  { breed: '螺纹钢 HRB400E-X（抗震）', price: String(3416 + more), diffPrice: '-5' },
]

export const anhuiPrices = projectPrices(0)
export const jiangsuPrices = projectPrices(25)

export const channels: NewsChannel[] = [
  { id: 2, name: '行业动态' },
  { id: 3, name: '市场行情' },
  { id: 4, name: '平台公告' },
  { id: 5, name: '政策法规' },
  { id: 6, name: '招标信息' },
]

interface News extends NewsRow, Article {
  title: string
  channelId: number
}

/**
 * Grouped by channel in the order of the `publish` calls, and latest first only within a channel.
 * A list across channels would need sorting by `publishTime`.
 */
export const news: News[] = []

/** The first of a channel's texts is the latest. */
function publish(channelId: number, daysBetween: number, texts: [title: string, ...paragraphs: string[]][]): void {
  // The first string is the title. A paragraph that starts with '<' is taken as finished markup,
  // which keeps the price table from being wrapped in a `<p>`.
  texts.forEach(([title, ...paragraphs], index) =>
    news.push({
      id: newId(),
      channelId,
      title,
      publishTime: daysAgo(index * daysBetween).format('YYYY-MM-DD HH:mm'),
      articleContent: { content: paragraphs.map(text => (text.startsWith('<') ? text : `<p>${text}</p>`)).join('') },
    }),
  )
}

/**
 * The extra 25 minutes put even the newest article in the past: `daysAgo(1)` is 1465 minutes back.
 * As a constant it must stand above the first `publish` call, which uses it at once.
 */
const daysAgo = (days: number) => dayjs().subtract(days * 24 * 60 + 25, 'minute')

// Twelve texts two days apart, so the last is dated 22 days and 25 minutes back.
publish(2, 2, [
  [
    '钢厂年末检修增多，建筑钢材产量连续三周下降',
    '上周样本钢厂螺纹钢产量环比下降2.1%，检修以华东、华北的长流程钢厂为主。',
    '多数钢厂计划在1月中旬恢复生产。',
  ],
  ['长江下游水位回落，南京至芜湖段驳船装载量受限', '受枯水期影响，部分3000吨级驳船减载航行。请合理安排提货时间。'],
  ['钢结构住宅试点扩围，H型钢需求有望增加', '新一批试点项目将优先采用热轧H型钢和冷弯方管。'],
  ['社会库存降至近五年同期低位', '全国主要城市五大品种库存环比减少14万吨，其中螺纹钢减少9万吨。'],
  ['废钢到货量回升，电炉开工率小幅提高', '短流程钢厂平均开工率为68%，环比提高1.5个百分点。'],
  ['华东多条高速公路恢复危化车辆夜间限行，普货不受影响', '钢材运输车辆可以正常通行，超限车辆仍须提前申报。'],
  ['冷轧与热轧价差收窄，家电用钢订单平稳', '主要家电企业一季度排产同比持平。'],
  ['新版热轧带肋钢筋标准实施满两年，抽检合格率稳步提高', '本年度抽检合格率为98.6%，不合格项目集中在重量偏差。'],
  ['风电塔筒用中厚板招标启动，交货期集中在二季度', '本次招标总量约12万吨，以Q355为主。'],
  ['铁路部门加开钢材班列，唐山至合肥三天到达', '班列每周二、五发车，单列可装载2400吨。'],
  ['钢贸企业数字化调查：七成客户在手机上下单', '价格透明和送货进度是客户最关心的两件事。'],
  ['北方进入施工淡季，钢材资源陆续南下', '预计1月南下资源总量约90万吨，低于去年同期。'],
])

/**
 * Built once, so all the daily reports share the same prices, and later changes to
 * `contractPrices` don't reach it.
 */
const priceTable = `<table><tr><th>品种</th><th>基价</th><th>涨跌</th></tr>${contractPrices
  .map(({ breed, basePrice, rangePrice }) => `<tr><td>${breed}</td><td>${basePrice}</td><td>${rangePrice}</td></tr>`)
  .join('')}</table>`

// The step of 1 must match `daysAgo(days)` in the titles, or a report's title would name another
// day than its `publishTime`.
publish(
  3,
  1,
  [
    '螺纹钢小幅上涨，市场成交回暖',
    '价格持稳，观望情绪较浓',
    '盘螺规格偏紧，贸易商挺价意愿增强',
    '卷板震荡下行，低价资源成交较好',
    '节前补库接近尾声，成交转淡',
    '期货拉升带动现货，工地采购积极',
    '库存继续下降，商家心态好转',
  ].map((headline, days) => [
    `${daysAgo(days).format('M月D日')}早报：${headline}`,
    `华东市场今日${headline}。以下为协议户基价（元/吨）：`,
    priceTable,
  ]),
)

publish(4, 9, [
  [
    '关于平台系统升级的公告',
    '为提升结算和开票的速度，平台将于本周六22:00至次日6:00升级。升级期间可以浏览资源和查询订单。',
  ],
  ['合肥新站库启用电子磅单', '即日起在该库提货的车辆凭电子磅单出库，无需再取纸质单据。'],
  ['关于防范冒充平台客服的提醒', '平台工作人员不会索要您的密码和短信验证码。'],
])

publish(5, 20, [
  [
    '自然人报废产品出售者反向开票办法解读',
    '资源回收企业可以向自然人出售者反向开具发票，出售者连续12个月累计销售额不超过500万元。',
  ],
  ['道路货物运输车辆超限超载认定标准', '六轴及以上车辆车货总质量不超过49吨。'],
])
