import { openOutside } from './browser'

/** Opens the phone's dialler with a number. The user starts the call. */
export const dial = (number: string): Promise<void> => openOutside(`tel:${number.replace(/[^\d+]/g, '')}`)
