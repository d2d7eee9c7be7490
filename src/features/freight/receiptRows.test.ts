/*
 * Follows a receipt from the stored record to the form row, through the checks, and back to what
 * is sent. One recorded row is built at load and shared by the tests, so a test that needs
 * pictures or changes the row works on a copy. The last test depends on its order: it sends the
 * row before another vehicle is put into it.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { firstWrong } from '@/composables/useForm'
import { receiptChecks, receiptRow, type ReceiptRow, receiptToSend, takeCarrier, withoutReceipt } from './receiptRows'

const [start, end] = ['2027-01-01 08:00:00', '2027-01-02 16:30:00']
const recorded = receiptRow({
  vehicleNo: '鄂A6128',
  driver: '丁海洋',
  idCard: '42010719830622017X',
  phone: '13900006200',
  vehicleColour: '2',
  deliveryWeight: 32.1,
  transportWeight: 32.05,
  startTime: dayjs(start).valueOf(),
  endTime: dayjs(end).valueOf(),
  sysAttachment: [{ id: 5, path: '/5.png' }],
})
/**
 * The spread alone would share the attachments object with `recorded`, and setting pictures would
 * fill both. A new one keeps `recorded` without pictures, as the last test expects.
 */
const withPicture = () => {
  const row = { ...recorded, attachmentId: receiptRow().attachmentId }
  row.attachmentId.set([
    { id: 8, path: '/8.png' },
    { id: 9, path: '/9.png' },
  ])
  return row
}

// An empty identity number passes, a wrong one doesn't. Slag may be 0 or as much as the net weight
// of 32.05. The times are compared as texts, which works because year, month and day come first at
// fixed width.
test.each<[Partial<ReceiptRow>, string | undefined]>([
  [{}, undefined],
  [{ cardNumber: '', transportCinderWeight: '0' }, undefined],
  [{ vehicleNo: '' }, '请选择车牌号'],
  [{ deliveryWeight: '' }, '请输入发货磅单净重'],
  [{ deliveryWeight: '0' }, '发货磅单净重不能为0'],
  [{ transportWeight: '1.23456' }, '请保留7位正整数,4位小数'],
  [{ transportCinderWeight: '' }, '请输入收货磅单扣渣'],
  [{ transportCinderWeight: '32.05' }, undefined],
  [{ cardNumber: '1' }, '请输入正确的身份证号码'],
  [{ startTime: '' }, '起始运输时间不能为空'],
  [{ startTime: end, endTime: start }, '起始运输时间不能大于送达时间'],
  [{ endTime: '' }, '送达时间不能为空'],
])('a receipt with %o says %s', (change, text) => {
  expect(firstWrong({ ...withPicture(), ...change }, receiptChecks)?.text).toBe(text)
})

test('who has no receipt is named', () => {
  const vehicles = [{ vehicleNo: '鄂A6128' }, { vehicleNo: '鄂A6102挂' }]
  // Only vehicles are walked through, so the row of 鄂A6115挂, which matches none of them, has no
  // effect.
  expect(withoutReceipt([{ vehicleNo: '鄂A6128' }, { vehicleNo: '鄂A6115挂' }], vehicles)).toEqual(['鄂A6102挂'])
})

test('what was recorded goes out again with new pictures, and another vehicle brings its driver and none of them', () => {
  expect(firstWrong(recorded, receiptChecks)?.text).toBe('请上传附件')
  const row = withPicture()
  expect(receiptToSend(row)).toEqual({
    vehicleNo: '鄂A6128',
    driver: '丁海洋',
    idCard: '42010719830622017X',
    phone: '13900006200',
    vehicleColour: '2',
    deliveryWeight: '32.1',
    transportWeight: '32.05',
    transportCinderWeight: '0',
    startTime: dayjs(start).valueOf(),
    endTime: dayjs(end).valueOf(),
    attachmentId: '8,9',
  })
  // Changes `row` in place: the weights stay, the pictures go.
  takeCarrier(row, {
    id: 1,
    vehicleNo: '鄂A6102挂',
    driver: '佟国庆',
    idCard: '42010719830622037X',
    phone: '13900006201',
    vehicleColour: '1',
  })
  expect(row).toMatchObject({
    vehicleNo: '鄂A6102挂',
    driver: '佟国庆',
    cardNumber: '42010719830622037X',
    phone: '13900006201',
    deliveryWeight: '32.1',
  })
  expect(firstWrong(row, receiptChecks)?.text).toBe('请上传附件')
})
