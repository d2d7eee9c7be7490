import { options } from '@/config/option'

/** The halls that can be searched. */
export const [SHOPS, GOODS, DEMANDS] = [0, 1, 2]
export const searchModes = options(['店铺', SHOPS], ['商品', GOODS], ['求购', DEMANDS])
