/*
 * Turns the account of a person or a company into titled sections, each a list of cards made of
 * labelled rows. Both builders work alike: codes become names through the lists passed in or those
 * of the app's config, periods go through `validity`, and certificates through `pictures`. The
 * functions keep no state of their own, so a page has to build the sections again when the account
 * or the lists change.
 */
import type { SysAttachment } from '@/api/records/attachment'
import type { CustodyAccount } from '@/api/records/custodyAccount'
import type { AccountPlace, CompanyMemberAccount } from '@/api/records/memberAccount'
import type { PersonAccount } from '@/api/records/personAccount'
import { type Fact, fact } from '@/components/records'
import { duigkhlxTypes, teshjjlxTypes, xiaoshgmTypes } from '@/config/appConfig'
import type { Option } from '@/config/option'
import { bracketed } from '@/features/custody/bankCard'
import { fullAddress } from '@/util/address'
import { formatDateShow, getLabelName } from '@/util/utils'

/**
 * The helpers below treat a missing field, null and an empty text alike, so callers can pass a
 * record's fields unchecked.
 */
type Text = string | null | undefined

/** The pictures of a certificate. */
interface PictureFact {
  label: string
  /**
   * Holds only pictures that have a path, so it can be empty. The presence of this field is also
   * what tells such a row from a `Fact`.
   */
  pictures: { kind: 'front' | 'back' | 'license'; picture: SysAttachment }[]
}

/** A section of an account's page. Each shareholder and beneficiary has a card. */
interface AccountSection {
  title: string
  /**
   * The outer list holds the cards, the inner one the rows of a card, in the order of display.
   */
  cards: (Fact | PictureFact)[][]
}

/** The names of the bank's codes. A list that could not be loaded is missing. */
type BankNames = Record<'jobs' | 'industryTypes' | 'industries' | 'investmentTypes', readonly Option<string>[]>

/**
 * `join` writes null and undefined as nothing, so a missing city leaves no "undefined" in the
 * text: "安徽省", null, "" gives "安徽省".
 */
const joined = (...parts: Text[]): string => parts.join('')

/** The period of a certificate: "2020-05-06至长期". */
export function validity(start: Text, end: Text): string {
  // The end date "1970-01-01" counts as none: it comes back from the formatting as an empty text,
  // and the period then reads "长期".
  const [from, to] = [formatDateShow(start), formatDateShow(end)]
  // "长期" needs a start. With only an end the result is that date alone, without "至", and with
  // neither it is empty.
  return from ? `${from}至${to || '长期'}` : to
}

/** "是" or "否" for a code. */
export const yesOrNo = (code: Text): string => (code ? (code === '0' ? '否' : '是') : '')

/**
 * Each slot pairs a kind with an attachment that may be missing. `flatMap` drops the slots without
 * a path and keeps the order of the others, so a card with only its front gives one picture. The
 * row itself remains even if no slot is left.
 */
const pictures = (
  label: string,
  ...slots: [PictureFact['pictures'][number]['kind'], SysAttachment | null | undefined][]
): PictureFact => ({ label, pictures: slots.flatMap(([kind, picture]) => (picture?.path ? { kind, picture } : [])) })

/**
 * There are two sections with one card each, whatever the account contains; missing data affects
 * only the values of the rows. The bank's name depends on the card number: without a number, the
 * name is not shown even if the record has one.
 */
export const personSections = (account: PersonAccount & CustodyAccount, names: BankNames): AccountSection[] => [
  {
    title: '基本信息',
    cards: [
      [
        fact('账户名称：', account.name),
        fact('账户ID：', account.bankUserId),
        fact('证件编码：', account.cardNumber),
        fact('证件有效期：', validity(account.cardStartTime, account.cardEndTime)),
        fact('联系地址：', fullAddress([account.province, account.city, account.area], account.contactAddress ?? '')),
        fact('职业：', getLabelName(account.job, names.jobs)),
        fact('行业类别：', getLabelName(account.industrycategory, names.industryTypes)),
        fact('所属行业：', getLabelName(account.industrycode, names.industries)),
        fact('工作单位：', account.workunit),
        fact('单位地址：', account.workaddress),
        fact('单位电话：', account.worktelephone),
        fact('邮编：', account.zipcode),
        fact('邮箱：', account.mailbox),
      ],
    ],
  },
  {
    title: '账户信息',
    cards: [
      [
        fact('银行卡：', bracketed(account.bankCardNo)),
        fact('所属银行：', account.bankCardNo && account.bankName),
        fact('预留手机号：', account.reserveMobile),
      ],
    ],
  },
]

/**
 * The shareholder and beneficiary sections have one card for each record, and none if the list is
 * missing, though their titles stay. A beneficiary's record holds just the number of his
 * shareholder's certificate, so the name is searched among the shareholders: the first with the
 * same number counts, and without a match the value is undefined.
 */
export function companySections(account: CompanyMemberAccount & CustodyAccount, names: BankNames): AccountSection[] {
  // Reads four fields by one prefix: "magstreet" stands for `magstreetProvince`, `magstreetCity`,
  // `magstreetArea` and, for the street, `magstreet` itself. A new place works only if its fields
  // are named in this way.
  const place = (of: AccountPlace) =>
    fullAddress([account[`${of}Province`], account[`${of}City`], account[`${of}Area`]], account[of] ?? '')
  // Used twice, for the shareholders' own cards and for the beneficiaries' search. The empty list
  // keeps both from failing on an account without shareholders.
  const shareholders = account.shareholderslist ?? []

  // In a company's account the plain `province` and `city` are the place of its bank, whereas in
  // `personSections` they belong to the contact address. Without a province the bank's place is
  // left out, even if the city is known.
  return [
    {
      title: '基本信息',
      cards: [
        [
          fact('账户名称：', account.name),
          fact('账户ID：', account.bankUserId),
          fact('社会统一信用代码：', account.socialCreditCode),
          fact('注册地址：', place('address')),
          fact('企业联系电话：', account.companyReserveMobile),
          fact('经营组织形式：', getLabelName(account.jyzuzhxs, names.investmentTypes)),
          fact('经营地址：', place('magstreet')),
          fact('是否小微企业：', yesOrNo(account.xwqybzhi)),
          fact('行业类别：', getLabelName(account.tradetype, names.industryTypes)),
          fact('所属行业：', getLabelName(account.industrycode, names.industries)),
          fact('特殊经济区类型：', getLabelName(account.teshjjlx, teshjjlxTypes)),
          fact('年销售规模：', getLabelName(account.xiaoshgm, xiaoshgmTypes)),
          fact('是否上市公司：', yesOrNo(account.shangsbz)),
          fact('企业邮政编码：', account.postcode),
          fact('对公客户类型：', getLabelName(account.duigkhlx, duigkhlxTypes)),
        ],
      ],
    },
    {
      title: '法人信息',
      cards: [
        [
          fact('法人代表：', account.juridicalPerson),
          fact('法人联系方式：', account.juridicalTelephone),
          fact('法人证件编码：', account.juridicalCardNumber),
          fact('法人证件有效期：', validity(account.juridicalCardStartTime, account.juridicalCardEndTime)),
          fact('法人联系地址：', place('juridicalContactAddress')),
        ],
      ],
    },
    {
      title: '控股股东信息',
      cards: shareholders.map(holder => {
        // Codes are compared as text. "1" is a person, and any other code that isn't empty is
        // labelled "企业", but the licence row needs exactly "0". Without a code there is neither a
        // type nor a certificate row.
        const isPerson = holder.sharecardtype === '1'
        // Spreading an empty list leaves a certificate row out entirely, so a person's card has no
        // licence row and a company's no identity card row.
        return [
          fact('股东类型：', holder.sharecardtype && (isPerson ? '个人' : '企业')),
          ...(isPerson
            ? [pictures('股东身份证：', ['front', holder.cardFrontAttachment], ['back', holder.cardBackAttachment])]
            : []),
          ...(holder.sharecardtype === '0' ? [pictures('股东营业执照：', ['license', holder.businessAttachment])] : []),
          fact('股东名称：', holder.shareholdername),
          fact('股东证件号码：', holder.shareidnbr),
          fact('持股比例：', holder.shareratio, '%'),
        ]
      }),
    },
    {
      title: '受益人信息',
      cards: (account.beneflist ?? []).map(person => [
        pictures('受益人身份证：', ['front', person.cardFrontAttachment], ['back', person.cardBackAttachment]),
        fact('受益人姓名：', person.benefname),
        fact('受益人证件号码：', person.benefidnbr),
        fact(
          '隶属股东：',
          shareholders.find(({ shareidnbr }) => shareidnbr === person.shareHolderCardNo)?.shareholdername,
        ),
        fact('受益人所在地区：', joined(person.province, person.city, person.area)),
        fact('受益人详细地址：', person.benefstreet),
      ]),
    },
    {
      title: '账户信息',
      cards: [
        [
          fact('企业银行账户：', bracketed(account.companyBankNo ?? '')),
          fact('分行名称：', account.branchBankName),
          fact('支行名称：', account.subBranchBankName),
          fact('分支行行号：', account.branchBankNo),
          fact('开户行所在地：', account.province && joined(account.province, account.city)),
        ],
      ],
    },
    {
      title: '经办人信息',
      cards: [
        [
          fact('经办人：', account.operator),
          fact('经办人联系地址：', place('opmagstreet')),
          fact('经办人手机号：', account.operatorMobile),
        ],
      ],
    },
  ]
}
