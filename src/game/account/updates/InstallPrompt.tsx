/*
 * Shows a card that offers installation, and hides it once the app is installed or the player
 * accepts. The button uses the browser's install prompt if one waits in `window.__bip`, and
 * otherwise opens or closes written instructions. That global is shared with code outside the
 * component, so it is cleared as soon as its prompt is used.
 */
import { useEffect, useState } from 'react'
import { channelKey } from '#shell/channel.ts'
import { useI18n } from '#shell/i18n.tsx'
import { askToInstall, isAppleMobile } from '#shell/installPrompt.ts'
import { Notice } from '#shell/kit/Notice.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { isStandalone } from '#shell/standalone.ts'
import { sessionStore } from '#shell/storage.ts'

const texts = {
  title: trilingual('ZorboTest no seu celular', 'Get ZorboTest on your phone', 'ZorboTest en tu celular'),
  hint: trilingual(
    'Grátis. Instala em um toque.',
    'Free. Installs in one tap.',
    'Gratis. Se instala en un toque.',
  ),
  install: trilingual('Instalar', 'Install', 'Instalar'),
  safari: trilingual(
    'No Safari, toque em Compartilhar (□↑) e escolha "Adicionar à Tela de Início".',
    'In Safari, tap Share (□↑) and choose "Add to Home Screen".',
    'En Safari, toca Compartir (□↑) y elige "Agregar a inicio".',
  ),
  menu: trilingual(
    'Abra o menu do navegador (⋮) e escolha "Instalar app" ou "Adicionar à tela inicial".',
    'Open the browser menu (⋮) and choose "Install app" or "Add to Home screen".',
    'Abre el menú del navegador (⋮) y elige "Instalar app" o "Agregar a pantalla de inicio".',
  ),
}

/** Offers to install the site as an app, unless it already runs as one. */
export function InstallPrompt() {
  const { tr } = useI18n()
  // Decided once, on mount: the card stays away for the "itch" channel and inside the installed
  // app. Later changes to the stored channel have no effect on a mounted card.
  const [shown, setShown] = useState(() => sessionStore.read(channelKey) !== 'itch' && !isStandalone())
  const [howToOpen, setHowToOpen] = useState(false)
  // `appinstalled` also fires when the player installs from the browser's own menu, so the card
  // goes away without a press of its button.
  useEffect(() => {
    const hide = () => {
      window.__bip = null
      setShown(false)
    }
    window.addEventListener('appinstalled', hide)
    return () => window.removeEventListener('appinstalled', hide)
  }, [])
  // This return must stay below the hooks, because React needs the same hooks in the same order on
  // each render.
  if (!shown) return null

  async function install() {
    const prompt = window.__bip
    // Without a prompt, each press flips the instructions: the first opens them, the second closes
    // them.
    if (!prompt) return setHowToOpen(!howToOpen)
    // Discard the browser's install prompt, because it can be shown only once.
    window.__bip = null
    // If the player declines, the card stays but the prompt is spent, so the next press shows the
    // instructions unless a new prompt has arrived. A rejection ends in the button's `catch`,
    // which opens them too.
    if (await askToInstall(prompt)) setShown(false)
  }
  return (
    <div className="rounded-3xl border bg-soft p-4">
      <div className="flex items-center gap-3">
        <img src="/icon.png" alt="" width={40} height={40} className="rounded-full" />
        <div className="min-w-0 flex-1">
          <p className="font-semibold">{tr(texts.title)}</p>
          <p className="text-sm text-muted">{tr(texts.hint)}</p>
        </div>
        <PrimaryButton
          className="px-5!"
          aria-expanded={howToOpen}
          onClick={() => install().catch(() => setHowToOpen(true))}
        >
          {tr(texts.install)}
        </PrimaryButton>
      </div>
      {howToOpen && (
        <Notice className="mt-3 scroll-mb-8 text-sm">
          {tr(isAppleMobile() ? texts.safari : texts.menu)}
        </Notice>
      )}
    </div>
  )
}
