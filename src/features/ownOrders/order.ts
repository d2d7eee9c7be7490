import type { OwnOrder, OwnOrderLine, ParsedOrder } from '@/api/commands/ownOrders'
import { partOf } from '@/api/inForm'
import type { OrderHead } from '@/api/records/order'
import { deliveryTypeOpts, transportModeOpts } from '@/config/appConfig'
import type { Option } from '@/config/option'
import { totalOf } from '@/util/bigNumberHelpers'
import { filled } from '@/util/filled'
import { isEmpty } from '@/util/isEmpty'
import { getLabelName } from '@/util/utils'
import { linesAgain, linesToSend, recognisedLines } from './lines'

/** The form for an order without a listing. */
export type OrderForm = Omit<OwnOrder, Derived> & { lines: OwnOrderLine[] }

/** The fields that are added when the order is sent. */
type Derived =
  | 'deliveryTypeName'
  | 'transportModeName'
  | 'priceSetName'
  | 'transportCityName'
  | 'contactsText'
  | 'deliveryTemplateName'
  | 'sumNum'
  | 'weight'
  | 'sumAmt'
  | 'resourceList'
  | 'itemList'

export const newOrder = (): OrderForm => ({
  deliveryType: '',
  transportMode: '',
  priceSetId: '',
  transportCity: '',
  contacts: '',
  contactsMobile: '',
  contactId: '',
  deliveryTemplateId: '',
  transportDemandMessage: '',
  remark: '',
  confirmDeliveryType: '',
  confirmDeliveryTypeName: '',
  lines: [],
})

/** Fills the form from another order, to make a copy. Takes all its fields but the number. */
export function orderAgain({ orderCode: _, orderItemAOList, ...head }: OrderHead): OrderForm {
  const said = Object.entries(head).filter(([, value]) => value != null)
  return partOf(head, {
    ...newOrder(),
    ...Object.fromEntries(said),
    priceSetId: head.priceSetId || '',
    deliveryTemplateId: head.deliveryTemplateId || '',
    lines: linesAgain(orderItemAOList ?? []),
  })
}

/** The most characters that the platform reads at once. */
const READABLE = 1000

/** Cuts a long text between its lines. */
export function textParts(text: string): string[] {
  const parts = ['']
  for (const line of text.split('\n')) {
    const joined = [parts[parts.length - 1], line].filter(Boolean).join('\n')
    if (joined.length > READABLE) parts.push(line)
    else parts[parts.length - 1] = joined
  }
  return parts.filter(Boolean)
}

/** What was read from all parts of a text. */
export const joinParsed = (parts: readonly ParsedOrder[]): ParsedOrder => ({
  ...Object.assign({}, ...parts.map(filled)),
  itemList: parts.flatMap(({ itemList }) => itemList ?? []),
})

const TEXTS = ['transportCity', 'transportDemandMessage', 'remark'] as const

/**
 * Takes over what was read from a text. `last` is what an earlier text has said, about another order: that goes, also
 * where the new text says nothing. All other fields stay then. `own` are the lines to keep.
 */
export function takeText(
  order: OrderForm,
  { itemList, contacts = '', contactsMobile = '', ...texts }: ParsedOrder,
  own: readonly OwnOrderLine[] = [],
  last: ParsedOrder = {},
): void {
  for (const field of TEXTS) order[field] = texts[field] || (order[field] === last[field] ? '' : order[field])
  // Name and number belong together, and the contact that was chosen before no longer counts.
  const isOld = contactText(order) === contactText({ contacts: '', contactsMobile: '', ...last })
  if (contacts || contactsMobile || isOld) Object.assign(order, { contacts, contactsMobile, contactId: '' })
  const replaced = order.lines.filter(line => !own.includes(line))
  order.lines = [...own, ...recognisedLines(itemList ?? [], replaced)]
}

export const contactText = ({ contacts, contactsMobile }: Pick<OrderForm, 'contacts' | 'contactsMobile'>): string =>
  contacts && contactsMobile ? `${contacts}(${contactsMobile})` : contacts || contactsMobile

export function orderToSend(
  { lines, ...order }: OrderForm,
  priceSets: readonly Option[],
  templates: readonly Option[],
): OwnOrder {
  const deliveryTemplateName = getLabelName(order.deliveryTemplateId, templates)
  return {
    ...order,
    deliveryTypeName: getLabelName(order.deliveryType, deliveryTypeOpts),
    transportModeName: getLabelName(order.transportMode, transportModeOpts),
    priceSetName: getLabelName(order.priceSetId, priceSets),
    // Not a template that isn't in the list, because the user couldn't see it.
    deliveryTemplateId: deliveryTemplateName && order.deliveryTemplateId,
    deliveryTemplateName,
    transportCityName: order.transportCity,
    transportDemandMessage: order.transportDemandMessage.trim(),
    contactsText: contactText(order),
    sumNum: totalOf(lines, 'num'),
    weight: totalOf(lines, 'weight'),
    sumAmt: lines.some(({ amount }) => isEmpty(amount)) ? undefined : totalOf(lines, 'amount'),
    resourceList: lines,
    itemList: linesToSend(lines),
  }
}
