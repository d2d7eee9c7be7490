import { defineComponent, h, inject, type InjectionKey, provide, shallowReactive, type VNodeChild } from 'vue'

interface Place<Row> {
  row: Row
  index: number
}

/** What the user has done to a row. */
export interface RowMemory {
  unfolded?: boolean
  /** its goods, which were loaded when it was unfolded */
  lines?: unknown[]
}

const memoryKey: InjectionKey<RowMemory> = Symbol('row')

/**
 * For the card of a row in a list: keeps what the user has done to it when the list loads again. Trap: a `ref` of the
 * card wouldn't, because the card is made anew when its row moves.
 */
export const useRowMemory = (): RowMemory => inject(memoryKey, () => shallowReactive<RowMemory>({}), true)

/** Renders a row separately, so that it isn't rendered again when other rows change or are added. */
export default defineComponent(
  <Row>(props: Place<Row> & { memory: RowMemory; draw: (place: Place<Row>) => VNodeChild }) => {
    provide(memoryKey, props.memory)
    return () => h('div', { class: 'row' }, [props.draw({ row: props.row, index: props.index })])
  },
  // eslint-disable-next-line vue/require-prop-types -- the types are above
  { props: ['row', 'index', 'memory', 'draw'] },
)
