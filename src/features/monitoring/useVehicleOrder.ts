import type { Answer } from '@/api/answer'
import type { MonitoringFee } from '@/api/commands/monitoring'
import { useSubmit } from '@/composables/useSubmit'
import type { PageAddress } from '@/config/pages'
import { isDue } from '@/features/payments/isDue'
import { leaveFor } from './leaveFor'

interface VehicleOrder {
  check: () => string | undefined
  send: () => Promise<Answer<MonitoringFee | null>>
  done: string
  /** for a waybill: the list that it was found in */
  backUrl?: PageAddress | ''
  /** shows, on top of the form, whether it has been ordered */
  look: () => unknown
}

/**
 * Orders the watching of some vehicles. It begins when its fee is paid: below an open fee the form stays, for another
 * try. What is ordered for nothing leaves at once.
 */
export const useVehicleOrder = ({ check, send, done, backUrl, look }: VehicleOrder) =>
  useSubmit({
    check,
    question: '是否确认提交?',
    send,
    done,
    due({ data }) {
      // The fee of several codes goes by the first.
      const [resourceCodeList] = data?.resourceCodeList ?? []
      return (
        isDue(data) && {
          page: 'pages/onLineMonitor/subscriptionsPayment',
          query: { info: { amt: data.amt, resourceCodeList }, backUrl },
        }
      )
    },
    ...(backUrl ? { after: () => leaveFor(backUrl) } : { made: { page: 'pages/onLineMonitor/mySubscriptions' } }),
    lost: { text: '申请可能已经提交。请先核对，以免重复提交。', look },
  })
