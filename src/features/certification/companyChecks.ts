/*
 * Lists what a company's certification form must satisfy, as tuples of a field, the text to show
 * and, where being filled in isn't enough, a test that returns true for a wrong form. Order
 * matters: when a list is searched for its first wrong entry, a missing value is reported before
 * its format or its dates are judged. The identity card's checks are typed to the three fields
 * they read, so other forms with these fields can use them, and are spread into the long list
 * after the licence's picture.
 */
import type { Check } from '@/composables/useForm'
import { isEmpty } from '@/util/isEmpty'
import { isEmail, isIdCard, isMobile } from '@/util/pcValidate'
import type { CompanyForm } from './company'
import { isLicenceOver, isOverDay, isReversed } from './dates'
import { isSideMissing } from './pictures'

/** Checks of the legal representative's identity card, for a company's certification and its bank account. */
export const juridicalCardChecks: readonly Check<
  Pick<CompanyForm, 'idCardPic' | 'juridicalCardStartTime' | 'juridicalCardEndTime'>
>[] = [
  ['idCardPic', '请上传身份证照片正反面', isSideMissing],
  ['juridicalCardStartTime', '法人身份证有效期不能为空'],
  [
    'juridicalCardStartTime',
    '法人身份证失效日期不能小于生效日期',
    form => isReversed(form.juridicalCardStartTime, form.juridicalCardEndTime),
  ],
  ['juridicalCardStartTime', '法人身份证已过期，请重新上传', form => isOverDay(form.juridicalCardEndTime)],
]

/**
 * Decides whether the licence's dates count. They do only for the number 1; with another value the
 * three checks of `businessStartTime` pass whatever the dates are.
 */
const isLimited = (form: CompanyForm) => form.isLongTerm === 1

/**
 * The check for two filled dates has to precede the comparison, because `isReversed` is false when
 * one is missing. A licence that ends today is refused, while a card that ends today passes.
 * `Number('')` is 0, too, so without the `isEmpty` guard a blank capital would be reported as 0.
 */
export const companyChecks: readonly Check<CompanyForm>[] = [
  ['name', '单位名称不能为空'],
  ['unitType', '请选择单位类型'],
  ['socialCreditCode', '社会统一信用代码不能为空'],
  ['taxProv', '纳税省份不能为空'],
  ['address', '注册地址不能为空'],
  ['registerArea', '注册地址所属区域不能为空'],
  ['type', '类型不能为空'],
  ['establishmentTime', '成立时间不能为空'],
  ['companyReserveMobile', '企业联系电话不能为空'],
  ['companyReserveMobile', '企业联系电话不正确', form => !isMobile(form.companyReserveMobile)],
  ['isLongTerm', '是否长期营业执照不能为空'],
  [
    'businessStartTime',
    '营业执照有效期不能为空',
    form => isLimited(form) && !(form.businessStartTime && form.businessEndTime),
  ],
  [
    'businessStartTime',
    '营业执照失效日期不能小于生效日期',
    form => isLimited(form) && isReversed(form.businessStartTime, form.businessEndTime),
  ],
  ['businessStartTime', '营业执照已过期', form => isLimited(form) && isLicenceOver(form.businessEndTime)],
  ['juridicalPerson', '法人代表不能为空'],
  ['juridicalCardNumber', '法人证件编码不能为空'],
  ['juridicalCardNumber', '法人身份证号不正确', form => !isIdCard(form.juridicalCardNumber)],
  ['businessScope', '经营范围不能为空'],
  ['juridicalTelephone', '法人联系方式不能为空'],
  ['juridicalTelephone', '法人联系方式不正确', form => !isMobile(form.juridicalTelephone)],
  ['juridicalContactAddress', '法人联系地址不能为空'],
  ['businessPic', '请上传营业执照！'],
  ...juridicalCardChecks,
  ['branchBankName', '开票开户行不能为空'],
  ['companyBankNo', '开票账号不能为空'],
  ['invoiceAddress', '开票地址不能为空'],
  ['invoiceContacts', '开票联系人不能为空'],
  ['invoiceContactsMobile', '开票联系方式不能为空'],
  ['invoiceEmail', '开票邮箱不能为空'],
  ['invoiceAttachments', '请上传开票资料！'],
  ['operatorExpireTime', '授权有效期不能为空'],
  ['operatorExpireTime', '授权有效期已过期', form => isOverDay(form.operatorExpireTime)],
  ['email', '电子邮箱不能为空'],
  ['email', '电子邮箱不正确', form => !isEmail(form.email)],
  ['capital', '注册资本不能为0', form => !isEmpty(form.capital) && Number(form.capital) === 0],
]
