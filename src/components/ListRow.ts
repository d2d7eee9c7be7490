import { defineComponent, h, type VNodeChild } from 'vue'

interface Place<Row> {
  row: Row
  index: number
}

/** Renders a row separately, so that it isn't rendered again when other rows change or are added. */
export default defineComponent(
  <Row>(props: Place<Row> & { draw: (place: Place<Row>) => VNodeChild }) =>
    () =>
      h('div', { class: 'row' }, [props.draw({ row: props.row, index: props.index })]),
  // eslint-disable-next-line vue/require-prop-types -- the types are above
  { props: ['row', 'index', 'draw'] },
)
