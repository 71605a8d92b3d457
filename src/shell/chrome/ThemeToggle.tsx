import { Moon, Sun } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { isDarkTheme, setDarkTheme } from '#shell/theme.ts'

const lightModeLabel = trilingual('Ativar modo claro', 'Switch to light mode', 'Activar modo claro')
const darkModeLabel = trilingual('Ativar modo escuro', 'Switch to dark mode', 'Activar modo oscuro')

export function ThemeToggle() {
  const { tr } = useI18n()
  const [dark, setDark] = useState(false)
  useEffect(() => setDark(isDarkTheme()), [])

  const Icon = dark ? Sun : Moon
  return (
    <Button
      variant="ghost"
      size="icon"
      aria-label={tr(dark ? lightModeLabel : darkModeLabel)}
      onClick={() => {
        // Reads the current theme: `dark` may be out of date when a press is replayed right after hydration.
        setDarkTheme(!isDarkTheme())
        setDark(isDarkTheme())
      }}
    >
      <Icon aria-hidden size={20} />
    </Button>
  )
}
