import { createObservable } from './observable.ts'
import { localStore } from './storage.ts'

const themeKey = 'theme'

/** Runs inline before the first paint, so that a dark page never flashes light. */
export const themeInitScript = `try{if(localStorage.getItem('${themeKey}')==='dark')document.documentElement.classList.add('dark')}catch(e){}`

/** Whether the page is dark, for the buttons that show it. */
export const darkTheme = createObservable(false)

export function isDarkTheme(): boolean {
  return document.documentElement.classList.contains('dark')
}

export function setDarkTheme(dark: boolean): void {
  applyTheme(dark)
  localStore.write(themeKey, dark ? 'dark' : 'light')
}

function applyTheme(dark: boolean): void {
  document.documentElement.classList.toggle('dark', dark)
  darkTheme.set(dark)
}

/** Called when another page or tab may have changed the theme, such as the game, whose settings contain it. */
function applyStoredTheme(): void {
  const stored = localStore.read(themeKey)
  if (stored) applyTheme(stored === 'dark')
}
globalThis.addEventListener?.('pageshow', ({ persisted }) => persisted && applyStoredTheme())
globalThis.addEventListener?.('storage', ({ key }) => key === themeKey && applyStoredTheme())
