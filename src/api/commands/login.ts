import type { Untyped } from '../commandModule'

/** Coming in: login, registration, codes, passwords, the slider check. */
export interface LoginCommands extends Untyped<
  | 'user_login'
  | 'send_mobile_verification_code'
  | 'user_check_account'
  | 'check_mobile_code'
  | 'user_forget_password'
  | 'user_register'
  | 'user_update_mobile'
  | 'get_image_code'
  | 'auth_image_code'
> {}
