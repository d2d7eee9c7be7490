import type { Untyped } from '../commandModule'

/** User profile, menus and settings. */
export interface ProfileCommands extends Untyped<
  | 'user_detail'
  | 'user_save_head'
  | 'user_refresh_login'
  | 'tree_eac_user_web_menu_app'
  | 'get_platform_env'
> {}
