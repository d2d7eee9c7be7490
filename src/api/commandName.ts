/*
 * Joins the command interfaces of the modules into one type and takes the names from it. It holds
 * types only, so nothing of it runs.
 */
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

/** All commands of the platform, with their types. */
export type Commands = AccountCommands &
  AuctionCommands &
  BasicDataCommands &
  LoginCommands &
  MonitorCommands &
  OrderFlowCommands &
  PortalCommands &
  SigningCommands &
  TemplateCommands &
  TradeCommands

/**
 * A command added to one of the joined interfaces counts here at once; a new interface must first
 * join `Commands`.
 */
export type CommandName = keyof Commands
