import { open, page, read, see, tap } from './support.ts'

/** Waits until the rules are there, and have been read for long enough. */
export async function readRules(): Promise<void> {
  await page.getByAltText('竞价须知').waitFor()
  await read('竞价须知')
}

/** Signs up for a session from the hall, without waiting for the answer. */
export async function signUp(session: string): Promise<void> {
  await open('pages/AuctionCenter/index')
  await tap('我要报名', { near: session })
  await tap('立即报名')
  await tap('确定')
  await readRules()
  await tap('同意并继续')
}

/** Pays the deposit. It takes effect at once, before the bank has reported it. */
export async function payDeposit(): Promise<void> {
  await see('竞拍保证金缴纳')
  await tap('提交')
  await tap('确定')
  await see('竞拍保证金缴纳指令已发出')
}
