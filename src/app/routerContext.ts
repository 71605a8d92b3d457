import type { QueryClient } from '@tanstack/react-query'
import type { Lang } from '#shell/languages.ts'

export interface RouterContext {
  queryClient: QueryClient
  /** The language of the address read last; the router's rewrites keep it current. */
  i18n: { lang: Lang }
}

/** The language in which a route builds its head. */
export function routeLanguage({ match }: { match: { context: Partial<RouterContext> } }): Lang {
  return match.context.i18n?.lang ?? 'pt'
}
