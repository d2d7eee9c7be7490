import type { AccountCommands } from './accountApi'
import type { BasicDataCommands } from './commands/basicData'
import type { LoginCommands } from './commands/login'
import type { TemplateCommands } from './commands/templates'
import type { OrderFlowCommands } from './orderFlowApi'
import type { PortalCommands } from './portalApi'
import type { TradeCommands } from './tradeApi'

/** Any command that the app knows. */
export type CommandName =
  | keyof AccountCommands | keyof BasicDataCommands | keyof LoginCommands | keyof OrderFlowCommands | keyof PortalCommands
  | keyof TemplateCommands | keyof TradeCommands
