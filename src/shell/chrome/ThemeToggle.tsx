import { Moon, Sun } from 'lucide-react'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { isDarkTheme, setDarkTheme, useDarkTheme } from '#shell/theme.ts'

const lightModeLabel = trilingual('Ativar modo claro', 'Switch to light mode', 'Activar modo claro')
const darkModeLabel = trilingual('Ativar modo escuro', 'Switch to dark mode', 'Activar modo oscuro')

export function ThemeToggle() {
  const { tr } = useI18n()
  const dark = useDarkTheme()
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
