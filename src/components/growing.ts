/**
 * Lets a `<van-field>` with a long text grow: `v-bind="growing"`. Old browsers leave that to the control library, which
 * is slower, because it lays out the whole page for each field.
 */
export const growing = {
  type: 'textarea',
  rows: 1,
  autosize: !CSS.supports('field-sizing', 'content'),
  class: 'growing',
} as const
