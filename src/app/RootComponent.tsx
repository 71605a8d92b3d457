import { QueryClientProvider } from '@tanstack/react-query'
import { Outlet, useRouter, useRouterState } from '@tanstack/react-router'
import { type ReactNode, useEffect } from 'react'
import { CookieBanner } from '#shell/chrome/CookieBanner.tsx'
import { PullToRefresh } from '#shell/chrome/PullToRefresh.tsx'
import { SiteFooter } from '#shell/chrome/SiteFooter.tsx'
import { SiteHeader } from '#shell/chrome/SiteHeader.tsx'
import { useEarlyInput } from '#shell/earlyInput.ts'
import { LanguageProvider } from '#shell/i18n.tsx'
import { focusHeading } from '#shell/kit/focusHeading.ts'
import { isFullScreenPath } from '#shell/paths.ts'
import { cacheOpenPage } from '#shell/worker/serviceWorker.ts'
import { preloadSiteFonts } from './siteFonts.ts'
import { reportPageView, startUp } from './startUp.ts'

export function RootComponent() {
  const router = useRouter()
  const { queryClient } = router.options.context
  const path = useRouterState({ select: (state) => state.location.pathname })
  useEarlyInput()
  useEffect(startUp, [])
  useEffect(() => reportPageView(path), [path])
  useEffect(() => {
    let hasMoved = false
    const stopHistory = router.history.subscribe(() => {
      hasMoved = true
    })
    const stopRendered = router.subscribe('onRendered', ({ fromLocation, pathChanged }) => {
      // If the history hasn't changed, the visitor has followed a link to the page that is already open. Any other
      // navigation changes the history, even one that is cancelled with Back.
      const isOpenPage = !hasMoved
      hasMoved = false
      if (!fromLocation) return
      if (isOpenPage) window.scrollTo({ top: 0 })
      if (pathChanged || isOpenPage) focusHeading()
      cacheOpenPage()
    })
    return () => {
      stopHistory()
      stopRendered()
    }
  }, [router])
  return (
    <QueryClientProvider client={queryClient}>
      <LanguageProvider>
        <Layout bare={isFullScreenPath(path)}>
          <Outlet />
        </Layout>
      </LanguageProvider>
    </QueryClientProvider>
  )
}

function Layout({ bare, children }: { bare: boolean; children: ReactNode }) {
  // The key keeps the page mounted when the header and footer around it appear or disappear.
  const page = (
    <main id="conteudo" key="page" className="flex-1">
      {children}
    </main>
  )
  if (bare) return page
  preloadSiteFonts()
  return (
    <>
      <SiteHeader />
      <PullToRefresh />
      {page}
      <SiteFooter />
      {/* Hides the banner during a speed test or the game, which it would cover. Wide windows have room for both. */}
      <div className="in-[:root:has([data-busy])]:invisible beside:visible!">
        <CookieBanner />
      </div>
    </>
  )
}
