import { nameOption, type Option } from '@/config/option'
import { accountApi } from './accountApi'
import type { Answer } from './answer'
import { quietly } from './commandModule'
import type { BankList } from './commands/bankAccounts'
import type { GoodsQuery, PriceSetQuery, WarehouseQuery, WarehouseRow } from './commands/options'
import { portalApi } from './portalApi'
import { tradeApi } from './tradeApi'

/**
 * Each loader asks the platform for a list and returns its rows as options. They ask `quietly`, so that a missing right
 * doesn't close a form that is already filled in.
 */

const load = async <Row, Choice>(
  asked: Promise<Answer<Row[] | null>>,
  toOption: (row: Row) => Choice,
): Promise<Choice[]> => ((await asked).data ?? []).map(row => toOption(row))

export const query_warehouse_address_method = (query?: WarehouseQuery): Promise<(Option & WarehouseRow)[]> =>
  load(quietly(portalApi).query_warehouse_address({ companyId: 0, ...query }), row => ({
    label: row.name,
    value: row.id,
    ...row,
  }))

export const query_breed_goods_list_method = (query?: GoodsQuery): Promise<Option<string>[]> =>
  load(quietly(portalApi).query_breed_goods_list({ level: 2, breed: '', disabled: 1, ...query }), nameOption)

export const query_material_goods_list_method = (query?: GoodsQuery): Promise<Option<string>[]> =>
  load(quietly(portalApi).query_material_goods_list({ level: 2, ...query }), nameOption)

/** The names of the breeds that are traded. */
export const queryBreedList = (): Promise<Option<string>[]> =>
  load(quietly(tradeApi).query_breed_list({ disabled: 1 }), nameOption)

export const queryPriceSetList = (query?: PriceSetQuery): Promise<(Option & { name: string })[]> =>
  load(quietly(portalApi).list_valid_price_set({ ...query }), ({ id, priceSetName: name }) => ({
    label: name,
    value: id,
    name,
  }))

const loadBankList = async (asked: Promise<Answer<BankList | null>>): Promise<Option<string>[]> =>
  load(
    asked.then(answer => ({ ...answer, data: Object.entries(answer.data ?? {}) })),
    ([value, label]) => ({ label, value }),
  )

// Option lists of the custody bank.
export const queryOccupations = () => loadBankList(quietly(accountApi).query_lf_job_type())
export const queryIndustryTypes = () => loadBankList(quietly(accountApi).query_lf_industry_type())
/** the industries of one type, or of all */
export const queryIndustries = (type?: string) =>
  loadBankList(quietly(accountApi).query_lf_industry_code(type ? { codeLike: type } : undefined))
export const queryInvestmentTypes = () => loadBankList(quietly(accountApi).query_lf_investment_type())
