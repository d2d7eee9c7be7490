import type { UserRecord } from '../records/user'

/** User profile, menus and settings. */
export interface ProfileCommands {
  user_detail: { data: { mobile: string }; answer: Partial<UserRecord> | null }
  /** the path of an uploaded picture */
  user_save_head: { data: { portraitUrl: string }; answer: unknown }
  /** a new token and record after a certification */
  user_refresh_login: { data: { isApp: 1; cid: '' }; answer: UserRecord }
  /** The menu models of the centres. The app takes its built-in tree in place of the answer. */
  tree_eac_user_web_menu_app: { data: string[]; answer: unknown }
  get_platform_env: { data: object; answer: string | null }
}
