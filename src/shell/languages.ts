import { canUseLocalStore, localStore } from './storage.ts'

/** Pages in the first language have no language prefix in their URL. */
export const languages = ['pt', 'en', 'es'] as const
export type Lang = (typeof languages)[number]

/** One value per language. There is no fallback, since every record has all three. */
export type Localized<T> = Record<Lang, T>
export type LocalizedString = Localized<string>

export const languageTags: LocalizedString = { pt: 'pt-BR', en: 'en', es: 'es' }

export const ogLocales: LocalizedString = { pt: 'pt_BR', en: 'en_US', es: 'es_ES' }

const labels: Localized<{ flag: string; label: string }> = {
  pt: { flag: '🇧🇷', label: 'Português' },
  en: { flag: '🇺🇸', label: 'English' },
  es: { flag: '🇪🇸', label: 'Español' },
}
export const languageOptions = languages.map((id) => ({ id, ...labels[id] }))

export const languageKey = 'qx:lang'

export function trilingual<T>(pt: T, en: T, es: T): Localized<T> {
  return { pt, en, es }
}

export function isLang(value: unknown): value is Lang {
  return (languages as readonly unknown[]).includes(value)
}

const localeTags: LocalizedString = { pt: 'pt-BR', en: 'en-US', es: 'es' }

/** Returns the locale for formatting numbers and dates. */
export function localeTag(lang: Lang = 'pt'): string {
  return localeTags[lang]
}

const languagePrefix = new RegExp(`^/(${languages.slice(1).join('|')})(?=/|$)`)

export function languageFromPath(path: string): Lang {
  const prefix = languagePrefix.exec(path)
  return prefix ? (prefix[1] as Lang) : 'pt'
}

export function stripLanguagePrefix(path: string): string {
  return path.replace(languagePrefix, '') || '/'
}

export function localizePath(path: string, lang: Lang): string {
  const plainPath = stripLanguagePrefix(path)
  if (lang === 'pt') return plainPath
  return plainPath === '/' ? `/${lang}` : `/${lang}${plainPath}`
}

const crawlerAgent = /bot|crawl|spider|slurp|lighthouse|preview|facebookexternalhit/i

/**
 * Returns the stored language, or the one a first-time visitor probably reads. Null for crawlers and browsers without
 * local storage, which aren't redirected.
 */
export function detectLanguage(): Lang | null {
  try {
    if (!canUseLocalStore()) return null
    const stored = localStore.read(languageKey)
    if (isLang(stored)) return stored
    if (crawlerAgent.test(navigator.userAgent)) return null
    return closestLanguage(navigator.languages?.[0] || navigator.language || 'pt')
  } catch {
    return null
  }
}

/** Returns the site's language that matches a browser's preferred one, such as `pt-BR`, or else English. */
export function closestLanguage(preferred: string): Lang {
  return languages.find((lang) => preferred.toLowerCase().startsWith(lang)) ?? 'en'
}
