import { defineComponent, h, type VNodeChild } from 'vue'

interface Place<Row> {
  row: Row
  index: number
}

/** A row that draws itself, so that neither more rows nor a change in another one makes it draw again. */
export default defineComponent(
  <Row>(props: Place<Row> & { draw: (place: Place<Row>) => VNodeChild }) =>
    () =>
      h('div', { class: 'row' }, [props.draw({ row: props.row, index: props.index })]),
  // eslint-disable-next-line vue/require-prop-types -- their types stand above
  { props: ['row', 'index', 'draw'] },
)
