import { options } from '@/config/option'

/** The statuses of a transfer of goods. There is no 2. */
export const statusListOpts = options(['待登记', 0], ['已登记', 1], ['已作废', 3])
