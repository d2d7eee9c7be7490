import { tap, type } from './support.ts'

/** Orders so many pieces of these goods at once from the mall, without waiting for the answer. */
export async function buy(spec: string, pieces: string): Promise<void> {
  await tap('资源商城')
  await type('0', pieces, { near: spec })
  await tap('去下单')
  await confirmOrder()
}

/** Enters a contact and confirms the order, without waiting for the answer. */
export async function confirmOrder(): Promise<void> {
  await tap('联系人')
  await tap('郑海(13900000100)')
  await tap('确定')
  await tap('确认开单')
  await tap('确定')
}

/** Applies for all that is left of the first line in this card, without waiting for the answer. */
export async function applyForPickUp(near: string): Promise<void> {
  await tap('申请提货', { near })
  await tap('选择物资1')
  await tap('申请提货')
  await tap('确定')
}
