import { localStore } from './storage.ts'

const themeKey = 'theme'

/** Runs inline before the first paint, so that a dark page never flashes light. */
export const themeInitScript = `try{if(localStorage.getItem('${themeKey}')==='dark')document.documentElement.classList.add('dark')}catch(e){}`

export function isDarkTheme(): boolean {
  return document.documentElement.classList.contains('dark')
}

export function setDarkTheme(dark: boolean): void {
  document.documentElement.classList.toggle('dark', dark)
  localStore.write(themeKey, dark ? 'dark' : 'light')
}
