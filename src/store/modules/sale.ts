import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { portalApi } from '@/api/portalApi'

export const useSaleStore = defineStore('sale', () => {
  const cartNum = shallowRef(0)

  async function getCartNum(): Promise<void> {
    const { code, data } = await portalApi.shopping_cart_num()
    if (code === 200) cartNum.value = Number(data)
  }

  return { cartNum, getCartNum }
})
