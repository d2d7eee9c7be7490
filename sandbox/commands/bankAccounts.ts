import type { BankAccountCommands } from '../../src/api/commands/bankAccounts.ts'
import type { Handlers } from '../contract.ts'

export const bankAccounts: Handlers<BankAccountCommands> = {
  getBankList: () => [
    { bankCode: 'ICBC', bankName: '工商银行' },
    { bankCode: 'JSBC', bankName: '江苏银行' },
    { bankCode: 'HBCB', bankName: '河北银行' },
  ],
}
