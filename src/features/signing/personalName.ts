const PART = '[\\u4E00-\\u9FA5]{2,10}'
const personalName = new RegExp(`^${PART}(·${PART}){0,2}$`)

/** Whether it is a name as on an identity card: 王新, 阿依古丽·买买提. */
export const isPersonalName = (name: string): boolean => personalName.test(name)
