import type { CertificationCommands } from '../../src/api/commands/certification.ts'
import type { Handlers } from '../contract.ts'

export const certification: Handlers<CertificationCommands> = {
  company_detail_no_auth: (_, { company, userId, userName }) => company ?? { id: userId, name: userName, roleType: '个人' },
  certify_check: (_, { company }) => ({ result: true, id: company?.certified ? company.id : undefined }),
  company_expire_message: (_, { company }) => company?.certified ? { type: '营业执照', day: 21, expireDay: 0 } : null,
}
