/*
 * Collects the meta tags and links that depend on neither the page nor the language, so the
 * function takes no arguments. The title here is just the site's name.
 */
import { siteName } from '#shell/heads.ts'
import { adClientId, searchVerificationToken } from '#shell/settings.ts'
import stylesheet from '#shell/theme.css?url'
import { fontLinks } from './siteFonts.ts'

/**
 * Each of the two optional tags appears only if its setting has a value. Otherwise an empty array
 * is spread, which adds no entry, rather than a tag without content.
 */
export function sharedHead() {
  return {
    meta: [
      { charSet: 'utf-8' },
      { title: siteName },
      { name: 'viewport', content: 'width=device-width, initial-scale=1, viewport-fit=cover' },
      { name: 'theme-color', content: '#0e7490' },
      { name: 'apple-mobile-web-app-capable', content: 'yes' },
      { name: 'apple-mobile-web-app-title', content: siteName },
      { property: 'og:site_name', content: siteName },
      ...(adClientId ? [{ name: 'google-adsense-account', content: adClientId }] : []),
      ...(searchVerificationToken
        ? [{ name: 'google-site-verification', content: searchVerificationToken }]
        : []),
    ],
    links: [
      { rel: 'stylesheet', href: stylesheet },
      { rel: 'icon', href: '/favicon.ico', type: 'image/x-icon' },
      { rel: 'icon', href: '/icon.png', type: 'image/png' },
      { rel: 'apple-touch-icon', href: '/apple-touch-icon.png' },
      ...fontLinks(),
    ],
  }
}
