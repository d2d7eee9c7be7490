/** The banks that issue cards, by the digits that their cards begin with. */
export const banks = [
  { digits: '622202', bankName: '工商银行', bank: 'ICBC' },
  { digits: '622848', bankName: '农业银行', bank: 'ABC' },
  { digits: '621700', bankName: '建设银行', bank: 'CCB' },
  { digits: '622580', bankName: '招商银行', bank: 'CMB' },
  { digits: '621411', bankName: '南京银行', bank: 'NJCB' },
  { digits: '622938', bankName: '廊坊银行', bank: 'LCCB' },
]

export const bankOfCard = (bankCardNo: string): (typeof banks)[number] | undefined =>
  banks.find(({ digits }) => bankCardNo.startsWith(digits))
