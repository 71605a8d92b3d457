import { useCallback, useEffect, useState } from 'react'
import { askToInstall, type InstallPromptEvent, isAppleMobile } from '#shell/installPrompt.ts'
import { Button } from '#shell/kit/Button.tsx'
import { isStandalone } from '#shell/standalone.ts'

const steps = {
  safari: [
    'Abra esta página no Safari.',
    'Toque em Compartilhar (quadrado com seta).',
    'Escolha “Adicionar à Tela de Início” e confirme “Zorbo ADM”.',
  ],
  others: [
    'Abra o menu do navegador (⋮ no Chrome, … no Edge).',
    'Toque em “Instalar app” ou “Adicionar à tela inicial”.',
    'Confirme o nome “Zorbo ADM”. Se aparecer o jogo, recarregue esta página e tente de novo.',
  ],
}

/** Offers to install the panel as a separate app. */
export function AdminAppInstallCard() {
  const [prompt, setPrompt] = useState<InstallPromptEvent | null>(null)
  const [isInstalled, setIsInstalled] = useState(false)
  const [showsSteps, setShowsSteps] = useState(false)

  // Forgets the browser's install prompt, also in `window.__bip`, because it works only once.
  const dropPrompt = useCallback(() => {
    setPrompt(null)
    window.__bip = null
  }, [])

  useEffect(() => {
    // Switch to the panel's manifest, which makes the browser's own menu install the panel, not the site.
    for (const link of document.querySelectorAll('link[rel="manifest"]'))
      link.setAttribute('href', '/adm.webmanifest')
    setIsInstalled(isStandalone())
    setPrompt(window.__bip ?? null)
    const leaving = new AbortController()
    const { signal } = leaving
    window.addEventListener('bip-ready', () => window.__bip && setPrompt(window.__bip), { signal })
    window.addEventListener(
      'beforeinstallprompt',
      (event) => {
        event.preventDefault()
        setPrompt(event as InstallPromptEvent)
      },
      { signal },
    )
    window.addEventListener(
      'appinstalled',
      () => {
        setIsInstalled(true)
        dropPrompt()
      },
      { signal },
    )
    return () => leaving.abort()
  }, [dropPrompt])

  async function install() {
    if (!prompt) return setShowsSteps(true)
    try {
      if (await askToInstall(prompt)) setIsInstalled(true)
    } finally {
      dropPrompt()
    }
  }
  return (
    <section className="mt-6 grid gap-3 border-t pt-5">
      <div className="flex items-center gap-3">
        <img src="/adm-icon-192.png" alt="" width={44} height={44} className="rounded-xl" />
        <div>
          <h3 className="font-semibold">App Zorbo ADM</h3>
          <p className="text-sm text-muted">Abre direto no painel, separado do site e do jogo.</p>
        </div>
      </div>
      {isInstalled ? (
        <p className="text-sm">App ADM já está aberto como aplicativo.</p>
      ) : (
        <Button variant="outline" className="justify-self-start" onClick={() => install().catch(() => {})}>
          Instalar app ADM
        </Button>
      )}
      {showsSteps && !isInstalled && (
        <ol className="list-decimal ps-5 text-sm">
          {steps[isAppleMobile() ? 'safari' : 'others'].map((step) => (
            <li key={step}>{step}</li>
          ))}
        </ol>
      )}
    </section>
  )
}
