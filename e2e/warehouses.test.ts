/*
 * Walks through a company's own records, its warehouses and its suppliers, from adding to
 * deleting. The warehouse journey carries one yard through creation, use in a purchase, renaming,
 * filtering and deletion, so its steps build on each other. The supplier journey ends by logging
 * in as the added supplier, whose customer is the company of the first login. Lists returned by
 * sentWith are requested before the action and read after it, once the page shows the result.
 */
import { expect } from 'vitest'
import {
  askSandbox,
  back,
  chooseRegion,
  giveUp,
  gone,
  journey,
  login,
  open,
  page,
  see,
  sentWith,
  tap,
  type,
} from './support.ts'

/**
 * Returns a locator and ticks nothing by itself; callers add tap().
 */
const tick = (name: string) => page.getByRole('checkbox', { name: `选择${name}` })

journey('a company keeps its warehouses, and finds them wherever a yard is asked for', async () => {
  await login('13800000001')
  await tap('资源商城')
  await tap('仓库')
  await see('桥林堆场')
  await tap('关闭')
  await tap('我的')
  await tap('我的仓库')
  await see('江宁一厂料场', '所在地：江苏省南京市江宁区', '详细地址：青禾路18号', '操作人：陈立')
  await gone('唐山丰润库')
  await tap('批量删除')
  await see('至少勾选一项')

  await tap('新增')
  await see('新增仓库')
  await tap('确认')
  await see('请输入料场名称')
  await type('料场名称', '滨江一号仓')
  await tap('确认')
  await see('请选择所在地')
  await chooseRegion('所在地', ['江苏省', '无锡市', '惠山区'])
  await type('详细地址', '洛社镇新雅路77号')
  // It is carried out, but the answer is lost.
  await askSandbox('next', { command: 'save_warehouse_address', silent: true, after: true })
  await tap('确认')
  await see('仓库可能已经保存')
  await tap('去查看')
  await see('我的仓库', '滨江一号仓', '所在地：江苏省无锡市惠山区')
  // A retry after the lost answer could have saved the yard twice, which would give 2 here.
  // count() doesn't wait, so the heading has to be seen first.
  expect(await page.getByRole('heading', { name: '滨江一号仓' }).count()).toBe(1)

  // The filled-in form still lies behind the list, so it has to be given up before the list can be
  // left.
  await back()
  await see('新增仓库')
  await giveUp()
  await see('我的仓库')
  await back()
  await tap('资源商城')
  await tap('仓库')
  await see('滨江一号仓')
  await open('pages/buyerCenter/publishPurchase/add')
  await tap('选择买家料场')
  await tap('滨江一号仓')
  // The purchase shows region and street joined: 江苏省无锡市惠山区 followed by 洛社镇新雅路77号.
  await see('江苏省无锡市惠山区洛社镇新雅路77号')

  await open('pages/storeManage/index')
  await tap('编辑', { near: '滨江一号仓' })
  await see('修改仓库')
  // Opens the picker just to see the saved district, then closes it; the region must survive the
  // renaming below.
  await tap('所在地')
  await see('惠山区')
  await tap('关闭')
  await type('料场名称', '滨江二号仓')
  await tap('确认')
  await see('修改成功', '我的仓库', '滨江二号仓', '所在地：江苏省无锡市惠山区')
  await gone('滨江一号仓')

  // A yard of the unattended system can't be deleted.
  await tap('删除', { near: '江宁一厂料场' })
  await see('仓库已对接无人值守系统，不支持删除')
  // Ticking this yard has no effect on the selection, so bulk deletion still asks for at least
  // one.
  await tick('江宁一厂料场').tap()
  await tap('批量删除')
  await see('至少勾选一项')
  await tap('编辑', { near: '江宁一厂料场' })
  await see('修改仓库')
  // A bare readonly attribute reads as an empty string and a missing one as null, hence the
  // comparison with null.
  expect(await page.getByLabel('料场名称').getAttribute('readonly')).not.toBeNull()
  const changed = sentWith('update_warehouse_address')
  // The typed address repeats the region and contains a line break. What is sent has lost the
  // region, and the break has become a space: 青禾路20 3号门.
  await type('详细地址', '江苏省南京市江宁区青禾路20\n3号门')
  await tap('确认')
  await see('修改成功', '我的仓库', '江宁一厂料场', '详细地址：青禾路20 3号门')
  expect(changed).toMatchObject([{ address: '青禾路20 3号门' }])

  const searches = sentWith('page_warehouse_address')
  await tap('筛选')
  await chooseRegion('所在地', ['江苏省', '南京市', '浦口区'])
  await tap('查询')
  await gone('江宁一厂料场', '滨江二号仓')
  await see('桥林堆场')
  // pop() takes the latest search off the list, so the next pop() can't return this one.
  expect(searches.pop()).toMatchObject({
    name: '',
    province: '江苏省',
    city: '南京市',
    area: '浦口区',
    location: '江苏省南京市浦口区',
    pageNo: 1,
  })
  await tap('筛选')
  await tap('重置')
  await see('滨江二号仓')
  // Unlike toMatchObject, toEqual fails on extra keys, so a location left over from the filter
  // would show up here.
  expect(searches.pop()).toEqual({ name: '', province: '', city: '', area: '', pageNo: 1, pageSize: 10 })

  await tick('滨江二号仓').tap()
  await tick('桥林堆场').tap()
  await tap('批量删除')
  await see('是否删除对应仓库？')
  await tap('确定')
  await see('删除成功', '江宁一厂料场')
  await gone('滨江二号仓', '桥林堆场')
})

journey('a general taxpayer finds a supplier by phone number, who then has a customer', async () => {
  await login('13800000001')
  await tap('我的')
  await tap('我的供应商')
  await see('汇顺再生资源服务有限公司', '会员角色：简易征收户', '联系人：苏颖', '旧港物资回收站', '已失效')
  await gone('顺来废旧金属回收有限公司')
  await tap('新增')
  await see('新增供应商')
  const added = sentWith('add_simple_proxy_user')
  await tap('提交')
  await see('请输入联系方式')

  await askSandbox('next', { command: 'company_list', code: 500, mess: '系统繁忙' })
  await type('联系方式', '13800000070')
  await see('系统繁忙')
  await tap('查询失败，点击重试')
  await see('顺来废旧金属回收有限公司', '周敏', '江苏省南京市栖霞区顺来路21号', '91320113MA1SL0070E')

  // Another number clears the company that was found before, also if it finds none.
  for (const number of ['13899999999', '13800000003']) {
    await type('联系方式', number)
    await see('未查询到对应卖家')
    await gone('顺来废旧金属回收有限公司', '周敏')
    await tap('提交')
    await see('供应商名称不能为空')
  }
  // The failed submissions above must have sent nothing, which also leaves the list empty for the
  // exact comparison at the end.
  expect(added).toEqual([])

  // A refusal for lack of permission offers no reload, whereas the server error further down does.
  await askSandbox('next', { command: 'user_page', code: 403 })
  await type('联系方式', '13800000070')
  await see('周敏')
  await tap('联系人')
  await see('您的公司未分配此权限给您')
  await gone('重新加载')
  await tap('关闭')
  // The same number is typed again below, so emptying the field makes that a change.
  await type('联系方式', '')

  // Two users of the company have the same name, and the tapped one is chosen.
  await askSandbox('next', { command: 'user_page', code: 500, mess: '系统繁忙' })
  await type('联系方式', '13800000070')
  await see('系统繁忙', '周敏')
  await tap('联系人')
  // Starts listening before the tap, or a quick response could be missed. It is awaited after the
  // tap, since waiting here would block the request it waits for.
  const users = page.waitForResponse(response => response.request().postDataJSON()?.command === 'user_page')
  await tap('重新加载')
  const {
    data: { list },
  } = await (await users).json()
  // nth() counts from 0, so this is the second 周敏 and must match list[1] in the response.
  await page.getByRole('dialog').getByText('周敏').nth(1).tap()
  await tap('提交')
  await see('新增供应商成功', '我的供应商', '顺来废旧金属回收有限公司')
  expect(added).toMatchObject([
    {
      companyName: '顺来废旧金属回收有限公司',
      userId: Number(list[1].id), // the platform may have sent it as a text
      userName: '周敏',
      mobile: list[1].mobile,
    },
  ])
  // Compared as text, so that both 4 and '4' pass.
  expect(String(added[0].roleType)).toBe('4')
  await back()
  await see('我的仓库')

  await login('13800000070')
  await tap('我的')
  await tap('我的客户')
  await see('青禾钢结构有限公司', '会员角色：一般纳税人', '正常', '联系人：陈立', '13800000001', '91320100MA1QH00013')
  await tap('筛选')
  await type('客户名称', '北岭')
  await tap('查询')
  await see('未找到结果')
  await tap('筛选')
  // The filter for 北岭 hides the customer, so it must be reset before there is anything to delete.
  await tap('重置')
  await tap('删除')
  await see('该客户信息将被删除?')
  await tap('确定')
  await see('删除成功！', '未找到结果')
})
