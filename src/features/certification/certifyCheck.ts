import type { Answer } from '@/api/answer'
import { portalApi } from '@/api/portalApi'
import { toast } from '@/shell/feedback'

export const IN_REVIEW = '企业认证处于审核中，请先撤销认证再执行此操作!'

/** The platform's word on whether the company can be certified or changed now. */
export const askCertifiable = (api = portalApi) => api.certify_check({ name: '', platType: 1 })

/**
 * Asks whether the company can be certified or changed now. The answer has the id of its record, if there is one. If it
 * can't, the user has been told why, and the promise is rejected.
 */
export async function certifyCheck(): Promise<Answer<{ id?: number } | null>> {
  const answer = await askCertifiable()
  if (answer.data?.result) return answer
  const reason = answer.mess || IN_REVIEW
  toast(reason)
  throw reason
}
