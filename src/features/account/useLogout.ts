import { useSubmit } from '@/composables/useSubmit'
import { loginOut } from '@/store/session'

/** The user leaves by himself. The session on this phone ends whatever the platform says to it. */
export const useLogout = () =>
  useSubmit({ question: '是否退出当前账号?', mask: '加载中...', send: () => loginOut(), lost: 'harmless' })
