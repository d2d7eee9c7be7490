import { expect, test, vi } from 'vitest'
import { currentToast, toast, toastAfter } from './feedback'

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
  vi.useRealTimers()
})
