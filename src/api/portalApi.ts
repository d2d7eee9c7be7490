/*
 * Builds the portal API, which the option loaders use for warehouses, goods and price sets. Its
 * type joins whole command groups with one bank command.
 */
import { commandModule } from './commandModule'
import type { BankAccountCommands } from './commands/bankAccounts'
import type { CertificationCommands } from './commands/certification'
import type { FreightCommands } from './commands/freight'
import type { HomeCommands } from './commands/home'
import type { MallCommands } from './commands/mall'
import type { OptionCommands } from './commands/options'
import type { ProfileCommands } from './commands/profile'
import type { WaybillCommands } from './commands/waybills'

export interface PortalCommands
  extends
    ProfileCommands,
    CertificationCommands,
    HomeCommands,
    MallCommands,
    OptionCommands,
    FreightCommands,
    WaybillCommands,
    Pick<BankAccountCommands, 'getBankList'> {}

/**
 * These two methods are paired with commands of a different name. Others need no entry:
 * `query_warehouse_address` is sent under its own name.
 */
export const portalApi = commandModule<PortalCommands>({
  getIpArea: 'get_ip_area',
  getBankList: 'get_all_lf_bank_code_list',
})
