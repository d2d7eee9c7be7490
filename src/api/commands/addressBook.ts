import type { Untyped } from '../commandModule'

/** Company delivery addresses and contacts. */
export interface AddressBookCommands extends Untyped<
  | 'page_company_address'
  | 'save_company_address'
  | 'delete_company_address'
  | 'set_default_company_address'
  | 'page_company_contact'
  | 'save_company_contact'
  | 'update_company_contact'
  | 'delete_company_contact'
> {}
