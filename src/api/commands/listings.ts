import type { RowPage } from '../answer'
import type { Listing, TypedTerms } from '../records/listing'
import type { PaymentOrder } from '../records/payment'

export interface OwnListingQuery {
  /** empty for expired listings, which are asked for by `disabled` */
  status: 0 | 1 | ''
  disabled: 1 | ''
  /** left out for resources */
  type?: 1
  resourceCode: string
  breed: string
  spec: string
  /** the first and the last day once more, as a list */
  rangeTime: string[]
  startTime: string
  endTime: string
  numPerPage: number
  currentPage: number
}

/** The form for new listings. Each item becomes a listing. */
export interface ListingForm {
  /** 0 resources, 1 purchase demands */
  type: 0 | 1
  /** YYYY-MM-DD */
  startTime: string
  endTime: string
  /** `attachments` holds the ids of the pictures. */
  item: (TypedTerms & { id?: number; attachments: string })[]
}

/** Own resources and purchase demands. */
export interface ListingCommands {
  resource_list: { data: OwnListingQuery; answer: RowPage<Listing> | null }
  /** Answers the codes of the new listings. */
  resource_save: { data: ListingForm; answer: string[] | null }
  /** Answers the code of the listing. */
  resource_update: { data: ListingForm; answer: string | null }
  /** Publishes the listings with these ids, as soon as their deposit is paid. */
  resource_up: { data: number[]; answer: PaymentOrder | null }
  resource_down: { data: number[]; answer: unknown }
  resource_delete: { data: number[]; answer: unknown }
  /** Refuses when the purchase demand can't be supplied now. */
  check_immediate_supply: { data: { id: number; taxRate: number }; answer: unknown }
}
