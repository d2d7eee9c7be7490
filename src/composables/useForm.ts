import { computed, type ComputedRef, type MaybeRefOrGetter, nextTick, reactive, shallowRef, toRaw, toValue } from 'vue'
import { openPageOf } from '@/shell/page'
import { findTooLong } from '@/util/directive'
import { isEmpty } from '@/util/isEmpty'
import type { Attachments } from './useAttachments'

/** A field of a form, or one of a row in one of its lists: "items.0.num". */
export type FieldOf<Form> =
  | Extract<keyof Form, string>
  | {
      [Key in Extract<keyof Form, string>]: NonNullable<Form[Key]> extends readonly (infer Row)[]
        ? Row extends object
          ? `${Key}.${number}.${FieldOf<Row>}`
          : never
        : never
    }[Extract<keyof Form, string>]

/**
 * A check of a form: the field, the text to show, and when it is wrong. Without the last part the field must not be
 * empty, and is marked as required.
 */
export type Check<Form> = readonly [field: FieldOf<Form>, text: string, isWrong?: (form: Form) => boolean]

type RowOf<Form, Key extends keyof Form> = NonNullable<Form[Key]> extends readonly (infer Row)[] ? Row : never

/** Makes the checks for all rows of a list in the form. */
export function inRows<Form extends object, Key extends Extract<keyof Form, string>>(
  form: Form,
  key: Key,
  checks:
    readonly Check<RowOf<Form, Key>>[] | ((row: RowOf<Form, Key>, index: number) => readonly Check<RowOf<Form, Key>>[]),
): Check<Form>[] {
  const rows = (form[key] ?? []) as RowOf<Form, Key>[]
  return rows.flatMap((row, index) =>
    (typeof checks === 'function' ? checks(row, index) : checks).map(
      ([field, text, isWrong]) =>
        [`${key}.${index}.${field}` as FieldOf<Form>, text, isWrong && (() => isWrong(row))] as const,
    ),
  )
}

const valueAt = (form: object, field: string): unknown =>
  field.split('.').reduce<unknown>((value, key) => (value as Record<string, unknown> | undefined)?.[key], form)

const isFiles = (value: unknown): value is Attachments =>
  typeof (value as Attachments | undefined)?.check === 'function'

/** The names of all fields with files, in rows too. */
const filesIn = (value: unknown, field = ''): string[] => {
  if (isFiles(value)) return [field]
  if (!value || typeof value !== 'object') return []
  return Object.entries(value).flatMap(([key, part]) => filesIn(part, field ? `${field}.${key}` : key))
}

/** The text of a check if it finds something wrong. */
function complaintOf<Form extends object>(form: Form, [field, text, isWrong]: Check<Form>): string | undefined {
  if (isWrong) return isWrong(form) ? text : undefined
  const value = valueAt(form, field)
  return isFiles(value) ? value.check(text) : isEmpty(value) ? text : undefined
}

/** Later checks of a field may rely on the earlier ones, so they don't run after the first complaint. */
function firstComplaint<Form extends object>(form: Form, checks: readonly Check<Form>[]): string | undefined {
  for (const check of checks) {
    const text = complaintOf(form, check)
    if (text) return text
  }
}

/** Added for all files, required or not: no upload may be running or have failed. */
const fileCheck = <Form extends object>(field: string): Check<Form> => [field as FieldOf<Form>, '']

/** All mistakes in a form, in the order of the checks, with one text for each field. */
function allWrong<Form extends object>(form: Form, checks: readonly Check<Form>[]): Map<string, string> {
  const wrong = new Map<string, string>()
  for (const check of [...checks, ...filesIn(form).map(fileCheck<Form>)]) {
    const [field] = check
    const text = wrong.has(field) ? undefined : complaintOf(form, check)
    if (text) wrong.set(field, text)
  }
  return wrong
}

export function firstWrong<Form extends object>(
  form: Form,
  checks: readonly Check<Form>[],
): { field: string; text: string } | undefined {
  const [first] = allWrong(form, checks)
  return first && { field: first[0], text: first[1] }
}

/** The object that has a field, which is a row or the form itself, and the field's name in it. */
function placeOf(form: object, field: string): [holder: unknown, name: string] {
  const dot = field.lastIndexOf('.')
  return [toRaw(dot < 0 ? form : valueAt(form, field.slice(0, dot))), field.slice(dot + 1)]
}

/** A text without its numbers, to compare two texts: row numbers and limits in it change with the form. */
const wordsOf = (text: string): string => text.replace(/[\d.]+/g, '')

/** The rows that `RepeatingRows` has drawn: those that came near the screen, and those with a mistake to show. */
export const drawnRows = reactive(new WeakSet<object>())

let forms = 0

/**
 * A form with its checks. Sending marks all mistakes and scrolls to the first one. The text under a field disappears as
 * soon as the mistake is mended, even if that was done in another field:
 *
 *     const data = reactive({ name: '', mobile: '' })
 *     const form = useForm(data, [
 *       ['name', '姓名不能为空'],
 *       ['mobile', '手机号码格式不正确', ({ mobile }) => !phoneReg.test(mobile)],
 *     ])
 *     const save = useSubmit({ check: form.check, … })
 *
 *     <EntryForm :submit="save" action="提交">
 *       <van-field v-model="data.name" label="姓名" v-bind="form.field('name')" />
 */
export function useForm<Form extends object>(
  data: MaybeRefOrGetter<Form | undefined>,
  checks: readonly Check<Form>[] | ((form: Form) => readonly Check<Form>[]),
) {
  const page = openPageOf()
  const id = ++forms
  const onPage = (selector: string) => page.scroller?.parentElement?.querySelector(selector)
  const table = computed(() => {
    const form = toValue(data)
    return !form ? [] : typeof checks === 'function' ? checks(form) : checks
  })
  const required = computed(
    () => new Set<string>(table.value.filter(([, , isWrong]) => !isWrong).map(([field]) => field)),
  )
  const stars = new Map<string, ComputedRef<boolean>>()
  /** Each field only asks for its own star, so that a new row doesn't draw the others again. */
  function hasStar(field: string): boolean {
    const star = stars.get(field) ?? computed(() => required.value.has(field))
    stars.set(field, star)
    return star.value
  }

  const checksByField = computed(() => {
    const byField = new Map<string, Check<Form>[]>()
    for (const check of table.value) byField.set(check[0], [...(byField.get(check[0]) ?? []), check])
    return byField
  })

  /**
   * The mistakes that the last try to send has found, by the object that has the field. So a row keeps its marks when
   * another one is deleted, and a new row has none.
   */
  const marks = shallowRef(new Map<unknown, Map<string, string>>())

  function mark(form: Form, wrong: Map<string, string>): void {
    const found: typeof marks.value = new Map()
    for (const [field, text] of wrong) {
      const [holder, name] = placeOf(form, field)
      found.set(holder, (found.get(holder) ?? new Map<string, string>()).set(name, text))
    }
    marks.value = found
  }

  /** The text under a field: what the last try to send has found, as long as it is still wrong. */
  function complaintAbout(field: string): string | undefined {
    const form = toValue(data)
    if (!form || !marks.value.size) return
    const [holder, name] = placeOf(form, field)
    const marked = marks.value.get(holder)?.get(name)
    if (!marked) return
    const text = firstComplaint(form, [...(checksByField.value.get(field) ?? []), fileCheck<Form>(field)])
    return text && wordsOf(text) === wordsOf(marked) ? text : undefined
  }

  return {
    /** Marks all mistakes, scrolls to the first one, and returns its text. A text that is too long is one, too. */
    check(): string | undefined {
      const form = toValue(data)
      if (!form) return
      const wrong = allWrong(form, table.value)
      mark(form, wrong)
      const [[field, text] = []] = wrong
      if (!field) return findTooLong(onPage(`[data-form="${id}"]`)?.closest('form'))
      drawnRows.add(placeOf(form, field)[0] as object)
      void nextTick(() => onPage(`[data-field="${field}"]`)?.scrollIntoView({ block: 'center' }))
      return text
    },

    /** The attributes of a field, which mark it as required or wrong, and let `check` scroll to it. */
    field(name: FieldOf<Form>) {
      const text = complaintAbout(name)
      return {
        'data-form': id,
        'data-field': name,
        required: hasStar(name),
        error: !!text,
        errorMessage: text,
      }
    },
  }
}
