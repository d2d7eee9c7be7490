import { nextTick, watch } from 'vue'

const scrollerOf = (element: Element): Element =>
  /auto|scroll/.test(getComputedStyle(element).overflowY) ? element : scrollerOf(element.parentElement!)

/**
 * Keeps the row that the user looks at in its place while rows above it come or go. iPhones don't do that by themselves,
 * and other browsers only as long as nothing moves between the groups. Who is at the top of the list sees what is new.
 *
 * `names` are those of the rows, which are in this order the children of `groups`.
 */
export function useKeptPlace(names: () => string[], groups: () => Element[]): void {
  const rows = () => groups().flatMap(({ children }) => [...children])
  const topOf = (row: Element) => row.getBoundingClientRect().top

  watch(names, async (next, before) => {
    const [first] = groups()
    if (!first || before.every((name, at) => name === next[at])) return
    const scroller = scrollerOf(first)
    if (scroller.scrollTop <= 0) return

    // Not all rows are measured, because the browser hasn't drawn those that are far away.
    const isSeen = (element: Element) => element.getBoundingClientRect().bottom > topOf(scroller)
    const seen = [...(groups().find(isSeen)?.children ?? [])].find(isSeen)
    const from = rows().indexOf(seen!)
    const at = before.findIndex((name, index) => from >= 0 && index >= from && next.includes(name))
    if (at < 0) return
    const place = topOf(rows()[at])
    await nextTick()
    scroller.scrollTop += topOf(rows()[next.indexOf(before[at])]) - place
  })
}
