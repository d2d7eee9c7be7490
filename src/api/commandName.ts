import type { AccountCommands } from './accountApi'
import type { AuctionCommands } from './commands/auctions'
import type { BasicDataCommands } from './commands/basicData'
import type { LoginCommands } from './commands/login'
import type { SigningCommands } from './commands/signing'
import type { TemplateCommands } from './commands/templates'
import type { MonitorCommands } from './monitorApi'
import type { OrderFlowCommands } from './orderFlowApi'
import type { PortalCommands } from './portalApi'
import type { TradeCommands } from './tradeApi'

/** Any command that the app knows. */
export type CommandName =
  | keyof AccountCommands
  | keyof AuctionCommands
  | keyof BasicDataCommands
  | keyof LoginCommands
  | keyof MonitorCommands
  | keyof OrderFlowCommands
  | keyof PortalCommands
  | keyof SigningCommands
  | keyof TemplateCommands
  | keyof TradeCommands
