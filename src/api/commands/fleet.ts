import type { Untyped } from '../commandModule'

/** Vehicles, drivers, warehouses and simple-levy partners. */
export interface FleetCommands extends Untyped<
  | 'save_dlvy_vehicle_info'
  | 'modify_dlvy_vehicle_info'
  | 'delete_dlvy_vehicle_info_batch'
  | 'page_vehicle_info'
  | 'page_dlvy_driver_info'
  | 'query_dlvy_driver_info_single'
  | 'save_dlvy_driver_info'
  | 'modify_dlvy_driver_info'
  | 'delete_dlvy_driver_info_batch'
  | 'page_warehouse_address'
  | 'save_warehouse_address'
  | 'update_warehouse_address'
  | 'deleteWarehouseAddress'
  | 'page_simple_proxy_user'
  | 'add_simple_proxy_user'
  | 'delete_simple_proxy_user'
> {}
