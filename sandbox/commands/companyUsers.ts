import type { CompanyUserCommands } from '../../src/api/commands/companyUsers.ts'
import { type Handlers, need } from '../contract.ts'
import { agreements } from '../world/articles.ts'
import { checkCode } from '../world/codes.ts'
import { people } from '../world/people.ts'
import { endSessions } from '../world/sessions.ts'

export const companyUsers: Handlers<CompanyUserCommands> = {
  // The app throws its token away by itself.
  update_logout_status() {},

  query_article_channel_detail(request) {
    need(request, 'channelId')
    return agreements[request.channelId] ?? null
  },

  person_cancel(request, user) {
    need(request, 'verifyCode')
    checkCode(user.mobile, 12, request.verifyCode)
    people.splice(people.indexOf(user), 1)
    endSessions(user)
  },
}
