/*
 * Builds the list of checks for a company account form from the form itself and from what is known
 * outside it. The position of a check decides which error the user sees first. Fields that hold
 * codes are tested by looking up their names, and the rows of owners get their checks from the
 * owners module. A form without shareholders gets a shorter list: it omits the trade type, the
 * shareholders and the beneficiaries.
 */
import { type Check, inRows } from '@/composables/useForm'
import { juridicalCardChecks } from '@/features/certification/companyChecks'
import { accountCodeChecks } from '@/features/custody/bankCard'
import { totalOf } from '@/util/bigNumberHelpers'
import { isIdCard, isMobile } from '@/util/pcValidate'
import { type CompanyAccountForm, type Classification, type ClassificationLists, nameOf } from './account'
import { beneficiaryChecks, shareholderChecks } from './owners'

interface Known {
  lists: ClassificationLists
  /** of the user's company */
  socialCreditCode?: string
}

/**
 * With a known code '91', an entered '92' leads to this text. With an empty known code, whatever
 * was entered is accepted.
 */
export const OTHER_COMPANY = '社会统一信用代码不能更改'
/** Whether the account would go to another company than that of its record, if that has a code. */
export const isOtherCompany = (code?: string, known?: string): boolean => !!known && code !== known

/** The checks of the form, in the order in which errors are shown. */
export function accountChecks(
  form: CompanyAccountForm,
  { lists, socialCreditCode }: Known,
): Check<CompanyAccountForm>[] {
  const { shareholders, beneficiaries } = form
  /** A code that isn't in its list counts as missing, because the field shows nothing. */
  const chosen = (name: Classification, text: string): Check<CompanyAccountForm> => [
    name,
    text,
    data => !nameOf(data, name, lists),
  ]
  // Where a field has two checks, the one for emptiness stands first, so an empty phone number
  // isn't called malformed. The sum of the shares follows the checks of the single rows and is
  // reported at the last row's share. Its function takes no argument, because it needs the whole
  // list: 60 and 50 make 110, which is over 100.
  return [
    ['agreed', '请先阅读并同意协议内容!', ({ agreed }) => !agreed],
    ['businessPic', '请上传营业执照！'],
    ['name', '单位名称不能为空'],
    ['socialCreditCode', '社会统一信用代码不能为空'],
    ['addressRegion', '注册所在地区不能为空'],
    ['address', '注册详细地址不能为空'],
    ['socialCreditCode', OTHER_COMPANY, data => isOtherCompany(data.socialCreditCode, socialCreditCode)],
    ['companyReserveMobile', '企业联系电话不能为空'],
    ['companyReserveMobile', '企业联系电话格式不正确', data => !isMobile(data.companyReserveMobile)],
    chosen('jyzuzhxs', '经营组织形式不能为空'),
    ['magstreetRegion', '经营所在地区不能为空'],
    ['magstreet', '经营详细地址不能为空'],
    chosen('xwqybzhi', '是否小微企业不能为空'),
    chosen('industrycode', '所属行业不能为空'),
    chosen('teshjjlx', '特殊经济区类型不能为空'),
    chosen('xiaoshgm', '年销售规模不能为空'),
    chosen('shangsbz', '是否上市公司不能为空'),
    ['postcode', '企业邮政编码不能为空'],
    chosen('duigkhlx', '对公客户类型不能为空'),
    ['juridicalPerson', '法人代表不能为空'],
    ['juridicalCardNumber', '法人证件编码不能为空'],
    ...(shareholders ? [chosen('tradetype', '行业类别不能为空')] : []),
    ['juridicalCardNumber', '法人证件编码不正确', data => !isIdCard(data.juridicalCardNumber)],
    ['juridicalTelephone', '法人联系方式不能为空'],
    ['juridicalTelephone', '法人联系方式不正确', data => !isMobile(data.juridicalTelephone)],
    ['juridicalContactAddressRegion', '法人所在地区不能为空'],
    ['juridicalContactAddress', '法人详细地址不能为空'],
    ...juridicalCardChecks,
    ['companyBankNo', '企业银行账户不能为空'],
    ['branchBankName', '分行名称不能为空'],
    ['subBranchBankName', '支行名称不能为空'],
    ['branchBankNo', '分支行行号不能为空'],
    ['opmagstreetRegion', '经办人所在地区不能为空'],
    ['opmagstreet', '经办人详细地址不能为空'],
    ...(shareholders
      ? ([
          ...inRows(form, 'shareholders', shareholderChecks),
          [
            `shareholders.${shareholders.length - 1}.shareratio`,
            '持股比例之和不得大于100%',
            () => totalOf(shareholders, 'shareratio') > 100,
          ],
        ] satisfies Check<CompanyAccountForm>[])
      : []),
    ...(shareholders && beneficiaries ? inRows(form, 'beneficiaries', beneficiaryChecks(shareholders)) : []),
    ['branchBankAdress', '请选择开户行所在地'],
    ...accountCodeChecks,
  ]
}
