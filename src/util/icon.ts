import { type FunctionalComponent, h } from 'vue'

/**
 * Draws `<van-icon name="cross" size="20" />`. The control library's own component also has a badge and costs several
 * times as much; some pages have thirty icons.
 */
const Icon: FunctionalComponent<{ name: string; size?: number | string; color?: string }> = ({ name, size, color }) =>
  h('i', { class: `van-icon van-icon-${name}`, style: { fontSize: size && `${size}px`, color } })
Icon.props = ['name', 'size', 'color']

export default Icon
