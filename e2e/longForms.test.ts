/*
 * Fills in a price list of 80 rows, of which the page draws just a part at a time. `prices` is
 * served in place of the stored list and is also what the sent request is compared with at the
 * end. In between, rows are changed, added, copied and deleted, so the form has to keep the data
 * of rows that aren't drawn.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { gone, journey, login, open, page, see, sentWith, serveOtherwise, tap, type } from './support.ts'

/** A price list with rows of different heights, and a mistake far below the screen. */
const prices = Array.from({ length: 80 }, (_, index) => ({
  id: index + 1,
  breed: '废钢',
  spec: index === 49 ? '' : `规格${index + 1}`,
  minPrice: 1000 + index,
  deliveryType: 1,
  taxRate: 13,
  buyerMaterialName: '东港料场',
  transportCity: index % 3 ? '南京' : '江苏省南京市江宁区滨江经济开发区丽水大街1186号东港料场3号门',
}))

/** Scrolls up, and returns how far a field has moved more or less than that. */
const slipOf = (field: Locator): Promise<number> =>
  field.evaluate(async field => {
    const list = field.closest('main')!
    let slip = 0
    for (let step = 0; step < 40; step++) {
      const { top } = field.getBoundingClientRect()
      // Scrolling up by 100 should move the field down by 100. Three frames give rows above it
      // time to be drawn with their true heights, and the largest deviation counts.
      list.scrollTop -= 100
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
      slip = Math.max(slip, Math.abs(field.getBoundingClientRect().top - top - 100))
    }
    return slip
  })

journey('a form with many rows draws them as they are needed, and sends them all', async () => {
  await login('13800000040')
  await serveOtherwise('query_receipt_price', { data: prices })
  const sent = sentWith('receipt_price_submit')
  await open('pages/sellerCenter/shopManage/index')
  await tap('维护收货价格')
  await type('规格：', '重废', { near: '明细2' })
  // Row 50 exists in the data but is too far down to be drawn.
  await gone('明细50')

  await tap('提交')
  await see('请输入规格', '明细50')
  // Fields count from 0, so index 49 is 明细50, the row without a spec. It has to be scrolled into
  // the middle of the screen.
  const wrong = page.locator('[data-field="rows.49.spec"]')
  const { y } = (await wrong.boundingBox())!
  expect(y).toBeGreaterThan(250)
  expect(y).toBeLessThan(600)
  await type('规格：', '中废', { near: '明细50' })
  await gone('请输入规格')
  expect(await slipOf(wrong)).toBeLessThan(2)

  await tap('添加明细')
  await see('明细81')
  await tap('删除', { near: '明细81' })
  await gone('明细81')
  await tap('复制', { near: '明细80' })
  await type('规格：', '轻废', { near: '明细81' })
  // This row was stored with id 79, so it must be reported as deleted. The added row removed above
  // had no id to report.
  await tap('删除', { near: '明细79' })
  await see('规格80')
  await gone('规格79')

  await tap('提交')
  await see('维护成功')
  const specs = prices.map(({ spec }) => spec).filter(spec => spec !== '规格79')
  // Indexes 1 and 49 lie before the deleted row, so they still fit after the filter.
  specs[1] = '重废'
  specs[49] = '中废'
  // One entry also proves that the first try, with the empty spec, sent nothing.
  expect(sent).toMatchObject([{ deleteIds: [79] }])
  expect(sent[0].addReceiptPriceReqDTOList).toMatchObject(
    [...specs, '轻废'].map(spec => {
      // The three newly typed specs aren't in `prices`, so for them only the spec is compared.
      const { transportCity, minPrice } = prices.find(price => price.spec === spec) ?? {}
      return { spec, ...(minPrice && { transportCity, minPrice }) }
    }),
  )
})
