/*
 * Chooses what the update area offers and runs the download of a new Android app. An app package
 * comes first, then game files that are ready to apply, and last a panel with a check button,
 * which differs between the Android app and a browser. The package card starts the download
 * through `window.ZorboApkInstall` and then follows `zorbo:apkprogress` events, whose negative
 * values are signals and not percentages.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { isApkWrapper } from '#game/account/session/androidApp.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { announce } from '#game/model/announce.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { reloadPage } from '#shell/leaveQuestion.ts'
import { type ApkInfo, readApkPct } from './apkUpdates.ts'
import { CancelDownloadButton, UpdateProgressButton } from './UpdateProgressButton.tsx'
import { fill, updateTexts } from './updateTexts.ts'
import { useAppUpdates } from './useAppUpdates.ts'
import { WebUpdatePanel } from './WebUpdatePanel.tsx'
import { WrapperUpdatePanel } from './WrapperUpdatePanel.tsx'

const texts = {
  newApp: trilingual('Nova versão disponível', 'New version available', 'Nueva versión disponible'),
  newAppText: trilingual(
    'Versão {v}. Instala por cima e seu progresso continua.',
    'Version {v}. Installs over it; your progress stays.',
    'Versión {v}. Se instala encima y tu progreso sigue.',
  ),
  newGame: trilingual('Novidades no jogo', 'Game updated', 'Novedades en el juego'),
  newGameText: trilingual(
    'A atualização está pronta. Toque para aplicar.',
    'The update is ready. Tap to apply.',
    'La actualización está lista. Toca para aplicar.',
  ),
  apply: trilingual('Aplicar atualização', 'Apply update', 'Aplicar actualización'),
  opening: trilingual('Abrindo instalador…', 'Opening installer…', 'Abriendo instalador…'),
  started: trilingual('Baixando atualização…', 'Downloading update…', 'Descargando actualización…'),
  again: trilingual('Instalar novamente', 'Install again', 'Instalar de nuevo'),
  install: trilingual('Baixar e instalar', 'Download & install', 'Descargar e instalar'),
}

/** Shows the newest update that can be installed or applied, or a button that checks for one. */
export function UpdateCard() {
  const { tr } = useI18n()
  const { screens, apk } = useAppUpdates()
  if (apk) return <ApkCard apk={apk} />
  if (!screens) return isApkWrapper() ? <WrapperUpdatePanel /> : <WebUpdatePanel />
  return (
    <Card title={tr(texts.newGame)} text={tr(texts.newGameText)}>
      <UpdateProgressButton label={tr(texts.apply)} progress={100} pulse onClick={applyScreenUpdate} />
    </Card>
  )
}

/**
 * Clears the pending update before announcing it, so that listeners that read the global already
 * find it empty. The reload comes last, because it ends the page that runs these steps.
 */
function applyScreenUpdate() {
  window.__zorboUpdate = ''
  announce('zorbo:update')
  reloadPage()
}

/** Offers a newer version of the Android app, which the current version downloads and installs. */
function ApkCard({ apk }: { apk: ApkInfo }) {
  const { tr } = useI18n()
  // Starts from the last known progress, so a card that is opened in the middle of a download
  // shows it at once.
  const [pct, setPct] = useState(() => shownPct(readApkPct()))
  // A stored 40 starts as loading; null, -2 and 100 don't.
  const [isLoading, setIsLoading] = useState(() => pct !== null && isUnderWay(pct))
  useEffect(() => {
    const onProgress = ({ detail }: WindowEventMap['zorbo:apkprogress']) => {
      setPct(shownPct(detail))
      // Tests the raw value, because `shownPct` turns -3 into null, which would no longer count as
      // negative. After -2 the card keeps that value and offers a retry.
      if (detail < 0) setIsLoading(false)
    }
    // Ends the loading state when the player returns from the installer.
    const onVisibilityChange = () => !document.hidden && setIsLoading(false)
    window.addEventListener('zorbo:apkprogress', onProgress)
    document.addEventListener('visibilitychange', onVisibilityChange)
    return () => {
      window.removeEventListener('zorbo:apkprogress', onProgress)
      document.removeEventListener('visibilitychange', onVisibilityChange)
    }
  }, [])

  function install() {
    // Keeps just the path, so a relative address and a full one lead to the same argument, such as
    // `/app/a.apk`.
    const path = new URL(apk.url, location.origin).pathname
    // Without the app's installer function, or if it returns a falsy value, the browser opens the
    // path itself and the card's state stays as it was.
    if (!window.ZorboApkInstall?.installApk?.(path)) return location.assign(path)
    setIsLoading(true)
    // Lifts null and -2 to 0, which removes the retry label, but keeps 100: a file that is already
    // complete goes straight to the "opening" label.
    setPct((before) => Math.max(0, before ?? 0))
  }
  // Both parts are needed. `isLoading` covers 100%, while the installer opens; the percentage
  // keeps the button busy at 60%, say, after a return to the page has ended the loading state.
  const isBusy = isLoading || (pct !== null && isUnderWay(pct))
  // The order matters: 100 while loading must be caught before the busy case, which would call it
  // a download at 100%. Once loading has ended, 100 means that the package can be installed again.
  const label = () => {
    if (pct === -2) return updateTexts.retry
    if (isLoading && pct === 100) return texts.opening
    if (isBusy) return pct === null ? texts.started : fill(updateTexts.downloading, { n: pct })
    return pct === 100 ? texts.again : texts.install
  }
  // Cancelling changes no state here. The card leaves the busy state when a negative progress
  // event arrives.
  return (
    <Card title={tr(texts.newApp)} text={tr(fill(texts.newAppText, { v: apk.versionName }))}>
      <UpdateProgressButton
        label={tr(label())}
        progress={pct !== null && pct >= 0 ? pct : null}
        busy={isBusy}
        pulse={!isBusy}
        onClick={install}
      />
      {isBusy && pct !== 100 && window.ZorboApkInstall?.cancelApk && (
        <CancelDownloadButton onClick={() => window.ZorboApkInstall!.cancelApk!()} />
      )}
    </Card>
  )
}

/** Returns null for -3, which means that the download was cancelled. */
function shownPct(pct: number | undefined): number | null {
  return pct === undefined || pct === -3 ? null : pct
}

function isUnderWay(pct: number): boolean {
  // 100 is excluded, because the download is then complete and the button must work again.
  return pct >= 0 && pct < 100
}

function Card({ title, text, children }: { title: string; text: string; children: ReactNode }) {
  return (
    <div className="zorbo-update-card">
      <p className="font-bold">
        <GoalIcon kind="star" size={11} /> {title}
      </p>
      <p>{text}</p>
      {children}
    </div>
  )
}
