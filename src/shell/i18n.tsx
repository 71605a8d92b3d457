import { useRouter, useRouterState } from '@tanstack/react-router'
import { createContext, type ReactNode, useCallback, useContext, useEffect, useMemo, useRef } from 'react'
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
import { whenIdle } from './whenIdle.ts'

const LanguageContext = createContext<{ lang: Lang; setLang: (lang: Lang) => void }>({
  lang: 'pt',
  setLang: () => {},
})

/** The language service of every screen, site and game alike. */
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

/** The address as the visitor sees it, with its language prefix, without query and fragment. */
export function usePublicPath(): string {
  return useRouterState({ select: (state) => pathOf(state.location.publicHref) })
}

/** What the page speaks: the language of its address. The panel has Portuguese alone, wherever it is opened. */
export function usePageLanguage(): Lang {
  const path = usePublicPath()
  return isAdminPath(stripLanguagePrefix(path)) ? 'pt' : languageFromPath(path)
}

/** Derives the language from the address, its only source, and offers to move to another one. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { history, ssr } = useRouter()
  const addressLang = languageFromPath(usePublicPath())
  const lang = usePageLanguage()
  const firstVisitHandled = useRef(false)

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
    if (firstVisitHandled.current) return
    firstVisitHandled.current = true
    if (localStore.read(languageKey)) return
    const detected = detectLanguage()
    const chosen = addressLang === 'pt' && detected ? detected : addressLang
    // Where the choice cannot be kept, moving would repeat at every visit.
    if (!localStore.write(languageKey, chosen)) return
    const move = () => localStore.read(languageKey) === chosen && moveTo(chosen)
    // Links that come to life only now would keep the addresses of the language in which the server wrote them.
    if (ssr) whenIdle(move)
    else move()
  }, [addressLang, moveTo, ssr])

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
  return <LanguageContext value={service}>{children}</LanguageContext>
}

function pathOf(href: string): string {
  return href.split(/[?#]/, 1)[0] || '/'
}
