import { type Lang, languageFromPath, localizePath, stripLanguagePrefix } from './languages.ts'

const fileExtension = /\.\w+$/

/**
 * Removes the language prefix from URLs before the router matches them, and adds it to every URL that the router
 * builds. `i18n` stores the current language.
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
      // Copy `url` instead of changing it: the router still needs the original, without the language prefix, to
      // recognise links to the open page.
      const publicUrl = new URL(url)
      publicUrl.pathname = localizePath(url.pathname, i18n.lang)
      return publicUrl
    },
  }
}
