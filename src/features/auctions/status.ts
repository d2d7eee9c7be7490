import { options } from '@/config/option'

/** `status` of a session, as bidders see it. */
export const sessionStatus = {
  waits: 2,
  runs: 3,
  paused: 5,
  passing: 8,
  failed: 9,
  dealt: 10,
  changing: 21,
  ending: 31,
  ended: 99,
} as const

const { passing, failed, dealt, ended } = sessionStatus
/** Whether no more bids count. */
export const isOver = (status: number | undefined): boolean =>
  status === passing || status === failed || status === dealt || status === ended

/** The labels in running auctions. */
export const liveStatusTexts = options(
  ['待开始', sessionStatus.waits],
  ['进行中', sessionStatus.runs],
  ['暂停中', sessionStatus.paused],
  ['已结束', sessionStatus.passing],
  ['已流拍', sessionStatus.failed],
  ['已结束', sessionStatus.dealt],
  ['变更审核中', sessionStatus.changing],
  ['终止审核中', sessionStatus.ending],
  ['已终止', sessionStatus.ended],
)

/** "03时 59分 12秒", with the days before it if there are any. */
export function countdownText(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  const parts = [
    [Math.floor(seconds / 86_400), '天'],
    [Math.floor(seconds / 3600) % 24, '时'],
    [Math.floor(seconds / 60) % 60, '分'],
    [seconds % 60, '秒'],
  ]
  return parts
    .slice(parts[0][0] ? 0 : 1)
    .map(([count, unit]) => `${String(count).padStart(2, '0')}${unit}`)
    .join(' ')
}
