import type { UserRecord } from '../records/user'

/**
 * The purpose of an SMS code: 0 registration, 1 login, 2 new password, 3 new phone number, 4 new company user, 9
 * joining a company, 10 showing the bank card's number, 11 leaving the platform as a company, 12 as a person.
 */
export type CodePurpose = 0 | 1 | 2 | 3 | 4 | 9 | 10 | 11 | 12

export interface LoginForm {
  accountNo: string
  type: 1
  /** 1 by password, 2 by SMS code */
  loginType: 1 | 2
  /** enciphered, as all passwords here */
  password?: string
  checkCode?: string
  isApp: true
  /** the phone's address at the push service; empty while it has none */
  cid: string
}

export interface CodeRequest {
  mobile: string
  type: CodePurpose
  /** from the slider check; the company users and the cancellations send none */
  authCode?: string
  /** the cancellations also name the user at the custody bank */
  transtype?: number
  username?: string
  userphone?: string
  bankUserId?: string
}

export interface SliderPuzzle {
  checkCode: string
  /** the position of the piece in the picture, in pixels from the top */
  y: number
  /** addresses without their scheme: they begin with "//" */
  baseImage: string
  baseTargetImage: string
}

/** Coming in: login, registration, codes, passwords, the slider check. */
export interface LoginCommands {
  user_login: { data: LoginForm; answer: UserRecord }
  /** The answer is not empty when the code was sent. */
  send_mobile_verification_code: { data: CodeRequest; answer: unknown }
  /** Sends the code for a new password to somebody who is logged in. */
  user_check_account: { data: { account: string; type: 2; authCode: string }; answer: unknown }
  /** The code is right when the answer's `result` is "success". */
  check_mobile_code: { data: { checkCode: string; type: 2 | 3; mobile: string }; answer: unknown }
  /** The password is set when the answer's `result` is "success"; its `mess` is for the user. */
  user_forget_password: {
    data: { checkCode: string; mobile: string; pwd: string; confirmPwd: string; type: 2 }
    answer: unknown
  }
  user_register: {
    data: { pwd: string; confirmPwd: string; agree: 1; type: 0; mobile: string; code: string; registerProveType: '' }
    answer: unknown
  }
  user_update_mobile: { data: { mobile: string; checkCode: string; type: 3 }; answer: unknown }
  get_image_code: { answer: SliderPuzzle }
  /** `time` in milliseconds and `x` in shown pixels, as the piece was dragged. */
  auth_image_code: { data: { checkCode: string; time: number; x: number }; answer: { authCode: string } }
}
