import type { Untyped } from '../commandModule'

/** Own resources and purchase demands. */
export interface ListingCommands extends Untyped<
  | 'resource_list'
  | 'resource_save'
  | 'resource_update'
  | 'resource_up'
  | 'resource_down'
  | 'resource_delete'
  | 'check_immediate_supply'
> {}
