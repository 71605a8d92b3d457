import { Moon, Sun } from 'lucide-react'
import { useEffect } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { darkTheme, isDarkTheme, setDarkTheme } from '#shell/theme.ts'
import { useObservable } from '#shell/useObservable.ts'

const lightModeLabel = trilingual('Ativar modo claro', 'Switch to light mode', 'Activar modo claro')
const darkModeLabel = trilingual('Ativar modo escuro', 'Switch to dark mode', 'Activar modo oscuro')

export function ThemeToggle() {
  const { tr } = useI18n()
  const dark = useObservable(darkTheme)
  useEffect(() => darkTheme.set(isDarkTheme()), [])

  const Icon = dark ? Sun : Moon
  return (
    <Button
      variant="ghost"
      size="icon"
      aria-label={tr(dark ? lightModeLabel : darkModeLabel)}
      // Reads the current theme: `dark` may be out of date when a press is replayed right after hydration.
      onClick={() => setDarkTheme(!isDarkTheme())}
    >
      <Icon aria-hidden size={20} />
    </Button>
  )
}
