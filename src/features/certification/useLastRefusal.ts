import { type Ref, ref } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'

const REFUSED = 2

/** Why the user's last application was refused, for the form where he corrects it. Empty if it wasn't. */
export function useLastRefusal(of: '个人' | '企业'): Ref<string> {
  const reason = ref('')
  async function load(): Promise<void> {
    const { data } = await quietly(portalApi).approval_list({ currentPage: 1, numPerPage: 10 })
    const [last] = (data?.list ?? [])
      .filter(({ authType }) => authType.includes(`${of}认证`))
      .sort((one, other) => (other.proveStartTime ?? '').localeCompare(one.proveStartTime ?? ''))
    if (last?.summaryInfo?.approvalStatus === REFUSED) reason.value = last.approvalOpinion ?? ''
  }
  void load().catch(ignoreRefusal)
  return reason
}
