import { localStore } from './storage.ts'

export type Lang = 'pt' | 'en' | 'es'

/** One value per language. There is no fallback: every record carries all three. */
export type Localized<T> = Record<Lang, T>
export type LocalizedString = Localized<string>

export const languages: readonly Lang[] = ['pt', 'en', 'es']

export const languageTags: LocalizedString = { pt: 'pt-BR', en: 'en', es: 'es' }

export const ogLocales: LocalizedString = { pt: 'pt_BR', en: 'en_US', es: 'es_ES' }

export const languageOptions: readonly { id: Lang; flag: string; label: string }[] = [
  { id: 'pt', flag: '🇧🇷', label: 'Português' },
  { id: 'en', flag: '🇺🇸', label: 'English' },
  { id: 'es', flag: '🇪🇸', label: 'Español' },
]

export const languageKey = 'qx:lang'

export function trilingual<T>(pt: T, en: T, es: T): Localized<T> {
  return { pt, en, es }
}

function isLang(value: unknown): value is Lang {
  return value === 'pt' || value === 'en' || value === 'es'
}

/** The locale in which numbers and dates are written. */
export function localeTag(lang: Lang = 'pt'): string {
  if (lang === 'pt') return 'pt-BR'
  return lang === 'es' ? 'es' : 'en-US'
}

export function languageFromPath(path: string): Lang {
  const prefix = /^\/(en|es)(?=\/|$)/.exec(path)
  return prefix ? (prefix[1] as Lang) : 'pt'
}

export function stripLanguagePrefix(path: string): string {
  return path.replace(/^\/(en|es)(?=\/|$)/, '') || '/'
}

export function localizePath(path: string, lang: Lang): string {
  const plainPath = stripLanguagePrefix(path)
  if (lang === 'pt') return plainPath
  return plainPath === '/' ? `/${lang}` : `/${lang}${plainPath}`
}

const crawlerAgent = /bot|crawl|spider|slurp|lighthouse|preview|facebookexternalhit/i

/** The language a first visitor probably reads; null for crawlers, which are never redirected. */
export function detectLanguage(): Lang | null {
  try {
    const stored = localStore.read(languageKey)
    if (isLang(stored)) return stored
    if (crawlerAgent.test(navigator.userAgent)) return null
    const preferred = (navigator.languages?.[0] || navigator.language || 'pt').toLowerCase()
    if (preferred.startsWith('es')) return 'es'
    return preferred.startsWith('pt') ? 'pt' : 'en'
  } catch {
    return null
  }
}
