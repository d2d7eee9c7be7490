import type { RowPage } from '../answer'

export interface Template {
  id: number
  templeteName: string
  /** the platform's own, not one of the company's */
  sysTemplete?: boolean
}

/** Contract templates. The platform spells them so. */
export interface TemplateCommands {
  /** a company's templates of one type of `CONTRACT_TEMPLATE_TYPE_ENUM` */
  queryMemberModelList: {
    data: {
      templeteType: number
      pageSize: number
      pageNum: number
      excludeSys: boolean
      forSelect?: boolean
      /** empty where the user has no company */
      companyId?: number | string
      customType?: string
    }
    answer: RowPage<Template> | null
  }
  /** which template the contract of a business is made from */
  getPreviewDetail: { data: { buzId: string; templeteType: number }; answer: { id?: Template['id'] } | null }
}
