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

/** Where an address on the site leads on to, if it isn't a page's own. The host asks this, and so does the router. */
export function findRedirect(hostname: string, href: string): Redirect | undefined {
  const [path = ''] = href.split(/[?#]/, 1)
  const plainPath = stripLanguagePrefix(path)
  if (plainPath === '/' && hostname.toLowerCase() === adminHost) return { href: '/adm', status: 302 }
  // Each page has one address.
  const tidyPath = plainPath.replace(/^\/+/, '/').replace(/([^/])\/+$/, '$1')
  const localized = localizePath(movedPages.get(tidyPath) ?? tidyPath, languageFromPath(path))
  // One that began with two slashes would lead to another site. Browsers read "\" as one, and leave tabs out.
  const target = localized.replace(/^[/\\\s]+/, '/')
  return target === path ? undefined : { href: target + href.slice(path.length), status: 301 }
}
