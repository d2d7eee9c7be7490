/*
 * Keeps the cart's number for the pages; of several requests only the newest may write it.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'

export const useSaleStore = defineStore('sale', () => {
  const cartNum = ref(0)
  let question = 0

  async function getCartNum(): Promise<void> {
    const mine = ++question
    const answer = await quietly(portalApi).shopping_cart_num().catch(ignoreRefusal)
    // Without an answer the old number stays; an answer without data counts as 0.
    if (answer && mine === question) cartNum.value = answer.data ?? 0
  }

  return { cartNum, getCartNum }
})
