import { watch } from 'vue'

/** Fills in the whole amount that is due, and follows its changes until the user enters another amount. */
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
