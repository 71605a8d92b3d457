import { useSyncExternalStore } from 'react'
import { stripLanguagePrefix } from './languages.ts'
import { isAdminPath } from './paths.ts'
import { localStore } from './storage.ts'

const themeKey = 'theme'

/** Runs inline before the first paint, so that a dark page never flashes light. */
export const themeInitScript = `try{if(localStorage.getItem('${themeKey}')==='dark')document.documentElement.classList.add('dark')}catch(e){}`

export function isDarkTheme(): boolean {
  return document.documentElement.classList.contains('dark')
}

/** The same for components, which render again when the theme changes. */
export function useDarkTheme(): boolean {
  return useSyncExternalStore(watchTheme, isDarkTheme, () => false)
}

function watchTheme(listener: () => void): () => void {
  const changes = new MutationObserver(listener)
  changes.observe(document.documentElement, { attributeFilter: ['class'] })
  return () => changes.disconnect()
}

export function setDarkTheme(dark: boolean): void {
  document.documentElement.classList.toggle('dark', dark)
  localStore.write(themeKey, dark ? 'dark' : 'light')
}

/**
 * Called when another page or tab may have changed the theme, such as the game, whose settings contain it. The
 * operators' panel has a theme of its own.
 */
function applyStoredTheme(): void {
  const stored = localStore.read(themeKey)
  if (stored && !isAdminPath(stripLanguagePrefix(location.pathname))) {
    document.documentElement.classList.toggle('dark', stored === 'dark')
  }
}
globalThis.addEventListener?.('pageshow', ({ persisted }) => persisted && applyStoredTheme())
globalThis.addEventListener?.('storage', ({ key }) => key === themeKey && applyStoredTheme())
