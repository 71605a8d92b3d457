import { useRouter, useRouterState } from '@tanstack/react-router'
import { createContext, type ReactNode, Suspense, useCallback, useContext, useEffect, useMemo } from 'react'
import {
  detectLanguage,
  type Lang,
  type Localized,
  languageFromPath,
  languageKey,
  languageTags,
  localizePath,
  stripLanguagePrefix,
} from './languages.ts'
import { isAdminPath } from './paths.ts'
import { localStore } from './storage.ts'
import { type UiTextKey, uiTexts } from './uiTexts.data.ts'

const LanguageContext = createContext<{ lang: Lang; setLang: (lang: Lang) => void }>({
  lang: 'pt',
  setLang: () => {},
})

/** Returns the page's language, a function to change it, and functions that return texts in it. */
export function useI18n() {
  const { lang, setLang } = useContext(LanguageContext)
  return useMemo(
    () => ({
      lang,
      setLang,
      t: (key: UiTextKey) => uiTexts[key][lang],
      tr: <T,>(record: Localized<T>) => record[lang],
    }),
    [lang, setLang],
  )
}

export function LocalizedText(texts: Localized<ReactNode>) {
  return texts[useI18n().lang]
}

/** Returns the path in the address bar, with its language prefix but without query and fragment. */
export function useAddressBarPath(): string {
  return useRouterState({ select: (state) => pathOf(state.location.publicHref) })
}

/** Returns the page's language, based on its URL. The panel is always in Portuguese. */
export function usePageLanguage(): Lang {
  const path = useAddressBarPath()
  return isAdminPath(stripLanguagePrefix(path)) ? 'pt' : languageFromPath(path)
}

/** Provides the URL's language and a function to change it. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { history } = useRouter()
  const lang = usePageLanguage()

  const moveTo = useCallback(
    (next: Lang) => {
      const { href } = history.location
      const path = pathOf(href)
      if (languageFromPath(path) !== next) {
        history.replace(localizePath(path, next) + href.slice(path.length))
      }
    },
    [history],
  )

  useEffect(() => {
    document.documentElement.lang = languageTags[lang]
  }, [lang])

  const service = useMemo(
    () => ({
      lang,
      setLang: (next: Lang) => {
        localStore.write(languageKey, next)
        moveTo(next)
      },
    }),
    [lang, moveTo],
  )
  return (
    <LanguageContext value={service}>
      {children}
      {/* In a `Suspense` like the page, so that React hydrates both together. Links that are hydrated after the redirect
          would keep their server-rendered URLs, in the old language. */}
      <Suspense>
        <FirstVisitRedirect moveTo={moveTo} />
      </Suspense>
    </LanguageContext>
  )
}

/** Redirects first-time visitors to the page in their language. */
function FirstVisitRedirect({ moveTo }: { moveTo: (lang: Lang) => void }) {
  const urlLang = languageFromPath(useAddressBarPath())
  useEffect(() => {
    if (localStore.read(languageKey)) return
    const detected = detectLanguage()
    const chosen = urlLang === 'pt' && detected ? detected : urlLang
    // Don't redirect if the choice can't be stored: the visitor would be redirected again on every visit.
    if (localStore.write(languageKey, chosen)) moveTo(chosen)
  }, [urlLang, moveTo])
  return null
}

function pathOf(href: string): string {
  return href.split(/[?#]/, 1)[0] || '/'
}
