import { HeadContent, ScriptOnce, Scripts, useRouterState } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { adScriptUrl } from '#shell/ads/ads.ts'
import { earlyClickScript } from '#shell/earlyInput.ts'
import { usePageLanguage } from '#shell/i18n.tsx'
import { initialLoadScript } from '#shell/initialLoad.ts'
import { installPromptScript } from '#shell/installPrompt.ts'
import { languageTags } from '#shell/languages.ts'
import { isAdminPath } from '#shell/paths.ts'
import { sessionCaptureScript } from '#shell/sessionCapture.ts'
import { adClientId } from '#shell/settings.ts'
import { themeInitScript } from '#shell/theme.ts'

export function RootDocument({ children }: { children: ReactNode }) {
  const lang = usePageLanguage()
  const path = useRouterState({ select: (state) => state.location.pathname })
  const hasAds = adClientId !== '' && path !== '/jogo' && !isAdminPath(path)
  // Prevents automatic translation, which replaces text nodes: React would fail at its next update. The meta tag is for
  // Chrome. Firefox respects `translate` only on the body.
  return (
    // Suppresses React's warning about the class, which the theme script may have changed before React starts.
    <html lang={languageTags[lang]} translate="no" suppressHydrationWarning>
      <head>
        {/* In a route's head, these scripts would run again on every navigation. */}
        <ScriptOnce>{sessionCaptureScript}</ScriptOnce>
        <ScriptOnce>{themeInitScript}</ScriptOnce>
        <ScriptOnce>{installPromptScript}</ScriptOnce>
        <ScriptOnce>{earlyClickScript}</ScriptOnce>
        <ScriptOnce>{initialLoadScript}</ScriptOnce>
        <HeadContent />
        {hasAds && <script async src={adScriptUrl} crossOrigin="anonymous" />}
        <link rel="manifest" href={isAdminPath(path) ? '/adm.webmanifest' : '/manifest.webmanifest'} />
        <meta name="google" content="notranslate" />
      </head>
      <body translate="no">
        {children}
        <Scripts />
      </body>
    </html>
  )
}
