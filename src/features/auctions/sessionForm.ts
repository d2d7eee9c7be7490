/*
 * Turns a session into form data and form data into a request, and lists the checks in between.
 * `newSession` or `storedSession` builds the `SessionData`, whose lots come from `newLot`,
 * `copyOfLot` or `storedLot`. `sessionRequest` later swaps the attachment lists of the lots for
 * ids and adds labels for the flags. A stored 0 for weight, estimate, company or enrolment number
 * becomes an empty text on the way in, so that it counts as missing. `sessionChecks` depends on
 * the data as well as the mode, so its list must be built again when the data change.
 */
import dayjs from 'dayjs'
import { partOf } from '@/api/inForm'
import type { CompanyFound, CompanyUser } from '@/api/commands/lookups'
import type { AuctionSession, LotForm, SessionDish, SessionForm, SessionMember } from '@/api/records/auction'
import type { UserRecord } from '@/api/records/user'
import { type Attachments, useAttachments } from '@/composables/useAttachments'
import { type Check, inRows } from '@/composables/useForm'
import { CONFIRM_TYPE_OPTIONS } from '@/config/appConfig'
import { options } from '@/config/option'
import { amountChecks, fieldChecks, isDecimal, isNumber, isZeroAmount, validZero } from '@/util/pcValidate'
import { platformNow } from '@/util/platformTime'
import { getLabelName, toFixed } from '@/util/utils'

/** A new session, a draft to change, or a failed session to start again. */
export type SessionMode = 'new' | 'change' | 'restart'

/**
 * Under these keys `SessionDish` has a stored file, but `LotRow` an attachment list.
 */
type LotFile = 'estimateAttachment' | 'ownershipMaterialAttachment' | 'approvalMaterialAttachment'
/** Amounts as they were typed, or stored. */
type Figure = string | number

/** A lot on the form. A stored lot also keeps the fields that the form doesn't show. */
export type LotRow = Omit<
  SessionDish,
  'id' | 'weight' | 'weightUnit' | 'estimatePrice' | 'startPrice' | 'priceRange' | LotFile
> &
  Record<LotFile, Attachments> & {
    /**
     * Missing on a lot from `newLot`; a stored lot brings its own.
     */
    id?: number
    weight?: Figure
    weightUnit: string
    /**
     * A stored 2600.5 is shown as '2600.50', and a stored 0 as an empty text.
     */
    estimatePrice: string
    startPrice: string
    priceRange?: Figure
  }

/** A company that may bid in a directed session, with the users that the platform has added. Send them back. */
export interface MemberRow extends SessionMember {
  /**
   * For a stored member this starts with one user, made of its userId and userName.
   */
  userList: Partial<CompanyUser>[]
}

interface SessionData extends Pick<
  AuctionSession,
  | 'auctionSessionName'
  | 'auctionCompanyName'
  | 'isSpecify'
  | 'remind'
  | 'publicityStartPrice'
  | 'publicityWinBidMemeber'
  | 'publicityBidPrice'
  | 'auctionContacts'
  | 'auctionMobile'
  | 'previewTimeBegin'
  | 'previewTimeEnd'
  | 'previewAddress'
> {
  auctionCompanyId: number | ''
  /**
   * Empty until given. A stored 0 is emptied too, so the check for a missing number reports it.
   */
  startAuctionEnrollNum: Figure
  attachments: Attachments
  itemList: LotRow[]
  memberList: MemberRow[]
}

// The first content of the form

const filesOf = (stored: (name: LotFile) => Parameters<typeof useAttachments>[1]): Record<LotFile, Attachments> => ({
  estimateAttachment: useAttachments({ maxCount: 1, maxMegabytes: 5 }, stored('estimateAttachment')),
  ownershipMaterialAttachment: useAttachments({ maxCount: 1, maxMegabytes: 10 }, stored('ownershipMaterialAttachment')),
  approvalMaterialAttachment: useAttachments({ maxCount: 1, maxMegabytes: 10 }, stored('approvalMaterialAttachment')),
})

/**
 * deliveryType has no first value, so its check fails until the user chooses one. dishType starts
 * at 0, which makes the weight mandatory. The attachment lists are made anew on each call, so two
 * new lots don't share one.
 */
export const newLot = (): LotRow => ({
  breed: '',
  grandBreed: '',
  spec: '',
  sellerMaterialName: '',
  deliveryCity: '',
  weight: '',
  weightUnit: '吨',
  dishType: 0,
  deliveryDeadlineNote: '',
  estimatePrice: '',
  startPrice: '',
  priceRange: '',
  remark: '',
  subject: '',
  ...filesOf(() => []),
})

/** The copy has the same files, also those that are still being uploaded. */
export const copyOfLot = (lot: LotRow): LotRow => ({ ...lot, ...filesOf(name => lot[name].items) })

/** The platform stores a missing number as 0. */
const storedLot = (lot: SessionDish): LotRow => ({
  ...lot,
  weight: lot.weight || '',
  weightUnit: lot.weightUnit ?? '吨',
  estimatePrice: lot.estimatePrice ? toFixed(lot.estimatePrice) : '',
  startPrice: toFixed(lot.startPrice),
  ...filesOf(name => {
    // There is at most one stored file of each kind. Null and undefined both give an empty list.
    const file = lot[name]
    return file ? [file] : []
  }),
})

/**
 * The default value only catches undefined; `?? []` is needed for a stored null.
 */
const sessionFiles = (stored: AuctionSession['sysAttachmentList'] = []) =>
  useAttachments({ maxCount: 5, maxMegabytes: 10 }, stored ?? [])

/**
 * The user is entered as the contact, and can be replaced. isSpecify 1 means no, so the empty
 * member list passes, while the three publicity flags start at 0, which means yes. One blank lot
 * is there from the start.
 */
export const newSession = ({ userName = '', mobile = '' }: Partial<UserRecord>): SessionData => ({
  auctionSessionName: '',
  auctionCompanyId: '',
  auctionCompanyName: '',
  isSpecify: 1,
  startAuctionEnrollNum: '',
  remind: '',
  publicityStartPrice: 0,
  publicityWinBidMemeber: 0,
  publicityBidPrice: 0,
  auctionContacts: userName,
  auctionMobile: mobile,
  previewTimeBegin: undefined,
  previewTimeEnd: undefined,
  previewAddress: '',
  attachments: sessionFiles(),
  itemList: [newLot()],
  memberList: [],
})

/**
 * Missing lots or members give empty lists. Id, code and delay period aren't picked here:
 * `sessionRequest` reads them from the stored session, so it must be given the same one again.
 */
export const storedSession = (session: AuctionSession): SessionData =>
  partOf(session, {
    auctionSessionName: session.auctionSessionName,
    auctionCompanyId: session.auctionCompanyId || '',
    auctionCompanyName: session.auctionCompanyName,
    isSpecify: session.isSpecify,
    startAuctionEnrollNum: session.startAuctionEnrollNum || '',
    remind: session.remind,
    publicityStartPrice: session.publicityStartPrice,
    publicityWinBidMemeber: session.publicityWinBidMemeber,
    publicityBidPrice: session.publicityBidPrice,
    auctionContacts: session.auctionContacts,
    auctionMobile: session.auctionMobile,
    previewTimeBegin: session.previewTimeBegin,
    previewTimeEnd: session.previewTimeEnd,
    previewAddress: session.previewAddress,
    attachments: sessionFiles(session.sysAttachmentList),
    itemList: (session.auctionDishList ?? []).map(storedLot),
    memberList: (session.auctionSessionSpecifyCompanyList ?? []).map(member => ({
      ...member,
      userList: [{ id: member.userId, name: member.userName }],
    })),
  })

/** Fills in address and contact of the chosen company, or clears them. */
export function takeCompany(member: MemberRow, company: CompanyFound | ''): void {
  // An empty text means no company. All these names are then undefined, and Object.assign writes
  // undefined over the old values, which is what clears the member. userList stays as it was.
  const { companyId, companyName, address, operatorId, operator, operatorMobile, businessScope } = company || {}
  Object.assign(member, {
    companyId,
    companyName,
    address,
    userId: operatorId,
    userName: operator,
    userPhone: operatorMobile,
    businessScope,
  })
}

// What is sent

/** Trap: in all flags of a session, 0 means yes and 1 means no. */
const yesOrNo = (flag: number | undefined): string => getLabelName(flag === 1 ? 1 : 0, CONFIRM_TYPE_OPTIONS)

/**
 * Maps the stored number to the label that is sent: 5 gives '5分钟/次'.
 */
const DELAYS = options(['1分钟/次', 1], ['3分钟/次', 3], ['5分钟/次', 5], ['10分钟/次', 10])

/**
 * Taking the three lists out of the row keeps them from being sent along with `...lot`. The id
 * fields aren't all named after their lists: ownershipMaterialAttachment becomes
 * ownershipMaterialId. Fields that the form doesn't show go back unchanged.
 */
const lotRequest = ({
  estimateAttachment,
  ownershipMaterialAttachment,
  approvalMaterialAttachment,
  ...lot
}: LotRow): LotForm => ({
  ...lot,
  estimateAttachmentId: estimateAttachment.ids,
  ownershipMaterialId: ownershipMaterialAttachment.ids,
  approvalMaterialId: approvalMaterialAttachment.ids,
})

/** The data to send. A stored session keeps its id and code. */
export function sessionRequest(
  { itemList, memberList, attachments, ...terms }: SessionData,
  stored?: AuctionSession,
): SessionForm {
  // The labels are derived from the flags on each call, so the two can't disagree. Only a stored
  // session sends a delay label. Members are sent only if isSpecify is 0; otherwise the key is
  // left out, even if rows remain on the form.
  return {
    ...terms,
    id: stored?.id ?? '',
    auctionSessionCode: stored?.auctionSessionCode ?? '',
    isSpecifyName: yesOrNo(terms.isSpecify),
    publicityStartPriceName: yesOrNo(terms.publicityStartPrice),
    publicityWinBidMemeberName: yesOrNo(terms.publicityWinBidMemeber),
    publicityBidPriceName: yesOrNo(terms.publicityBidPrice),
    ...(stored && { delayPeriodName: getLabelName(stored.delayPeriod, DELAYS) }),
    attachments: attachments.items.map(file => partOf(file, { id: file.id, name: file.name, path: file.path })),
    attachs: attachments.ids,
    auctionDishList: itemList.map(lotRequest),
    ...(terms.isSpecify === 0 && { auctionSessionSpecifyCompanyList: memberList }),
  }
}

// Checks

export const lacksValuation = ({ estimatePrice, estimateAttachment }: LotRow): boolean =>
  !!estimatePrice && !estimateAttachment.items.length
export const VALUATION_MISSING = '请上传评估附件'

/**
 * A function of the row, because the row decides what is mandatory: dishType 0 needs a weight, and
 * an estimate needs its file. With dishType 1 an empty weight passes, but one that is given must
 * still have the right format. Order counts, as the first failure is reported: a missing value
 * comes before a wrong format.
 */
const lotChecks =
  (mode: SessionMode) =>
  ({ dishType, estimatePrice }: LotRow): readonly Check<LotRow>[] => [
    ['breed', '请选择品名'],
    ['spec', '请输入规格'],
    ['sellerMaterialName', '请选择卖家料场'],
    ['sellerMaterialName', '最多输入15位', ({ sellerMaterialName = '' }) => sellerMaterialName.length > 15],
    ['deliveryCity', '请选择发货地'],
    ...(dishType === 0 ? ([['weight', '请输入重量']] satisfies Check<LotRow>[]) : []),
    ['weight', '重量请保留6位正整数,4位小数', ({ weight }) => !isDecimal(weight, 6, 4)],
    ['weight', '重量不能为0', ({ weight }) => isZeroAmount(weight)],
    ['dishType', '请选择报盘方式'],
    ['deliveryType', '请选择提货方式'],
    ['deliveryDeadlineNote', '请输入交货期限'],
    ...amountChecks('estimatePrice', 13),
    // When a failed session is started again, no files can be added to its lots.
    ...(estimatePrice && mode !== 'restart'
      ? ([['estimateAttachment', VALUATION_MISSING]] satisfies Check<LotRow>[])
      : []),
    ['ownershipMaterialAttachment', '请上传所有权证明材料'],
    ['startPrice', '请输入起拍价'],
    ...amountChecks('startPrice', 13),
    ['priceRange', '请输入加价幅度'],
    ...amountChecks('priceRange', 6),
  ]

/**
 * Counts calendar days, whatever the time of day: from day 1 at 18:00 to day 3 at 09:00 is 2,
 * where full 24 hours would give 1. dayjs reads undefined as the present moment, so missing ends
 * must be checked before this.
 */
const previewDays = ({ previewTimeBegin, previewTimeEnd }: SessionData) =>
  dayjs(previewTimeEnd).startOf('day').diff(dayjs(previewTimeBegin).startOf('day'), 'day')

/** Only for a question: the platform may take it. */
export const isPreviewOver = ({ previewTimeEnd }: Pick<SessionData, 'previewTimeEnd'>): boolean =>
  dayjs(previewTimeEnd).isBefore(platformNow())

/**
 * Both ends of the preview are reported under previewTimeBegin, and the length comes after them
 * because it needs both. Members are checked only in a directed session, so rows left over from an
 * earlier choice don't block the form. The lots come last, each with the checks that suit its own
 * values.
 */
export const sessionChecks = (data: SessionData, mode: SessionMode): Check<SessionData>[] => [
  ...(mode === 'restart'
    ? []
    : ([
        ['auctionSessionName', '场次名称不能为空'],
        ['startAuctionEnrollNum', '起拍报名数不能为空'],
        ...fieldChecks('startAuctionEnrollNum', isNumber),
        ...fieldChecks('startAuctionEnrollNum', validZero),
      ] satisfies Check<SessionData>[])),
  ['auctionContacts', '请输入联系人'],
  ['auctionMobile', '请输入联系方式'],
  ['previewTimeBegin', '请选择预展时间'],
  ['previewTimeBegin', '请选择预展时间', form => !form.previewTimeEnd],
  ['previewTimeBegin', '周期不得低于2日', form => previewDays(form) < 2],
  ['previewAddress', '预展地点不能为空'],
  ['attachments', '请上传附件'],
  ...(data.isSpecify === 0 ? inRows(data, 'memberList', [['companyName', '请选择会员']]) : []),
  ...inRows(data, 'itemList', lotChecks(mode)),
]
