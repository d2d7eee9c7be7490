/*
 * Draws auction papers as SVG pictures and hands them out as attachments. The two notices are made
 * from a session each time they are asked for, while the bidding terms are fixed. All go through
 * paper(), which stores a sheet only if the same content hasn't been stored before.
 */
import dayjs from 'dayjs'
import type { SysAttachment } from '../src/api/records/attachment.ts'
import { inXml, svg } from './pictures.ts'
import type { Session } from './world/auctions.ts'
import { keepPicture } from './world/files.ts'

/** The pictures made so far, by their content: each is stored only once. */
const papers = new Map<string, SysAttachment>()

/** Draws a sheet of paper. */
function paper(
  title: string,
  [width, height]: [width: number, height: number],
  lines: string[],
  signer: string,
): SysAttachment {
  // Lines are 52 apart and don't wrap. The longest notice has 8 of them, so its last is at 190 + 7
  // * 52 = 554, above the signer at 720 - 70 = 650. That is why the notices list at most 5 lots.
  const rows = lines
    .map((line, index) => `<text x="60" y="${190 + index * 52}" font-size="24">${inXml(line)}</text>`)
    .join('')
  // The title goes in without inXml(), so it must hold no XML characters.
  const content = svg(
    width,
    height,
    `<path fill="#fffdf8" d="M0 0h${width}v${height}H0z"/>
    <path fill="none" stroke="#b3312a" stroke-width="4" d="M24 24h${width - 48}v${height - 48}H24z"/>
    <text x="${width / 2}" y="110" font-size="44" font-weight="700" text-anchor="middle" fill="#b3312a">${title}</text>${rows}
    <text x="${width - 60}" y="${height - 70}" font-size="24" text-anchor="end">${inXml(signer)}</text>`,
  )
  // The whole SVG is the key: a session whose texts have changed gets a new picture, an unchanged
  // one its old attachment.
  const known = papers.get(content) ?? keepPicture(`${title}.svg`, content)
  papers.set(content, known)
  return known
}

const at = (time: number) => dayjs(time).format('YYYY年M月D日 HH:mm')

/** The notice before an auction, in landscape format. */
export const noticeOf = ({
  terms,
  code,
  owner,
  auctionCompany,
  beginTime,
  signUpEndTime,
  signUpDeposit,
  lots,
}: Session): SysAttachment =>
  paper(
    '竞卖公告',
    [1300, 720],
    [
      `场次：${terms.auctionSessionName}（${code}）`,
      `受${owner.name}委托，定于${at(beginTime)}公开竞卖以下标的：`,
      ...lots
        .slice(0, 5)
        .map(({ breed, spec, weight, weightUnit }, index) => `${index + 1}. ${breed} ${spec}，${weight}${weightUnit}`),
      `报名截止：${at(signUpEndTime)}，保证金：${signUpDeposit ? `${signUpDeposit}元` : '无'}`,
    ],
    (auctionCompany ?? owner).name,
  )

/** The notice after an auction: what was sold, and to whom, unless the session hides that. */
export const dealNoticeOf = ({ terms, code, owner, auctionCompany, lots }: Session): SysAttachment =>
  paper(
    '成交公告',
    [720, 720],
    [
      `场次：${terms.auctionSessionName}`,
      `编号：${code}`,
      ...lots
        .filter(({ bids }) => bids.length)
        .slice(0, 5)
        .map(({ breed, bids: [{ by }] }) => `${breed}：${terms.publicityWinBidMemeber ? '已成交' : by.name}`),
    ],
    (auctionCompany ?? owner).name,
  )

/**
 * Drawn once, when the module loads.
 */
export const biddingTerms = paper(
  '竞价须知',
  [720, 1000],
  [
    '一、竞买人须为已认证企业，并在截止前报名。',
    '二、需缴纳保证金的场次，缴纳后报名生效。',
    '三、未中标的，保证金在场次结束后退回。',
    '四、出价不可撤回，以平台收到的时间为准。',
    '五、临近结束有新出价的，结束时间顺延。',
    '六、标的按现状交付，请在预展期间看货。',
    '七、中标后应按期签约、付款、提货，',
    '逾期的按违约处理，保证金不予退还。',
  ],
  '翠岚汇',
)
