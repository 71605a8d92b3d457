import { HeadContent, ScriptOnce, Scripts, useRouterState } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { adScriptUrl } from '#shell/ads/ads.ts'
import { earlyClickCapture } from '#shell/earlyInput.ts'
import { firstCodeWatch } from '#shell/firstCode.ts'
import { usePageLanguage } from '#shell/i18n.tsx'
import { installPromptCapture } from '#shell/installPrompt.ts'
import { languageTags } from '#shell/languages.ts'
import { isAdminPath } from '#shell/paths.ts'
import { sessionCapture } from '#shell/sessionCapture.ts'
import { adClientId } from '#shell/settings.ts'
import { themeInitScript } from '#shell/theme.ts'

export function RootDocument({ children }: { children: ReactNode }) {
  const lang = usePageLanguage()
  const path = useRouterState({ select: (state) => state.location.pathname })
  const hasAds = adClientId !== '' && path !== '/jogo' && !isAdminPath(path)
  return (
    // The theme script may have changed the element's class before React takes over. Browsers that translate pages move
    // their texts, and React would fail at the next change.
    <html lang={languageTags[lang]} translate="no" suppressHydrationWarning>
      <head>
        {/* In a route's head these would run again at each change of page. */}
        <ScriptOnce>{sessionCapture}</ScriptOnce>
        <ScriptOnce>{themeInitScript}</ScriptOnce>
        <ScriptOnce>{installPromptCapture}</ScriptOnce>
        <ScriptOnce>{earlyClickCapture}</ScriptOnce>
        <ScriptOnce>{firstCodeWatch}</ScriptOnce>
        <HeadContent />
        {hasAds && <script async src={adScriptUrl} crossOrigin="anonymous" />}
        <link rel="manifest" href={isAdminPath(path) ? '/adm.webmanifest' : '/manifest.webmanifest'} />
      </head>
      <body>
        {children}
        <Scripts />
      </body>
    </html>
  )
}
