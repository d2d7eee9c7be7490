import type { PageRoute, pages } from '@/config/pages'

/**
 * The query of each page. They are declared in `src/pages/links.ts`, because the shell can't import the records in
 * them.
 */
export interface PageQueries {}

/** What a page can offer to the one above it, to get a result back. Declared in the same file. */
export interface Handback {}

export type QueryOf<Route extends PageRoute> = Route extends keyof PageQueries
  ? PageQueries[Route]
  : Record<string, never>

/**
 * Refuses keys that the page doesn't know. Without this, TypeScript accepts them if the query comes from a variable.
 */
type Known<Route extends PageRoute, Given> = Given & { [Key in Exclude<keyof Given, keyof QueryOf<Route>>]: never }

/** The query as an argument, optional if the page needs none of its keys. */
export type QueryArgument<Route extends PageRoute, Given = QueryOf<Route>> =
  Record<never, never> extends QueryOf<Route> ? [query?: Known<Route, Given>] : [query: Known<Route, Given>]

/** A page with its query, as menus and tables store it. */
export type PageLink = { [Route in PageRoute]: { page: Route; query?: QueryOf<Route> } }[PageRoute]

/** The names on a page's title buttons. */
export type ButtonOf<Route extends PageRoute> = (typeof pages)[Route] extends {
  buttons: readonly (infer Name extends string)[]
}
  ? Name
  : never
