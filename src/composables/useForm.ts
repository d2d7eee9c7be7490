import { computed, type MaybeRefOrGetter, nextTick, shallowRef, toValue, watch } from 'vue'
import { openPageOf } from '@/shell/page'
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
 * One thing that a form must fulfil: the field, what the user is told, and when it is wrong. Without that the field
 * must not be empty, and is marked as required.
 */
export type Check<Form> = readonly [field: FieldOf<Form>, text: string, isWrong?: (form: Form) => boolean]

type RowOf<Form, Key extends keyof Form> = NonNullable<Form[Key]> extends readonly (infer Row)[] ? Row : never

/** The checks of a list's rows, one row after the other. */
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

/** Every field of files that a form holds, in its rows too. */
const filesIn = (value: unknown, field = ''): string[] => {
  if (isFiles(value)) return [field]
  if (!value || typeof value !== 'object') return []
  return Object.entries(value).flatMap(([key, part]) => filesIn(part, field ? `${field}.${key}` : key))
}

export interface Wrong<Form> {
  field: string
  text: string
  isWrong?: (form: Form) => boolean
}

/**
 * The first thing that is wrong with a form, in the order of the table. Then nothing may be on its way in its files.
 */
export function firstWrong<Form extends object>(form: Form, checks: readonly Check<Form>[]): Wrong<Form> | undefined {
  const files = filesIn(form).map((field): Check<Form> => [field as FieldOf<Form>, ''])
  for (const [field, text, isWrong] of [...checks, ...files]) {
    const value = valueAt(form, field)
    const wrong = isWrong ? isWrong(form) && text : isFiles(value) ? value.check(text) : isEmpty(value) && text
    if (wrong) return { field, text: wrong, isWrong }
  }
}

/**
 * A form with its checks. What is wrong first is brought into sight and stands under its field until that is edited, or
 * another one that the check rests on:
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
  const wrong = shallowRef<Wrong<Form>>()
  const table = computed(() => {
    const form = toValue(data)
    return !form ? [] : typeof checks === 'function' ? checks(form) : checks
  })
  const required = computed(
    () => new Set<string>(table.value.filter(([, , isWrong]) => !isWrong).map(([field]) => field)),
  )

  // What has been edited is not wrong any more, as far as anybody knows.
  watch(
    wrong,
    (found, _, onCleanup) => {
      const watched = () => {
        const form = toValue(data)
        return form && [valueAt(form, found!.field), found!.isWrong?.(form)]
      }
      if (found)
        onCleanup(
          watch(
            watched,
            () => {
              wrong.value = undefined
            },
            { deep: true },
          ),
        )
    },
    { flush: 'sync' },
  )

  function show(field: string): void {
    const row = page.scroller?.parentElement?.querySelector<HTMLElement>(`[data-field="${field}"]`)
    if (!row) return
    row.style.scrollMarginBottom = '160px' // The toast is in the very middle.
    row.scrollIntoView({ block: 'center' })
  }

  return {
    /** The first thing that is wrong, as text to show. */
    check(): string | undefined {
      const form = toValue(data)
      wrong.value = form && firstWrong(form, table.value)
      const { field, text } = wrong.value ?? {}
      if (field) void nextTick(() => show(field))
      return text
    },

    /** What a field is given, so that it is marked, found and complained about. */
    field(name: FieldOf<Form>) {
      const text = wrong.value?.field === name ? wrong.value.text : undefined
      return { 'data-field': name, required: required.value.has(name), error: !!text, errorMessage: text }
    },
  }
}
