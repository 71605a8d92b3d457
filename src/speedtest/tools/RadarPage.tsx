/*
 * Measures the response time from the visitor's browser to a fixed list of services and shows one
 * row for each. A click on the button starts a run, which waits for its turn, measures the targets
 * and writes each latency into a shared map of rows as it arrives. A single abort controller ends
 * the run, whether the visitor cancels, leaves the page or starts again. The rows are drawn in
 * groups from that map, and the text around them is static.
 */
import { Link } from '@tanstack/react-router'
import { useEffect, useRef, useState } from 'react'
import { radarFaq } from '#content/toolFaqs.data.ts'
import { takeTurn } from '#engine/turn.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { onWindow } from '#shell/onWindow.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { gamePingLabel, rateLatency } from './latencyLabels.ts'
import { runRadar } from './radar.ts'
import { type RadarTarget, radarGroups, radarTargets } from './radarTargets.data.ts'
import { useOutcomeInView } from './useOutcomeInView.ts'
import { type WaitReason, waitReasonTexts } from './waitReason.ts'

/** The latency in milliseconds, null if the service didn't respond, or undefined if it hasn't been measured. */
type RowState = number | null | 'measuring' | undefined

/**
 * Holds no run state itself. That lives in Radar, so a new latency doesn't render the header and
 * the questions again.
 */
export function RadarPage() {
  const { lang, tr } = useI18n()
  return (
    <>
      <PageHeader
        eyebrow="Radar"
        title={tr(
          trilingual(
            'Quanto sua internet demora até seus apps favoritos',
            'How long your internet takes to reach your favorite apps',
            'Cuánto tarda tu internet hasta tus apps favoritas',
          ),
        )}
      >
        <p>
          <LocalizedText
            pt="Medimos agora, do seu aparelho, o tempo de resposta até os sites de serviços populares."
            en="We measure right now, from your device, the response time to popular services' sites."
            es="Medimos ahora, desde tu dispositivo, el tiempo de respuesta hasta los sitios de servicios populares."
          />
        </p>
      </PageHeader>
      <PageSection>
        <Radar />
        <HowToRead />
      </PageSection>
      <PageSection>
        <h2 className="mb-5 text-2xl">
          <LocalizedText
            pt="Perguntas frequentes sobre ping em jogos"
            en="Gaming ping FAQ"
            es="Preguntas frecuentes sobre ping en juegos"
          />
        </h2>
        <FaqList items={radarFaq[lang]} />
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

function Radar() {
  const { tr } = useI18n()
  // Keyed by target id. It is empty until the first run, and a missing id reads as undefined,
  // which its row shows as a dash.
  const [rows, setRows] = useState<Record<string, RowState>>({})
  const [running, setRunning] = useState(false)
  // Why the run is held up, or undefined when it isn't. While it is set, rows that are being
  // measured show a dash instead of claiming to measure.
  const [waitReason, setWaitReason] = useState<WaitReason>()
  // The controller of the latest run. It is a ref because the cleanup and the click handler need
  // the current one, and replacing it doesn't have to cause a render.
  const run = useRef<AbortController>(undefined)
  // Gives the button area as the target only while there is a reason to wait. The callback reads
  // control itself, which has no value until the hook returns, so it must not be called during the
  // hook's own call.
  const control = useOutcomeInView(waitReason, () => waitReason && control.current)
  // Stays false after the first start, even if that run is cancelled: cleared rows keep their ids
  // with the value undefined, so the number of keys doesn't drop back to zero.
  const isNew = Object.keys(rows).length === 0
  useEffect(() => {
    // Reads the ref when it is called, not when the effect runs. The effect runs once per mount,
    // so a controller captured here would miss every later run.
    const cancel = () => run.current?.abort()
    // Cancels a run when the page enters the back/forward cache. Otherwise the time until the visitor returns would
    // count as a slow response.
    const stop = onWindow(['pagehide'], cancel)
    return () => {
      stop()
      cancel()
    }
  }, [])
  // True from the first start until the page is left, so it also covers the time when finished
  // results are on screen.
  useHeldReload(!isNew)

  // Runs one measurement from start to end. The order matters: the test is marked as running
  // before it waits for its turn, the turn is given back before the mark is removed, and the
  // button changes back last.
  async function start() {
    run.current?.abort()
    // Kept in a local constant too, so that the later steps use this run's signal even if the ref
    // has moved on to another run.
    const thisRun = new AbortController()
    run.current = thisRun
    setRunning(true)
    // Puts every target in the 'measuring' state at once, which also removes the figures of the
    // previous run.
    setRows(Object.fromEntries(radarTargets.map(({ id }) => [id, 'measuring'])))
    // Sent at each start, including repeated runs, and not when the page is shown.
    trackEvent('tool_opened', { tool: 'radar' })
    const endTest = markTestRunning()
    // A rejection, such as one caused by cancelling during the wait, becomes undefined instead of
    // leaving start() early. The steps below then still run and bring the button and the rows back
    // to rest.
    const endTurn = await takeTurn(thisRun.signal, () => setWaitReason('othersTurn')).catch(() => undefined)
    // Clears the waiting text whether or not the turn was obtained. runRadar can set a reason
    // again if the connection goes offline.
    setWaitReason(undefined)
    // Latencies come in one at a time through the third argument. The update builds on the current
    // rows, so results that arrive close together don't overwrite each other.
    await runRadar(
      radarTargets,
      thisRun.signal,
      (id, latency) => setRows((current) => ({ ...current, [id]: latency })),
      (isOffline) => setWaitReason(isOffline ? 'offline' : undefined),
    )
    // Undefined when no turn was obtained, and then there is nothing to give back.
    endTurn?.()
    endTest()
    // Clears the rows of services that were still being measured when the run was cancelled.
    setRows((current) =>
      Object.fromEntries(
        Object.entries(current).map(([id, row]) => [id, row === 'measuring' ? undefined : row]),
      ),
    )
    // Until this point a click on the button cancels instead of starting, so clicks can't make two
    // runs overlap, even while a cancelled run is still winding down.
    setRunning(false)
  }

  return (
    <>
      <div ref={control} className="text-center">
        <PrimaryButton onClick={() => (running ? run.current?.abort() : void start())}>
          {running ? (
            <LocalizedText pt="Cancelar" en="Cancel" es="Cancelar" />
          ) : isNew ? (
            <LocalizedText pt="Iniciar radar" en="Start radar" es="Iniciar radar" />
          ) : (
            <LocalizedText pt="Medir de novo" en="Measure again" es="Medir de nuevo" />
          )}
        </PrimaryButton>
        {waitReason && (
          <p role="status" className="mt-4 font-semibold text-balance">
            {tr(waitReasonTexts[waitReason])}
          </p>
        )}
      </div>
      {radarGroups.map(({ id, title }) => (
        <div key={id} className="mt-8">
          <h2 className="mb-3 text-xl">{tr(title)}</h2>
          <div className="grid grid-cols-1 gap-2 sm:grid-cols-2">
            {radarTargets
              .filter(({ group }) => group === id)
              .map((target) => (
                <RadarRow key={target.id} target={target} row={rows[target.id]} waiting={!!waitReason} />
              ))}
          </div>
        </div>
      ))}
    </>
  )
}

/**
 * Shows one service in one of four states: a dash before measuring, a progress text, "Not
 * available" for null, or the rounded latency with its rating.
 */
function RadarRow({ target, row, waiting }: { target: RadarTarget; row: RowState; waiting: boolean }) {
  const { lang } = useI18n()
  // Tests the type and not the truthiness, so a latency of 0 would still be rated. TypeScript also
  // relies on this constant to know that row is a number wherever rating is set. A row of 23.4 is
  // shown as 23 ms, but the rating gets the unrounded value. Games take their label from
  // gamePingLabel and their color from this rating.
  const rating = typeof row === 'number' && rateLatency(row, lang)
  return (
    // Screen readers announce the whole row once it has a result, so that they include the service's name.
    <div
      aria-live="polite"
      aria-atomic="true"
      aria-busy={row === 'measuring'}
      className="flex min-h-16 items-center justify-between gap-3 rounded-2xl border bg-card px-4 py-2"
    >
      <span className="leading-snug font-semibold">
        <span aria-hidden="true">{target.emoji}</span> {target.name}
      </span>
      <span className="shrink-0 text-right">
        {row === undefined && <span className="text-muted">—</span>}
        {row === 'measuring' && (
          <span className="text-muted">
            {waiting ? '—' : <LocalizedText pt="medindo…" en="measuring…" es="midiendo…" />}
          </span>
        )}
        {row === null && (
          <span className="text-sm text-muted">
            <LocalizedText pt="Não disponível" en="Not available" es="No disponible" />
          </span>
        )}
        {rating && (
          <>
            <strong className="block leading-tight tabular-nums">{Math.round(row)} ms</strong>
            <span className="text-sm font-semibold" style={{ color: `var(--rating-${rating.level})` }}>
              {target.group === 'games' ? gamePingLabel(row, lang) : rating.label}
            </span>
          </>
        )}
      </span>
    </div>
  )
}

function HowToRead() {
  // The sentence with the links is made of separately translated pieces. The explicit spaces
  // between them are needed because JSX drops whitespace that contains a line break.
  return (
    <Card className="mt-8 leading-relaxed">
      <p className="font-bold">
        <LocalizedText pt="Como ler este radar" en="How to read this radar" es="Cómo leer este radar" />
      </p>
      <p className="mt-2 text-muted">
        <LocalizedText
          pt="O número é o tempo que o site ou a rede de entrega de cada serviço leva para responder ao seu navegador. Não é o ping da partida, que usa servidores próprios. Ainda assim, é uma boa indicação do caminho da sua conexão até esses serviços e costuma ficar alguns milissegundos acima do ping que os jogos mostram. “Não disponível” quer dizer que o serviço bloqueou a medição ou não respondeu a ela."
          en="The figure is the time each service’s site or delivery network takes to answer your browser. It is not the ping of a match, which uses its own servers. Still, it is a good indication of your connection’s path to those services, and usually sits a few milliseconds above the ping that games show. “Not available” means that the service blocked the measurement or didn’t answer it."
          es="El número es el tiempo que tarda el sitio o la red de distribución de cada servicio en responder a tu navegador. No es el ping de la partida, que usa servidores propios. Aun así, es una buena indicación del camino de tu conexión hasta esos servicios y suele quedar unos milisegundos por encima del ping que muestran los juegos. “No disponible” significa que el servicio bloqueó la medición o no respondió."
        />
      </p>
      <p className="mt-3 [&_a]:font-semibold [&_a]:text-primary [&_a]:underline [&_a]:underline-offset-4">
        <LocalizedText
          pt="Quer o detalhe da sua conexão? Faça o"
          en="Want details on your connection? Run the"
          es="¿Quieres el detalle de tu conexión? Haz la"
        />{' '}
        <Link to="/teste-ping">
          <LocalizedText pt="teste de ping" en="ping test" es="prueba de ping" />
        </Link>{' '}
        <LocalizedText pt="ou o" en="or the" es="o la" />{' '}
        <Link to="/teste-perda-pacotes">
          <LocalizedText
            pt="teste de perda de pacotes"
            en="packet loss test"
            es="prueba de pérdida de paquetes"
          />
        </Link>
        .
      </p>
    </Card>
  )
}
