/*
 * Requests the first 50 listings of both `KINDS` at the same time and joins the rows into one
 * array.
 */
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import type { Listing } from '@/api/records/listing'
import { tradeApi } from '@/api/tradeApi'

const KINDS = [
  { status: 1, disabled: '' },
  { status: '', disabled: 1 },
] as const

/** The company's latest listings, published and expired, to compare the prices of new ones with. */
export async function latestListings(type: 0 | 1): Promise<Listing[]> {
  // Refusals are caught for each request, so one refused kind doesn't cost the other its rows.
  const answers = await Promise.all(
    KINDS.map(kind =>
      quietly(tradeApi)
        .resource_list({
          ...kind,
          ...(type === 1 && { type }),
          resourceCode: '',
          breed: '',
          spec: '',
          startTime: '',
          endTime: '',
          rangeTime: [],
          currentPage: 1,
          numPerPage: 50,
        })
        .catch(ignoreRefusal),
    ),
  )
  // An answer without rows adds nothing, and the order of `KINDS` is kept.
  return answers.flatMap(answer => answer?.data?.data ?? [])
}
