/**
 * What a `<van-field>` is given whose text may need more lines: `v-bind="growing"`. Where the browser can't do it by
 * itself the control library does, and lays the whole page out anew for each field.
 */
export const growing = {
  type: 'textarea',
  rows: 1,
  autosize: !CSS.supports('field-sizing', 'content'),
  class: 'growing',
} as const
