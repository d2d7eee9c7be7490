import type { Option } from './option'

export interface Bank extends Option<string> {
  /** what a person has to arrange with this bank before paying */
  B2C?: string
  /** what a company has to arrange */
  B2B?: string
}

/** Listed before the platform's own banks, and in place of those with the same code: only these have notes. */
export const settleMethodsDefault: readonly Bank[] = [
  { value: 'PSBC', label: '邮储银行', B2C: '需开通网银支付功能', B2B: '开通专业版网银制单后24小时需完成复核' },
  {
    value: 'ICBC',
    label: '工商银行',
    B2C: '需开通网银支付功能；可去工银e支付调整交易限额，单笔及日累计最高可调至10000',
    B2B: '需开通企业支付业务',
  },
  { value: 'ABC', label: '农业银行', B2C: '需开通网银支付功能', B2B: '需开通对外支付业务' },
  { value: 'BOC', label: '中国银行', B2C: '需开通网银支付功能', B2B: '需开通B2B网上支付' },
  { value: 'CCB', label: '建设银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'BCM', label: '交通银行', B2C: '需开通网银支付功能', B2B: '需开通B2B买方业务' },
  { value: 'CITICBANK', label: '中信银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'CEB', label: '光大银行', B2C: '需开通网银支付功能', B2B: '需开通企业支付业务' },
  { value: 'HXB', label: '华夏银行', B2C: '需开通网银支付功能', B2B: '需开通B2B业务' },
  {
    value: 'CMBC',
    label: '民生银行',
    B2C: '需开通网银支付功能；借记卡可在支付页面修改，最高可至50万',
    B2B: '需开通B2B业务',
  },
  { value: 'CGBC', label: '广发银行', B2B: '需开通网上支付业务' },
  { value: 'PINGANBANK', label: '平安银行', B2C: '需开通网银支付功能', B2B: '需开通B2B业务' },
  { value: 'CMB', label: '招商银行', B2C: '需开通网银支付功能', B2B: '需开通商务支付业务' },
  { value: 'CIB', label: '兴业银行', B2C: '需开通网银支付功能', B2B: '需开通对外支付业务' },
  { value: 'SPDB', label: '浦发银行', B2C: '需开通网银支付功能', B2B: '需开通电子商务支付业务' },
  { value: 'SHCB', label: '上海银行', B2C: '需开通网银支付功能', B2B: '需开通企业网银及电子商务业务' },
  { value: 'BOB', label: '北京银行', B2B: '需开通B2B业务' },
  { value: 'YANTAIBANK', label: '烟台银行' },
  { value: 'NBCB', label: '宁波银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'QLCB', label: '齐鲁银行' },
  { value: 'HZCB', label: '杭州银行', B2C: '需开通网银支付功能', B2B: '需柜台开通支付功能' },
  { value: 'TCCB', label: '天津银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'HSCB', label: '徽商银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'BQD', label: '青岛银行', B2C: '需开通网银支付功能', B2B: '需开通B2B支付业务' },
  { value: 'GZCB', label: '贵州银行', B2C: '需开通网银支付功能' },
  { value: 'CZBANK', label: '浙商银行', B2C: '需开通网银支付功能' },
  { value: 'XMCCB', label: '厦门银行' },
  { value: 'LSBC', label: '莱商银行' },
  { value: 'RZCCB', label: '日照银行' },
  { value: 'HKCB', label: '汉口银行' },
  { value: 'LZCCB', label: '柳州银行' },
  { value: 'ZJNX', label: '浙江省农村信用社联合社' },
  { value: 'GLCB', label: '桂林银行' },
  { value: 'LZCB', label: '兰州银行' },
  { value: 'DYCCB', label: '东营银行' },
  { value: 'NJCB', label: '南京银行' },
  { value: 'HDCB', label: '邯郸银行' },
  { value: 'HBNS', label: '河北省农村信用社' },
  { value: 'HEBNX', label: '河北省农村信用社联合社' },
]
