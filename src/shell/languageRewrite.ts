import { type Lang, languageFromPath, localizePath, stripLanguagePrefix } from './languages.ts'

const fileExtension = /\.\w+$/

/**
 * The router matches routes without a language prefix, and every URL that it builds gets the current prefix again.
 * `i18n` remembers the language in between.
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
      if (i18n.lang === 'pt' || keepsPath) return url
      // The router compares `url`, without the prefix, with the open page's, to recognize links to that page.
      const publicUrl = new URL(url)
      publicUrl.pathname = localizePath(url.pathname, i18n.lang)
      return publicUrl
    },
  }
}
