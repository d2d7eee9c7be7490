/*
 * Offers the account commands as one typed object, whose interface is put together from the
 * command groups by topic.
 */
import { commandModule } from './commandModule'
import type { BankAccountCommands } from './commands/bankAccounts'
import type { BreachCommands } from './commands/breaches'
import type { CertificationCommands } from './commands/certification'
import type { CompanyUserCommands } from './commands/companyUsers'
import type { LoginCommands } from './commands/login'
import type { LookupCommands } from './commands/lookups'
import type { PaymentCommands } from './commands/payments'
import type { ProfileCommands } from './commands/profile'

/**
 * Omit and Pick decide what can be called here: getBankList, for one, is a type error. The list
 * exists only as types, and commandModule gets no names at run time.
 */
export interface AccountCommands
  extends
    Omit<BankAccountCommands, 'getBankList'>,
    Pick<CertificationCommands, 'company_certify_bank_open' | 'company_certify_bank_modify' | 'company_detail_no_auth'>,
    PaymentCommands,
    BreachCommands,
    Pick<LookupCommands, 'user_page'>,
    Pick<ProfileCommands, 'user_detail'>,
    CompanyUserCommands,
    Pick<LoginCommands, 'send_mobile_verification_code'> {}

export const accountApi = commandModule<AccountCommands>()
