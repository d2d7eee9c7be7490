/*
 * Checks the rows that the account sections contain, and the two small helpers for periods and
 * yes/no codes. The section tests flatten the nested result into one object by label, so they
 * depend on the labels and values but not on the order or grouping of rows.
 */
import { expect, test } from 'vitest'
import { companySections, personSections, validity, yesOrNo } from './accountFacts'

test.each([
  ['2020-05-06', '2040-05-06', '2020-05-06至2040-05-06'],
  ['2020-05-06', '', '2020-05-06至长期'],
  ['2020-05-06', '1970-01-01', '2020-05-06至长期'],
  ['', '2040-05-06', '2040-05-06'],
  [undefined, null, ''],
])('valid from %s to %s: "%s"', (start, end, text) => {
  expect(validity(start, end)).toBe(text)
})

test.each([
  ['0', '否'],
  ['1', '是'],
  ['', ''],
  [undefined, ''],
])('%j means "%s"', (code, text) => {
  expect(yesOrNo(code)).toBe(text)
})

/**
 * Two lists are empty on purpose: a code without a matching entry must give an empty text, as
 * "C33" does below.
 */
const names = {
  jobs: [{ label: '专业技术人员', value: '20000' }],
  industryTypes: [],
  industries: [],
  investmentTypes: [{ label: '有限责任公司', value: '1' }],
}
/**
 * A picture row is reduced to the kinds it holds. A label that occurs twice keeps only its last
 * row, so the accounts here have at most one shareholder and one beneficiary.
 */
const shown = (sections: ReturnType<typeof personSections>) =>
  Object.fromEntries(
    sections
      .flatMap(({ cards }) => cards.flat())
      .map(row => [row.label, 'pictures' in row ? row.pictures.map(({ kind }) => kind) : row.value]),
  )

test('a person is shown by what the codes mean, and the card only in part', () => {
  const home = { province: '安徽省', city: '合肥市', contactAddress: '长江东路20号' }
  const account = { ...home, job: '20000', industrycode: 'C33', bankCardNo: '6222020000000000020' }
  expect(shown(personSections(account, names))).toMatchObject({
    '联系地址：': '安徽省合肥市长江东路20号',
    '职业：': '专业技术人员',
    '所属行业：': '',
    '银行卡：': expect.stringMatching(/^\(6222[\s*]+0020\)$/),
  })
})

test('a company is shown with the certificates that its owners have, and a beneficiary with the shareholder he belongs to', () => {
  const [front, back, licence] = [1, 2, 3].map(id => ({ id, path: `/${id}.svg` }))
  const cards = { cardFrontAttachment: front, cardBackAttachment: back, businessAttachment: licence }
  // The shareholder's number is always "34" and he has all three pictures, so only the two
  // arguments decide which rows appear and whether the beneficiary finds him.
  const of = (sharecardtype: string, shareHolderCardNo: string) =>
    shown(
      companySections(
        {
          jyzuzhxs: '1',
          city: '合肥市',
          shareholderslist: [{ sharecardtype, shareholdername: '王新', shareidnbr: '34', shareratio: 25, ...cards }],
          beneflist: [{ shareHolderCardNo, cardFrontAttachment: front }],
        },
        names,
      ),
    )
  expect(of('1', '34')).toMatchObject({
    '经营组织形式：': '有限责任公司',
    '股东类型：': '个人',
    '股东身份证：': ['front', 'back'],
    '受益人身份证：': ['front'],
    '隶属股东：': '王新',
    '开户行所在地：': undefined,
  })
  // "35" matches no shareholder, and the pictures of the identity card are ignored for a company.
  expect(of('0', '35')).toMatchObject({ '股东类型：': '企业', '股东营业执照：': ['license'], '隶属股东：': undefined })
})
