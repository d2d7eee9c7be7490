import { options } from '@/config/option'

/** How far a session is, as far as bidders are concerned. */
export const sessionStatus = { waits: 2, runs: 3, paused: 5, passing: 8, failed: 9, dealt: 10, changing: 21 } as const

/** As running auctions show it. */
export const liveStatusTexts = options(
  ['待开始', sessionStatus.waits], ['进行中', sessionStatus.runs], ['暂停中', sessionStatus.paused], ['已结束', sessionStatus.passing],
  ['已流拍', sessionStatus.failed], ['已结束', sessionStatus.dealt], ['变更审核中', sessionStatus.changing],
)
