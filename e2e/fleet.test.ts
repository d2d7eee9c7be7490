/*
 * Enters drivers and vehicles in batches, then edits, filters and deletes them through the app. A
 * form can hold several entries that are saved by separate requests, so the journeys let one of
 * them fail or lose its answer and check that nothing is stored twice. `sentWith` collects the
 * requests of a command from the moment it is called. It therefore stands before the tap that
 * sends them, and its array is checked once the screen shows the result.
 */
import { expect } from 'vitest'
import {
  anotherPhone,
  askSandbox,
  cardsWith,
  choose,
  chooseDay,
  giveUp,
  gone,
  journey,
  login,
  open,
  see,
  sentWith,
  tap,
  type,
  upload,
} from './support.ts'

/** Each into the next empty place. */
async function uploadAll(...names: string[]): Promise<void> {
  // One at a time, because the next empty place is known only when the one before is filled.
  for (const name of names) await upload(name)
}

journey('three drivers are entered at once, one is refused, and after another try each is stored once', async () => {
  await login('13800000005')
  await tap('我的')
  await tap('我的司机')
  await see('丁海洋')
  await tap('新增')
  await gone('丁海洋')
  // The form opens with one entry. Even that can be removed, but then there is nothing to submit.
  await tap('删除')
  await tap('提交')
  await see('至少添加一条司机信息！')
  await tap('添加司机')
  await tap('提交')
  await see('请上传身份证国徽照')
  await uploadAll('国徽.png', '人面.png', '驾驶证.png', '驾驶证副页.png', '资格证.png', '资格证副页.png')
  await type('司机姓名', '戴明')
  // Prefix, hyphens and spaces are dropped and the x becomes a capital, so pasted numbers are
  // accepted.
  await type('联系方式', '+86 139-0000-7001 ')
  await type('司机身份证号', '420107 19830231 001x')
  await type('身份证住址', '湖北省武汉市洪山区珞喻路8号')
  await see('13900007001', '42010719830231001X')
  await choose('准驾车型', 'A2')
  await chooseDay('驾驶证起始时间')
  await chooseDay('驾驶证结束时间')
  await type('道路运输从业资格证号', '42A')
  await tap('提交')
  await see('请输入数字')
  await type('道路运输从业资格证号', '42010701')
  await tap('提交')
  await see('请选择从业资格证有效日期')
  await chooseDay('从业资格证有效期至')
  // These are 11 characters, one over the limit of 10. The text is kept in full for the user to
  // shorten, not cut off.
  await type('司机姓名', '司机戴明，驾龄二十年整')
  await tap('提交')
  await see('最多10个字符，已超出1个', '司机戴明，驾龄二十年整')
  await type('司机姓名', '戴明')
  await gone('最多10个字符')
  // Copies bring the papers and all other fields along, so just the names have to be typed below.
  await tap('复制')
  await tap('复制')
  await type('司机姓名', '祝永', { near: '司机2' })
  await type('司机姓名', '费扬', { near: '司机3' })

  const sent = sentWith('save_dlvy_driver_info')
  await askSandbox('next', { command: 'save_dlvy_driver_info', code: 500, mess: '系统繁忙' })
  await tap('提交')
  await see('系统繁忙', '已保存2条司机信息')
  // One refusal doesn't stop the other two. Those leave the form once saved, and a single entry is
  // left for the next try.
  await gone('司机2')
  await tap('提交')
  await see('新增成功', '我的司机', '戴明', '祝永', '费扬')
  for (const name of ['戴明', '祝永', '费扬']) expect(await cardsWith(name).count(), name).toBe(1)
  expect(sent.map(({ driver }) => driver).slice(0, 3)).toEqual(['戴明', '祝永', '费扬'])
  // Three requests and one repeat. More would mean that a stored driver was sent again.
  expect(sent).toHaveLength(4)

  // A missing paper can be added.
  await tap('编辑', { near: '穆怀远' })
  await see('修改司机', '42010719830622077X')
  await tap('提交')
  await see('请上传道路运输从业资格证(正页)')
  await upload('资格证.png')
  await type('司机姓名', '穆怀')
  await tap('提交')
  await see('修改成功', '我的司机', '穆怀')
  // The new name is a part of the old one, so seeing 穆怀 alone wouldn't prove the change.
  await gone('穆怀远')

  await tap('筛选')
  await type('司机姓名', '没有')
  await tap('查询')
  await see('未找到结果')
})

journey('vehicles are entered with their papers, found by colour and type, changed, and deleted together', async () => {
  await login('13800000005')
  await open('pages/carManage/index')
  await see('鄂A6102挂')
  await tap('新增')
  await type('车牌号', '鄂A·7001')
  await choose('车辆颜色', '白色')
  await choose('车型', '自卸车')
  await choose('能源类型', '天然气')
  await choose('车辆尾气排放标准', 'Ⅵ')
  await type('道路运输证号', '420107007001')
  await uploadAll('行驶证.png', '行驶证副页.png', '运输证.png', '运输证副页.png')
  await tap('提交')
  await see('请上传车头照')
  await upload('车头.png')
  await tap('复制')
  await type('车牌号', '鄂A7002', { near: '车辆2' })

  // One is saved, and the answer for the other is lost. Going back shows the current list.
  await askSandbox('next', { command: 'save_dlvy_vehicle_info', silent: true, after: true })
  await tap('提交')
  await see('车辆可能已经保存')
  await tap('稍后查看')
  // Counts what was confirmed. The list below shows that the unanswered one was saved, too.
  await see('已保存1条车辆信息')
  await giveUp()
  await see('我的车辆', '鄂A7001', '鄂A7002')

  // The filter has the vehicle types even if they are loaded after the page was opened.
  await askSandbox('next', { command: 'query_car_type', slow: 60_000 })
  await open('pages/carManage/index')
  await tap('筛选')
  await askSandbox('hurry')
  await see('自卸车')
  await choose('车型', '自卸车')
  await choose('车牌颜色', '白色')
  await tap('查询')
  await gone('鄂A6')
  await tap('点此展开数据')
  await see('鄂A700', '天然气', '420107007001', '车头照：', '入网状态：已入网')

  await tap('编辑', { near: '鄂A7001' })
  await see('修改车辆', '白色', '自卸车')
  await gone('复制', '添加车辆')
  await type('车牌号', '鄂A7009 ')
  await type('车辆规格(长)', '9600')
  // A colleague changes it first. The user reads what is new, and decides.
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000005')
    await askSandbox('next', { command: 'query_car_type', slow: 60_000, times: 2 })
    await open('pages/carManage/index')
    await tap('编辑', { near: '鄂A7001' })
    await see('加载中') // Without the types, the form would ask for that of this vehicle.
    await askSandbox('hurry')
    await type('车辆规格(宽)', '2500')
    await tap('提交')
    await see('修改成功', '我的车辆')
  })
  await tap('提交')
  // Names just what the colleague changed, not the number and length that this user has typed
  // himself.
  await see('车辆信息已更新：车辆规格(宽)由无改为2500。')
  await tap('返回修改')
  await type('车辆规格(宽)', '2500')
  const changed = sentWith('modify_dlvy_vehicle_info')
  await tap('提交')
  await see('修改成功', '我的车辆', '鄂A7009')
  expect(changed).toMatchObject([{ vehicleNo: '鄂A7009', carLength: '9600', carWidth: '2500' }])

  // The filter has outlived the edit. Without a reset, 鄂A6115挂 couldn't be ticked below.
  await tap('筛选')
  await tap('重置')
  await see('鄂A6102挂')
  await tap('批量删除')
  await see('至少勾选一项')
  const deleted = sentWith('delete_dlvy_vehicle_info_batch')
  await tap('选择鄂A7009')
  await tap('选择鄂A6115挂')
  await tap('批量删除')
  await see('是否删除对应车辆信息？')
  await tap('确定')
  await see('删除成功', '鄂A6102挂')
  await gone('鄂A7009', '鄂A6115挂')
  // Both vehicles go in one request, with their ids joined by a comma.
  expect(deleted).toEqual([{ idList: expect.stringMatching(/^\d+,\d+$/) }])
})
