/*
 * Serves the fonts from one of two sources, chosen by `fontStylesheetHost`: that host if it is
 * set, the site's own `/fonts` folder if not.
 */
import { preload } from 'react-dom'
import { fontFileHost, fontStylesheetHost } from '#shell/settings.ts'

const families = 'family=Lilita+One&family=Manrope:wght@400;500;600;700&family=Sora:wght@500;600;700;800'

export function fontLinks() {
  if (!fontStylesheetHost) return [{ rel: 'stylesheet', href: '/fonts/fonts.css' }]
  // Browsers fetch fonts in anonymous CORS mode, so the connection to the file host needs
  // `crossOrigin` to be reused.
  return [
    { rel: 'preconnect', href: fontStylesheetHost },
    { rel: 'preconnect', href: fontFileHost, crossOrigin: 'anonymous' as const },
    { rel: 'stylesheet', href: `${fontStylesheetHost}/css2?${families}&display=swap` },
  ]
}

/** Requests the site's text fonts before the style sheets need them. */
export function preloadSiteFonts(): void {
  if (fontStylesheetHost) return
  for (const face of ['manrope', 'sora']) {
    preload(`/fonts/${face}-latin.woff2`, { as: 'font', type: 'font/woff2', crossOrigin: 'anonymous' })
  }
}
