/*
 * Lets the player start an update check inside the Android app and shows how it goes. Two sources
 * feed the panel: the result of `checkApkUpdate`, which selects the message, and
 * `zorbo:screenstatus` events, which drive the bar and can report work that this button didn't
 * start. The label, the bar and the busy state are derived from both on each render.
 */
import { useEffect, useState } from 'react'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import {
  cancelScreenUpdate,
  checkApkUpdate,
  formatVersionCode,
  screenProgressPct,
  wrapperVersionCode,
} from './apkUpdates.ts'
import { CancelDownloadButton, UpdateProgressButton } from './UpdateProgressButton.tsx'
import { fill, updateTexts } from './updateTexts.ts'

/**
 * The keys must match the results of `checkApkUpdate`, since a result is looked up here by name. A
 * result without an entry shows no message.
 */
const messages = {
  legacy: trilingual(
    'Há uma atualização do jogo. Reabra o aplicativo para buscar; a busca imediata exige uma versão mais recente do aplicativo.',
    'A game update is available. Reopen the app to check; immediate checks require a newer app version.',
    'Hay una actualización del juego. Vuelve a abrir la aplicación para buscar; la búsqueda inmediata requiere una versión más reciente.',
  ),
  latest: trilingual(
    `Jogo v${GAME_VERSION}; aplicativo{v} sem atualização disponível.`,
    `Game v${GAME_VERSION}; app{v} has no available update.`,
    `Juego v${GAME_VERSION}; aplicación{v} sin actualización disponible.`,
  ),
  cancelled: trilingual(
    'Download cancelado. Toque para recomeçar.',
    'Download cancelled. Tap to start over.',
    'Descarga cancelada. Toca para empezar de nuevo.',
  ),
  offline: updateTexts.offline,
  error: trilingual(
    'Não foi possível verificar agora. Tente de novo.',
    "Couldn't check right now. Try again.",
    'No se pudo verificar ahora. Inténtalo de nuevo.',
  ),
}

type Result = 'idle' | 'busy' | Awaited<ReturnType<typeof checkApkUpdate>>

/** A button that makes the Android app check for newer versions of the game and of itself. */
export function WrapperUpdatePanel() {
  const { tr } = useI18n()
  const [result, setResult] = useState<Result>('idle')
  // This and the bar's value start from the global status, so a panel opened during a download
  // shows it without waiting for the next event.
  const [status, setStatus] = useState(() => window.__zorboScreenStatus)
  const [shown, setShown] = useState(() => screenProgressPct(window.__zorboScreenStatus))
  useEffect(() => {
    const onStatus = ({ detail }: WindowEventMap['zorbo:screenstatus']) => {
      setStatus(detail)
      // The bar never moves back during a check.
      setShown((before) => Math.max(before, screenProgressPct(detail)))
    }
    window.addEventListener('zorbo:screenstatus', onStatus)
    return () => window.removeEventListener('zorbo:screenstatus', onStatus)
  }, [])

  async function check() {
    setResult('busy')
    // Needed because events can only raise the value: after a check that reached 80, the next one
    // would otherwise stay at 80 until it got past it.
    setShown(0)
    setResult(await checkApkUpdate())
  }
  const isDownloading = status?.state === 'downloading'
  // A download or check that the app reports also blocks the button, even if `result` is still
  // `idle`.
  const isBusy = result === 'busy' || isDownloading || status?.state === 'checking'
  const code = wrapperVersionCode()
  // `idle` and `busy` have no entry, so starting a check removes the previous message.
  const message = result in messages ? messages[result as keyof typeof messages] : null
  const label = isBusy ? updateTexts.checking : updateTexts.check
  // While the app checks, the bar is empty; it fills during a download. Cancelling empties it only
  // if `cancelScreenUpdate` reports success. The version text brings its own leading space,
  // because `{v}` directly follows the word for the app, and it is empty if there is no version
  // code.
  return (
    <div className="zorbo-update-card">
      <UpdateProgressButton
        label={tr(isDownloading ? fill(updateTexts.downloading, { n: shown }) : label)}
        progress={isDownloading ? shown : isBusy ? 0 : null}
        busy={isBusy}
        onClick={check}
      />
      {isDownloading && window.ZorboScreenUpdate?.cancel && (
        <CancelDownloadButton onClick={() => cancelScreenUpdate() && setShown(0)} />
      )}
      {message && <p role="status">{tr(fill(message, { v: code ? ` v${formatVersionCode(code)}` : '' }))}</p>}
    </div>
  )
}
