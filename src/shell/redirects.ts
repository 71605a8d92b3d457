import { languageFromPath, localizePath, stripLanguagePrefix } from './languages.ts'
import { adminHost } from './settings.ts'

const movedPages = new Map([
  ['/comparar-servidores', '/servidores'],
  ['/teste-velocidade', '/'],
])

interface Redirect {
  href: string
  status: 301 | 302
}

/** Returns where a URL redirects to, or undefined if it doesn't. For the host and the router. */
export function findRedirect(hostname: string, href: string): Redirect | undefined {
  const [path = ''] = href.split(/[?#]/, 1)
  const plainPath = stripLanguagePrefix(path)
  if (plainPath === '/' && hostname.toLowerCase() === adminHost) return { href: '/adm', status: 302 }
  // Each page has only one URL, so extra slashes at the start and the end are removed.
  const tidyPath = plainPath.replace(/^\/+/, '/').replace(/([^/])\/+$/, '$1')
  const localized = localizePath(movedPages.get(tidyPath) ?? tidyPath, languageFromPath(path))
  // A target that begins with two slashes would lead to another site. Browsers read "\" as a slash and ignore tab
  // characters.
  const target = localized.replace(/^[/\\\s]+/, '/')
  return target === path ? undefined : { href: target + href.slice(path.length), status: 301 }
}
