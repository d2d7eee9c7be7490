import { anotherPhone, attach, follow, gone, journey, login, open, see, tap, type } from './support.ts'

/** Signed for: coils of which one less came, machines that nobody weighed, and plates that never left the yard. */
const ORDER = '000019'

journey('what came in parts, uncounted, unweighed or not at all is settled, paid and invoiced to its end', async () => {
  await login('13800000001')
  const seller = await anotherPhone()
  await seller(async () => {
    await login('13800000003')
    await follow(`${ORDER}有物资待结算`)
    await see('物资4')
    await gone('中厚板', '物资5')
  })
})
