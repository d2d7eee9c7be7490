import { useSubmit } from '@/composables/useSubmit'
import { loginOut } from '@/store/session'

/** The user logs out. The session on this phone ends even if the platform can't be reached. */
export const useLogout = () =>
  useSubmit({ question: '是否退出当前账号?', mask: '加载中...', send: () => loginOut(), lost: 'harmless' })
