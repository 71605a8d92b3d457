import { useEffect, useState } from 'react'
import { localStore } from '#shell/storage.ts'

export const ADMIN_THEME_KEY = 'zorbo.adm.theme'
export type AdminThemeSetting = 'light' | 'dark' | 'system'

export interface AdminTheme {
  theme: AdminThemeSetting
  setTheme: (setting: AdminThemeSetting) => void
}

export function resolveDarkTheme(setting: AdminThemeSetting, prefersDark: boolean): boolean {
  return setting === 'system' ? prefersDark : setting === 'dark'
}

/** Applies the panel's theme, and restores the site's when the panel closes. */
export function useAdminThemeState(): AdminTheme {
  const [theme, show] = useState<AdminThemeSetting>('system')
  useEffect(() => {
    const stored = localStore.read(ADMIN_THEME_KEY)
    if (stored === 'light' || stored === 'dark') show(stored)
  }, [])
  useEffect(() => {
    const { classList } = document.documentElement
    const wasDark = classList.contains('dark')
    const system = matchMedia('(prefers-color-scheme: dark)')
    const apply = () => classList.toggle('dark', resolveDarkTheme(theme, system.matches))
    apply()
    system.addEventListener('change', apply)
    return () => {
      system.removeEventListener('change', apply)
      classList.toggle('dark', wasDark)
    }
  }, [theme])
  function setTheme(setting: AdminThemeSetting) {
    localStore.write(ADMIN_THEME_KEY, setting)
    show(setting)
  }
  return { theme, setTheme }
}

/** Part of the public interface: keep this name, although no other file uses it. */
export const adminThemeState = useAdminThemeState
