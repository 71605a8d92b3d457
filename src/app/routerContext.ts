import type { QueryClient } from '@tanstack/react-query'
import type { Lang } from '#shell/languages.ts'

export interface RouterContext {
  queryClient: QueryClient
  /** The language of the current URL, kept up to date by the router's rewrites. */
  i18n: { lang: Lang }
}

/** Returns the language in which a route builds its head. */
export function routeLanguage({ match }: { match: { context: Partial<RouterContext> } }): Lang {
  return match.context.i18n?.lang ?? 'pt'
}
