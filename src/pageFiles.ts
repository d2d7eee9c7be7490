import type { Component } from 'vue'

/** The files of all pages. Its own file, because the list is long and the first pages don't need it. */
export const pageFiles = {
  // The folders `components/` and `comps/` hold parts of pages. One file there is a page all the same.
  ...import.meta.glob(['./pages/**/*.vue', '!**/components/**', '!**/comps/**']),
  ...import.meta.glob('./pages/sellerCenter/orderManage/components/complain.vue'),
} as Record<string, () => Promise<{ default: Component }>>
