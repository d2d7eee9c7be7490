import type { PageRoute, pages } from '@/config/pages'

/** What each page is opened with. The shell knows no records: `src/pages/links.ts` says it, page by page. */
export interface PageQueries {}

/** What a page offers to the one above it, which hands its result back by it. It stands there too. */
export interface Handback {}

export type QueryOf<Route extends PageRoute> = Route extends keyof PageQueries
  ? PageQueries[Route]
  : Record<string, never>

/** No keys but those that the page knows, also where the query comes from a variable. */
type Known<Route extends PageRoute, Given> = Given & { [Key in Exclude<keyof Given, keyof QueryOf<Route>>]: never }

/** The query as an argument, which can be left out where nothing in it is needed. */
export type QueryArgument<Route extends PageRoute, Given = QueryOf<Route>> =
  Record<never, never> extends QueryOf<Route> ? [query?: Known<Route, Given>] : [query: Known<Route, Given>]

/** A way into a page, as menus and tables hold it. */
export type PageLink = { [Route in PageRoute]: { page: Route; query?: QueryOf<Route> } }[PageRoute]

/** The names on a page's title buttons. */
export type ButtonOf<Route extends PageRoute> = (typeof pages)[Route] extends {
  buttons: readonly (infer Name extends string)[]
}
  ? Name
  : never
