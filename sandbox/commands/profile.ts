/*
 * Answers a signed-in user's requests about their own record and login, beside a few fixed
 * replies.
 */
import type { Commands } from '../../src/api/commandName.ts'
import { type Handlers, need, refuse } from '../contract.ts'
import { findPerson } from '../world/people.ts'
import { openSession, userRecordOf } from '../world/sessions.ts'

export const profile = {
  user_detail(request, user) {
    need(request, 'mobile')
    // Looking up someone to add gives away no more than a name, undefined if nobody has that
    // mobile; other lookups answer for the user's own number alone.
    if (request.addUser) return { name: findPerson(request.mobile)?.userName }
    if (request.mobile !== user.mobile) throw refuse('用户不存在')
    return userRecordOf(user)
  },
  user_save_head(request, user) {
    need(request, 'portraitUrl')
    user.portraitUrl = request.portraitUrl
  },
  user_refresh_login: (_, user) => openSession(user),
  tree_eac_user_web_menu_app: () => [],
  get_platform_env: () => '沙箱环境',
} satisfies Handlers<Commands>
