const PART = '[\\u4E00-\\u9FA5]{2,10}'
const personalName = new RegExp(`^${PART}(·${PART}){0,2}$`)

/** A name in Chinese characters, as an identity card has it: 王新, 阿依古丽·买买提. */
export const isPersonalName = (name: string): boolean => personalName.test(name)
