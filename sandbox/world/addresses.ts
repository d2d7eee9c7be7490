/*
 * Keeps address books in memory and searches them. Colleagues share one book, because
 * `addressBookOf` looks it up by their company object. The searches return new arrays of the same
 * records, so adding or removing must go through `addressBookOf`, while a changed record shows in
 * both. On loading, the buyer's book is filled with samples.
 */
import type { CompanyAddress, CompanyContact } from '../../src/api/records/addressBook.ts'
import { DAY, newId, now } from './basics.ts'
import { buyer, type Company } from './companies.ts'
import type { Person } from './people.ts'

/** The addresses and contacts of a company, or of a natural person without one. */
interface AddressBook {
  addresses: CompanyAddress[]
  contacts: CompanyContact[]
}

const books = new Map<Company | Person, AddressBook>()

/**
 * Stores a new book on first use, so that what a caller adds to the returned lists is still there
 * at the next call.
 */
function bookOf(owner: Company | Person): AddressBook {
  const book = books.get(owner) ?? { addresses: [], contacts: [] }
  books.set(owner, book)
  return book
}

export const addressBookOf = (user: Person): AddressBook => bookOf(user.company ?? user)

/** The addresses that contain the text, the default one first. */
export const findAddresses = (user: Person, text = ''): CompanyAddress[] =>
  addressBookOf(user)
    .addresses.filter(({ address }) => address.includes(text))
    .sort((a, b) => Number(b.defaultAddress) - Number(a.defaultAddress))

/** The contacts whose name or number contains the text. */
export const findContacts = (user: Person, text = ''): CompanyContact[] =>
  addressBookOf(user).contacts.filter(({ name, mobile }) => name.includes(text) || mobile.includes(text))

const sites: [province: string, city: string, area: string, simpleAddress: string][] = [
  ['江苏省', '南京市', '江宁区', '青禾路18号钢结构一厂'],
  ['江苏省', '南京市', '江宁区', '青禾路18号钢结构二厂'],
  ['江苏省', '南京市', '浦口区', '桥林街道步月路6号堆场'],
  ['江苏省', '南京市', '栖霞区', '龙潭港物流园三号门'],
  ['江苏省', '无锡市', '惠山区', '洛社镇新雅路77号'],
  ['江苏省', '常州市', '武进区', '遥观镇人民东路215号'],
  ['江苏省', '苏州市', '吴江区', '平望镇运河码头北侧'],
  [
    '安徽省',
    '合肥市',
    '瑶海区',
    '新站高新技术产业开发区东方大道与武里山路交口往东三百米合肥轨道交通八号线一期工程第三标段项目部材料验收场',
  ],
  ['安徽省', '芜湖市', '弋江区', '峨溪路联合码头'],
  ['安徽省', '马鞍山市', '雨山区', '印山西路加工中心'],
  ['浙江省', '湖州市', '长兴县', '画溪街道中央大道9号'],
  ['上海市', '上海市', '宝山区', '蕴川路2500号'],
]

const names = ['郑海', '冯洁', '蒋伟', '韩雪', '杨帆', '朱琳', '秦朗', '许诺', '吕航', '施雨', '张弛', '孔明远']

// The first site alone becomes the default. `address` joins all four parts, and it is what
// `findAddresses` searches.
bookOf(buyer).addresses = sites.map(([province, city, area, simpleAddress], index) => ({
  id: newId(),
  province,
  city,
  area,
  simpleAddress,
  address: province + city + area + simpleAddress,
  defaultAddress: index ? 0 : 1,
}))

// Index 0 gives 13900000100, created 9 days ago, and index 11 gives 13900000111, created 108 days
// ago; the padding keeps both at eleven digits.
bookOf(buyer).contacts = names.map((name, index) => ({
  id: newId(),
  name,
  mobile: `139000001${String(index).padStart(2, '0')}`,
  createTime: now() - (index + 1) * 9 * DAY,
  creator: index % 3 ? '陈立' : '林晓',
}))
