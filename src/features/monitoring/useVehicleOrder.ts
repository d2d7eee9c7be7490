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
  /** for a waybill: the list from which it was opened */
  backUrl?: PageAddress | ''
  /** opens a page where the user can see whether the order was made */
  look: () => unknown
}

/**
 * Orders the monitoring of vehicles. It begins when the fee is paid. Until then the form stays open below the payment
 * page, for another try. Without a fee it closes at once.
 */
export const useVehicleOrder = ({ check, send, done, backUrl, look }: VehicleOrder) =>
  useSubmit({
    check,
    question: '是否确认提交?',
    send,
    done,
    due({ data }) {
      // If there are several codes, the fee is paid for the first.
      const [resourceCodeList] = data?.resourceCodeList ?? []
      return (
        isDue(data) && {
          page: 'pages/onLineMonitor/subscriptionsPayment',
          query: { info: { amt: data.amt, resourceCodeList }, backUrl },
        }
      )
    },
    next: backUrl ? () => leaveFor(backUrl) : { made: { page: 'pages/onLineMonitor/mySubscriptions' } },
    lost: { text: '申请可能已经提交。请先核对，以免重复提交。', look },
  })
