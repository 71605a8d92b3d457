import type { QueryClient } from '@tanstack/react-query'
import type { Lang } from '#shell/languages.ts'

export interface RouterContext {
  queryClient: QueryClient
  /** The language of the current URL, kept up to date by the router's rewrites. */
  i18n: { lang: Lang }
}

/** Returns the language for a page's head. Takes the argument of the route's `head` function. */
export function routeLanguage({ match }: { match: { context: Partial<RouterContext> } }): Lang {
  return match.context.i18n?.lang ?? 'pt'
}
