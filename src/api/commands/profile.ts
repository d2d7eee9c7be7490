import type { UserRecord } from '../records/user'

/** A centre of the platform's menu, or one of its entries. */
export interface MenuNode {
  id: number
  code: string
  parentCode: string
  parentName: string
  name: string
  /** the centre's key, on its entries too */
  model: string
  url: string
  childrenList: MenuNode[]
  /** the platform's own, which the app has no use for */
  type: number
  number: number
  sign: string
  mainId: number
  disabled: number
  isCustomize: number
  isDownload: number
  reportType: number
  brief: string
  desc: string
  keyWord: string
  level: string
  pic: string
  relationMember: string
  relationMemberId: string
  reportName: string
  userCrowd: string
}

/** User profile, menus and settings. */
export interface ProfileCommands {
  /** With `addUser` it finds another user, to add to the company. */
  user_detail: { data: { mobile: string; addUser?: 1 }; answer: Partial<UserRecord> | null }
  /** the path of an uploaded picture */
  user_save_head: { data: { portraitUrl: string }; answer: unknown }
  /** a new token and record after a certification */
  user_refresh_login: { data: { isApp: 1; cid: '' }; answer: UserRecord }
  /** The menu models of the centres. The app takes its built-in tree in place of the answer. */
  tree_eac_user_web_menu_app: { data: string[]; answer: MenuNode[] | null }
  get_platform_env: { data: object; answer: string | null }
}
