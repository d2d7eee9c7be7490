/*
 * Drives the app in a browser through three stories: a buyer's contacts, a buyer's delivery
 * addresses, and a manager's staff and main account. Within a story, later steps work on records
 * that earlier steps made, so the steps can't be reordered or picked out singly. Most steps tap or
 * type by the visible label and then check which texts are there or gone. `askSandbox` makes
 * chosen commands fail or answer late, and `anotherPhone` plays a colleague who changes the same
 * record in between.
 */
import { expect } from 'vitest'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import {
  anotherPhone,
  askSandbox,
  back,
  gone,
  journey,
  login,
  open,
  page,
  scrollToEnd,
  see,
  sentWith,
  tap,
  type,
} from './support.ts'

/** Taps twice, before the answer has come. */
const tapTwice = (name: string) =>
  page.getByRole('button', { name, exact: true }).evaluate((button: HTMLElement) => {
    // Both clicks run in one synchronous callback, so no answer can be handled between them. Two
    // separate taps would leave time for the first one to finish.
    window.eyes.beforeTap()
    button.click()
    button.click()
  })

journey('a buyer keeps the contacts', async () => {
  await login('13800000001')
  await open('pages/contactsManage/contactsList')
  await see('郑海', '操作人：林晓')
  await gone('孔明远')
  // The name is missing before the scroll and there after it, so the list has to load more records
  // on scrolling.
  await scrollToEnd()
  await see('孔明远', '-- 到底啦 --')

  await tap('添加联系人')
  await tap('提交')
  await see('姓名不能为空')
  await type('姓名', '田野')
  await type('手机号', '025-52100001')
  await tapTwice('提交')
  await see('新增成功', '姓名：田野手机号：025-52100001', '姓名：郑海')
  // The double tap must save one contact. A second save would make this 2.
  expect(await page.getByText('田野').count()).toBe(1)

  await tap('编辑', { near: '田野' })
  // The form has to be open before the colleague saves, because the conflict depends on it holding
  // the old phone number.
  await type('姓名', '田野平')
  // A colleague changes it first. The user reads what is new, and decides.
  const colleague = await anotherPhone()
  // Inside the callback the helpers act on the second phone. After it they act on the first again,
  // where the form is still open.
  await colleague(async () => {
    await login('13800000002')
    await open('pages/contactsManage/contactsList')
    await tap('编辑', { near: '田野' })
    await type('手机号', '13900001234')
    await tap('提交')
    await see('修改成功')
  })
  await tap('提交')
  await see('联系人信息已更新：手机号由025', '改为13900001234。')
  // Submitting anyway sends the form as it stands. Only the name was typed here, yet the phone
  // goes back from 13900001234 to the 025 number.
  await tap('仍然提交')
  await see('修改成功', '姓名：田野平手机号：025')

  await tap('编辑', { near: '郑海' })
  await type('手机号', '13900001235')
  await colleague(async () => {
    await tap('删除', { near: '郑海' })
    await see('该联系人信息将被删除？')
    await tap('确定')
    await see('删除成功')
  })
  await tap('提交')
  await see('该记录已被删除')
  // The form has an unsaved phone number, so leaving it takes a second tap on 离开.
  await tap('取消')
  await tap('离开')
  await gone('郑海')

  await tap('删除', { near: '田野平' })
  await tap('确定')
  await gone('田野平')
})

journey('a buyer keeps the delivery addresses', async () => {
  await login('13800000001')
  await open('pages/addressManage/addressList')
  await see('江苏省南京市江宁区青禾路18号钢结构一厂')
  await gone('蕴川路2500号')
  await scrollToEnd()
  await see('蕴川路2500号', '-- 到底啦 --')
  await tap('筛选')
  await type('收货地', '蕴川路')
  await tap('查询')
  await gone('青禾路18号')

  // The position has to be set before 新增地址, because the new page starts from it and shows the
  // address at these coordinates.
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 118.84, latitude: 31.953 })
  await tap('新增地址')
  await see('您选择的位置：', '江苏省南京市江宁区青禾路18号青禾钢结构一厂')
  await tap('搜索地点')
  await type('请输入搜索内容', '龙潭')
  await page.keyboard.press('Enter')
  await tap('龙潭港物流园')
  await see('江苏省南京市栖霞区龙潭街道疏港大道1号龙潭港物流园')
  // No focus, because the keyboard would cover the places.
  expect(await page.getByPlaceholder('请输入搜索内容').evaluate(field => field === document.activeElement)).toBe(false)
  await tapTwice('确定')
  await see('新增成功', '收货地管理', '疏港大道1号龙潭港物流园')
  await gone('您选择的位置')
  expect(await page.getByText('疏港大道1号龙潭港物流园').count()).toBe(1)

  // Without a position the user chooses a region. A text typed before that is kept.
  await page.context().clearPermissions()
  await open('pages/addressManage/addressList') // a new page, because the old one still has the position
  await tap('新增地址')
  await see('无法获取当前位置')
  await tap('确定')
  await tap('切换省市区')
  await type('请输入详细地址', '上海市宝山区画溪码头2号')
  await tap('确定')
  await see('请选择省市区')
  await tap('省市区')
  // Province, city and district are tapped in turn. Shanghai is its own city, so its name comes
  // twice.
  for (const region of ['上海市', '上海市', '宝山区']) await tap(region)
  // This closes the region picker. The next 确定 saves the address.
  await tap('确定')
  await see('上海市,上海市,宝山区', '画溪码头2号')
  await tap('确定')
  await see('新增成功', '详细地址：上海市宝山区画溪码头2号')

  await tap('设置默认地址', { near: '画溪码头2号' })
  await see('是否确认设置为默认地址？')
  await tap('确定')
  await tap('筛选')
  await type('收货地', '画溪')
  // 是 filters for the default address. Together with 画溪 one address is left, so the 删除 below needs
  // no `near`.
  await tap('是')
  await tap('查询')
  await gone('中央大道9号', '龙潭港')
  await see('画溪码头2号', '是否默认地址：是')

  await tap('删除')
  await see('该地址信息将被删除？')
  await tap('确定')
  // The filter is still on, so the empty list means no match. Other addresses remain and are used
  // below.
  await see('删除成功', '暂无数据')

  // If no page waits for an address, a tap on one does nothing.
  await open('pages/addressManage/addressList?pageType=select')
  await tap('江苏省南京市江宁区青禾路18号钢结构一厂')
  // There is no text to wait for when nothing happens. The pause gives a wrong change of page time
  // to show.
  await page.waitForTimeout(500)
  await see('收货地管理')
})

journey('a manager takes a user in, changes his role, and hands the main account on', async () => {
  await login('13800000001')
  await open('pages/accountManage/index')
  await see(
    '客户名称：青禾钢结构有限公司',
    '1,286,450.30元',
    '已分配金额728,000.00元',
    '已分配余额424,388.75元',
    '余额6,739.50元',
  )
  // At the end of the list nothing more is loaded, and the totals stay.
  await scrollToEnd()
  await page.waitForTimeout(500)
  await see('-- 到底啦 --', '已分配金额728,000.00元')
  expect(await page.getByText('四季度采购').count()).toBe(1)

  await open('pages/employeeManage/employeeList')
  await see('陈立', '林晓')
  await gone('雷鸣')
  await scrollToEnd()
  await see('雷鸣', '-- 到底啦 --')
  // The refusal waits for the next request for the roles. It comes to light further down, where
  // the role picker offers 重新加载.
  await askSandbox('next', { command: 'get_eac_web_role', code: 500, mess: '系统繁忙' })
  await tap('新增')
  // Ten digits, one too few. The number below has eleven and is accepted.
  await type('手机号', '1380000001')
  await tap('获取验证码')
  await see('手机号码格式不正确')
  await type('手机号', '13800000011')
  await tap('获取验证码')
  await see('手机验证码已发送！', '罗平')
  // Another number is another person, also while nobody answers who.
  await type('手机号', '13800000012')
  await gone('罗平')
  await type('手机号', '13800000011')
  // During the countdown the button's name is the seconds left, so it is found by pattern. Tapping
  // it gives a hint.
  await page.getByRole('button', { name: /^\d+秒$/ }).tap()
  await see('倒计时结束后再发送')
  await type('验证码', SMS_CODE)
  await tap('确认')
  await see('请选择用户角色')
  await tap('用户角色')
  await see('重新加载')
  // The long delay holds the loading state still while it is checked. `hurry` then lets the answer
  // come.
  await askSandbox('next', { command: 'get_eac_web_role', slow: 60_000 })
  await tap('重新加载')
  await see('加载中')
  await gone('加载失败', '暂无数据')
  await askSandbox('hurry')
  await tap('财务')
  // The delay makes sure that the second tap falls while the first request is still under way.
  await askSandbox('next', { command: 'user_add', slow: 300 })
  await tapTwice('确认')
  await see('新增成功', '用户角色：财务')

  await tap('编辑', { near: '罗平' })
  await see('编辑员工')
  await tap('用户角色')
  await tap('调度员')
  await tap('确认')
  await see('请输入验证码')
  await type('验证码', SMS_CODE)
  const colleague = await anotherPhone()
  await colleague(async () => {
    await login('13800000001')
    await open('pages/employeeManage/employeeList')
    await scrollToEnd()
    await tap('编辑', { near: '罗平' })
    await tap('用户角色')
    await tap('业务员')
    await type('验证码', SMS_CODE)
    await tap('确认')
    await see('编辑成功')
  })
  // This form was opened with 财务, and the colleague has saved 业务员 since. The message names both,
  // and 调度员 wins once it is sent anyway.
  await tap('确认')
  await see('员工信息已更新：用户角色由财务改为业务员。')
  await tap('仍然提交')
  await see('编辑成功', '用户角色：调度员')

  await tap('筛选')
  await type('姓名', '罗')
  await tap('查询')
  await gone('林晓')
  await tap('删除')
  await see('罗平', '手机号：13800000011。是否删除该用户, 是否继续?')
  await tap('确定')
  await see('删除成功', '暂无数据')

  await tap('筛选')
  // The filter for 罗 hides 林晓, who is needed next.
  await tap('重置')
  await tap('设为主账号', { near: '林晓' })
  await see('是否将此用户设置为主账号, 是否继续?')
  // Nobody can leave before the answer. Who closes the message by the back key is logged out, too.
  await askSandbox('next', { command: 'user_set_main', slow: 60_000 })
  const sent = sentWith('user_set_main')
  await tap('确定')
  // The back key must come after the request has gone out. Before that it would test the open
  // question, not the waiting.
  await expect.poll(() => sent.length).toBe(1)
  await back()
  await see('正在处理，请稍候', '设为主账号')
  await askSandbox('hurry')
  await see('设置成功，请重新登录！')
  await back()
  await see('欢迎来到翠岚汇！')
})
