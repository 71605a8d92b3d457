import { Link } from '@tanstack/react-router'
import { type RefObject, useEffect, useRef, useState } from 'react'
import { judgeResult } from '#engine/ratings.ts'
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import type { TestServer } from '#engine/servers.ts'
import { InstallPrompt } from '#game/account/updates/InstallPrompt.tsx'
import { AdSlotResult } from '#shell/ads/Slot.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { trilingual } from '#shell/languages.ts'
import { diagnose } from './diagnosis.ts'
import { HistoryCard } from './HistoryCard.tsx'
import { clearHistory, historyAverage, readHistory } from './history.ts'
import { ShareRow } from './ShareRow.tsx'
import { TechnicalCard } from './TechnicalCard.tsx'
import { UseRatingsCard } from './UseRatingsCard.tsx'

const texts = {
  eyebrow: trilingual('Seu diagnóstico', 'Your diagnosis', 'Tu diagnóstico'),
  saved: trilingual(
    'Teste salvo no histórico deste aparelho. Sem cadastro.',
    'Test saved to this device’s history. No sign-up.',
    'Prueba guardada en el historial de este dispositivo. Sin registro.',
  ),
  diagnosis: trilingual(
    'Diagnóstico e recomendações',
    'Diagnosis and recommendations',
    'Diagnóstico y recomendaciones',
  ),
}

/** A test's result: first the verdict, then the figures. */
export function ResultView({
  r: result,
  server,
  onRetry,
}: {
  r: SpeedTestResult
  server: TestServer | null
  onRetry: () => void
}) {
  const { lang, tr } = useI18n()
  const [history, setHistory] = useState(readHistory)
  const nextSteps = useRef<HTMLElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new result has changed the stored history
  useEffect(() => setHistory(readHistory()), [result.id])

  // The result's position in the history, or -1 if it couldn't be stored, e.g. because local storage is full.
  const place = history.findIndex(({ id }) => id === result.id)
  const earlierTests = history.slice(place + 1)
  const { ratings, verdict } = judgeResult(result, lang)
  const findings = diagnose(result, lang)
  return (
    <div className="space-y-5 text-left">
      <header className="pt-4 text-center">
        <p className="text-sm font-bold tracking-[0.14em] text-primary uppercase">{tr(texts.eyebrow)}</p>
        <h2 className="mx-auto mt-2 max-w-xl text-3xl leading-tight sm:text-4xl">{verdict.title}</h2>
      </header>
      <ShareRow result={result} verdictTitle={verdict.title} />
      {place >= 0 && <p className="text-center text-sm text-balance text-muted">{tr(texts.saved)}</p>}

      <UseRatingsCard ratings={ratings} onRetry={onRetry} />
      <InstallPrompt />
      <TechnicalCard
        result={result}
        server={server}
        averageDownload={historyAverage(earlierTests, 'download')}
      />

      {findings.length > 0 && (
        <Card>
          <h3 className="text-xl">{tr(texts.diagnosis)}</h3>
          <div className="mt-4 space-y-5">
            {findings.map(({ title, text, causes, tips }) => (
              <div key={title}>
                <p className="font-bold">{title}</p>
                <p className="mt-1">{text}</p>
                <ul className="mt-2 list-disc space-y-1 pl-5 text-muted marker:text-primary">
                  {[...causes, ...tips].map((sentence) => (
                    <li key={sentence}>{sentence}</li>
                  ))}
                </ul>
              </div>
            ))}
          </div>
        </Card>
      )}

      <AdSlotResult />
      {history.length > 1 && (
        <HistoryCard
          entries={history}
          onClear={() => {
            clearHistory()
            setHistory([])
            // The card disappears with its button, so move the focus to what follows it.
            nextSteps.current?.focus({ preventScroll: true })
          }}
        />
      )}
      <NextSteps place={nextSteps} />
    </div>
  )
}

/** The non-breaking space keeps the arrow on the same line as the last word. */
const arrow = '\u00a0→'

function NextSteps({ place }: { place: RefObject<HTMLElement | null> }) {
  const { tr } = useI18n()
  const card =
    'rounded-2xl border bg-card p-4 font-semibold transition hover:-translate-y-0.5 hover:border-primary hover:text-primary'
  return (
    <nav ref={place} tabIndex={-1} className="grid gap-3 outline-none sm:grid-cols-3">
      <Link to="/teste-estabilidade" className={card}>
        📡{' '}
        {tr(trilingual('Teste de estabilidade longo', 'Long stability test', 'Prueba de estabilidad larga'))}
        {arrow}
      </Link>
      <Link to="/guias/$slug" params={{ slug: 'por-que-minha-internet-esta-lenta' }} className={card}>
        📘{' '}
        {tr(
          trilingual(
            'Por que minha internet está lenta?',
            'Why is my internet slow?',
            '¿Por qué mi internet está lenta?',
          ),
        )}
        {arrow}
      </Link>
      <Link to="/qual-internet-preciso" className={card}>
        🧮{' '}
        {tr(trilingual('Qual internet eu preciso?', 'What internet do I need?', '¿Qué internet necesito?'))}
        {arrow}
      </Link>
    </nav>
  )
}
