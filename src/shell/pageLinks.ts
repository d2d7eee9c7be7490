import type { PageRoute, pages } from '@/config/pages'

/** What each page is opened with. The shell knows no records: `src/pages/links.ts` says it, page by page. */
export interface PageQueries {}

/** What a page offers to the one above it, which hands its result back by it. It stands there too. */
export interface Handback {}

export type QueryOf<Route extends PageRoute> = Route extends keyof PageQueries
  ? PageQueries[Route]
  : Record<string, never>

/** The query as an argument, which can be left out where nothing in it is needed. */
export type QueryArgument<Route extends PageRoute> =
  Record<never, never> extends QueryOf<Route> ? [query?: QueryOf<Route>] : [query: QueryOf<Route>]

/** A way into a page, as menus and tables hold it. */
export type PageLink = { [Route in PageRoute]: { page: Route; query?: QueryOf<Route> } }[PageRoute]

/** The names on a page's title buttons. */
export type ButtonOf<Route extends PageRoute> = (typeof pages)[Route] extends {
  buttons: readonly (infer Name extends string)[]
}
  ? Name
  : never
