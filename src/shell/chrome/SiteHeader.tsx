import { Link, useRouter, useRouterState } from '@tanstack/react-router'
import { Menu, X } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { LanguageSwitch } from './LanguageSwitch.tsx'
import { navItems } from './navigation.data.ts'
import { SiteLogo } from './SiteLogo.tsx'
import { ThemeToggle } from './ThemeToggle.tsx'

const skipLabel = trilingual('Pular para o conteúdo', 'Skip to content', 'Saltar al contenido')
const mainNavigation = trilingual('Principal', 'Main', 'Principal')
const mobileNavigation = trilingual('Menu móvel', 'Mobile menu', 'Menú móvil')

export function SiteHeader() {
  const { tr } = useI18n()
  const router = useRouter()
  const [menuOpen, setMenuOpen] = useState(false)
  const menuButton = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    if (!menuOpen) return
    const listening = new AbortController()
    const { signal } = listening
    const { innerWidth } = window
    const close = () => setMenuOpen(false)
    const closeByKey = ({ key }: KeyboardEvent) => {
      if (key !== 'Escape') return
      close()
      menuButton.current?.focus()
    }
    const header = menuButton.current?.closest('header')
    const closeFromOutside = ({ target }: Event) => header?.contains(target as Node) || close()
    addEventListener('keydown', closeByKey, { signal })
    addEventListener('pointerup', closeFromOutside, { signal })
    addEventListener('focusin', closeFromOutside, { signal })
    // Closes the menu when a phone is rotated. `resize` also fires when the browser's bars appear, but then the width
    // stays the same.
    addEventListener('resize', () => innerWidth === window.innerWidth || close(), { signal })
    const stop = router.subscribe('onBeforeNavigate', ({ fromLocation, toLocation, hrefChanged }) => {
      const changesOnlyLanguage = !hrefChanged && fromLocation?.publicHref !== toLocation.publicHref
      if (!changesOnlyLanguage) close()
    })
    return () => {
      listening.abort()
      stop()
    }
  }, [menuOpen, router])

  const isLoading = useRouterState({ select: (state) => state.isLoading })
  const MenuIcon = menuOpen ? X : Menu
  return (
    // When a phone is rotated, browsers keep whatever is at the top centre of the window in view. If that were the
    // header, which scrolls away in landscape, the page would jump to the top. So the header sticks one pixel lower,
    // with only its shadow above it, and browsers choose the text instead.
    <header className="sticky top-px z-40 has-aria-expanded:z-60 landscape-phone:relative landscape-phone:top-0 enlarged:relative enlarged:top-0 print:static border-b bg-background/90 shadow-[0_-1px] shadow-background/90 backdrop-blur-md">
      <a
        href="#conteudo"
        className="sr-only focus:not-sr-only focus:absolute focus:top-2 focus:left-2 focus:z-50 focus:rounded-xl focus:bg-primary focus:px-4 focus:py-2 focus:font-semibold focus:text-on-primary"
      >
        {tr(skipLabel)}
      </a>
      <div className="mx-auto flex h-16 landscape-phone:h-12 enlarged:h-auto max-w-6xl items-center gap-1 gutter-3 sm:gutter-6">
        <SiteLogo />
        <nav aria-label={tr(mainNavigation)} className="ml-8 hidden items-center gap-1 lg:flex">
          <NavLinks className="rounded-xl px-3.5 py-2" />
        </nav>
        <div className="ml-auto flex min-w-0 items-center gap-1">
          <LanguageSwitch />
          <ThemeToggle />
          <Button
            ref={menuButton}
            variant="ghost"
            size="icon"
            aria-label="Menu"
            aria-expanded={menuOpen}
            className="lg:hidden"
            onClick={() => setMenuOpen(!menuOpen)}
          >
            <MenuIcon aria-hidden size={22} />
          </Button>
        </div>
      </div>
      {/* A progress bar, shown only if the next page is slow to load. */}
      {isLoading && (
        <div aria-hidden="true" className="absolute inset-x-0 top-full animate-late motion-reduce:hidden">
          <div className="h-1 animate-pulse bg-primary" />
        </div>
      )}
      {/* Overlays the page instead of pushing it down. Otherwise, the page would move under the finger when a press
          outside closes the menu. */}
      {menuOpen && (
        <nav
          aria-label={tr(mobileNavigation)}
          className="absolute inset-x-0 top-full flex max-h-[calc(100dvh-100%)] flex-col overflow-y-auto border-y bg-background px-4 py-3 shadow-soft lg:hidden"
        >
          <NavLinks className="rounded-xl px-3 py-3 text-lg" />
        </nav>
      )}
    </header>
  )
}

function NavLinks({ className }: { className: string }) {
  const { t } = useI18n()
  const links = [...navItems.map(({ to, label }) => ({ to, text: t(label) })), gameLink]
  return links.map(({ to, text }) => (
    <Link
      key={to}
      to={to}
      activeOptions={{ exact: to === '/', includeSearch: false }}
      className={`font-semibold text-muted transition hover:text-primary aria-[current=page]:bg-soft aria-[current=page]:text-primary ${className}`}
    >
      {text}
    </Link>
  ))
}

const gameLink = { to: '/zorbo-climb', text: 'Zorbo Climb' } as const
