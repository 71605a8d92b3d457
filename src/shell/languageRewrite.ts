import { type Lang, languageFromPath, localizePath, stripLanguagePrefix } from './languages.ts'

const fileExtension = /\.\w+$/

/**
 * Routes are matched without a language prefix, and every address the router builds gets the current
 * prefix back. `i18n` remembers the language between the two.
 */
export function languageRewrite(i18n: { lang: Lang }) {
  return {
    input: ({ url }: { url: URL }) => {
      i18n.lang = languageFromPath(url.pathname)
      if (i18n.lang !== 'pt') url.pathname = stripLanguagePrefix(url.pathname)
      return url
    },
    output: ({ url }: { url: URL }) => {
      const keepsPath = url.pathname.startsWith('/api/') || fileExtension.test(url.pathname)
      if (i18n.lang !== 'pt' && !keepsPath) url.pathname = localizePath(url.pathname, i18n.lang)
      return url
    },
  }
}
