export interface Template { id: number; templeteName: string }

/** Contract templates. The platform spells them so. */
export interface TemplateCommands {
  /** a company's templates of one type of `CONTRACT_TEMPLATE_TYPE_ENUM` */
  queryMemberModelList: {
    data: {
      templeteType: number
      pageSize: number
      pageNum: number
      excludeSys: boolean
      forSelect: boolean
      /** empty where the user has no company */
      companyId: number | string
    }
    answer: { data?: Template[] | null } | null
  }
}
