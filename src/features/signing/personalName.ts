const PART = '\\p{Script=Han}{2,10}'
const personalName = new RegExp(`^${PART}(·${PART}){0,2}$`, 'u')

/** Whether it is a name as on an identity card: 王新, 王䶮, 阿依古丽·买买提. */
export const isPersonalName = (name: string): boolean => personalName.test(name)
