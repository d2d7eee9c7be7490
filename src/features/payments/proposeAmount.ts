import { watch } from 'vue'

/** All that is due is proposed, also when it has changed, as long as the user enters no other amount. */
export function proposeAmount<Field extends string>(
  form: Record<Field, string>,
  field: Field,
  due: () => string | undefined,
): void {
  let proposed = form[field]
  watch(
    due,
    amount => {
      if (amount === undefined) return
      if (form[field] === proposed) form[field] = amount
      proposed = amount
    },
    { flush: 'sync' },
  )
}
