import { isEmpty } from './isEmpty'

/** Only the fields that say something: laid over what is known, the others would take it away. */
export const filled = <Whole extends object>(record: Whole): Partial<Whole> =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => !isEmpty(value))) as Partial<Whole>
