/** What a status means: it waits for somebody, is done, has failed, or is over. It decides the colour. */
export type Tone = 'waits' | 'good' | 'bad' | 'past'

const TONES: [RegExp, Tone][] = [
  [/待审核$|审核中$/, 'waits'],
  [/失败|驳回|拒绝|不通过|未通过|逾期|违约|淘汰/, 'bad'],
  [/作废|关闭|取消|撤销|撤回|终止|过期|失效|注销|流拍|流标|结束|停用|禁用|下架|已读/, 'past'],
  [/待|未|部分|中$/, 'waits'],
]

export const toneOf = (status: string): Tone => TONES.find(([words]) => words.test(status))?.[1] ?? 'good'
