import { expect, test, vi } from 'vitest'
import { ask, currentToast, endReading, question, toast, toastAfter } from './feedback'

test('what the user isn’t waiting for comes after what he has to read', () => {
  vi.useFakeTimers()
  toast('未收到平台答复，请核对后再操作')
  toastAfter('网络错误')
  vi.advanceTimersByTime(1000)
  toast('库存不足')
  vi.advanceTimersByTime(1900)
  expect(currentToast.value?.text).toBe('库存不足')
  vi.advanceTimersByTime(200)
  expect(currentToast.value?.text).toBe('网络错误')

  // A long text stays longer.
  const long = '您的公司有一笔履约金尚未缴纳，请先缴纳履约金，再提交新的订单'
  toast(long)
  toastAfter('网络错误')
  vi.advanceTimersByTime(4000)
  expect(currentToast.value?.text).toBe(long)

  // What a later message says, too, doesn't come a second time.
  toast('关闭订单：网络错误')
  endReading()
  toast('订单关闭完成')
  vi.advanceTimersByTime(10_000)
  expect(currentToast.value?.text).toBe('订单关闭完成')
  toast(long)
  endReading()
  toastAfter('加载失败')
  expect(currentToast.value?.text, 'after a tap').toBe('加载失败')

  // Two cards that don't load for the same reason say so once.
  toastAfter('加载失败')
  const shown = currentToast.value
  vi.advanceTimersByTime(10_000)
  expect(currentToast.value).toBe(shown)
  vi.useRealTimers()
})

test.each([
  ['是否确认取消关注？', '不取消'],
  ['是否确认发货?', '取消'],
])('who doesn’t want to is sure of the button: %s %s', (text, no) => {
  void ask(text)
  expect(question.value?.cancelText).toBe(no)
  question.value?.answer(false)
})
