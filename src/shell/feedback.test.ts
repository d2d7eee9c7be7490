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
  vi.useRealTimers()
})
