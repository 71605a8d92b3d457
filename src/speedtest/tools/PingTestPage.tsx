/*
 * Measures the round-trip time to a server and shows the ping, its variation and a chart. Like the
 * other ping tools, it gets its samples, result and start function from a shared hook and its
 * frame from a shared layout. Samples may be null when there is no time to show, so they pass
 * through a small filter before they are charted. The live chart and the progress use the samples
 * so far, while the tiles and the final chart use the finished result.
 */
import { Link } from '@tanstack/react-router'
import { pingFaq } from '#content/toolFaqs.data.ts'
import { pingTestRun } from '#engine/figures.ts'
import type { PingRunResult } from '#engine/pingRun.ts'
import { formatMetric } from '#shell/format.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { Sparkline } from '#shell/kit/Sparkline.tsx'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { LiveSparkline, PingToolLayout, RunProgress, Verdict } from './PingToolLayout.tsx'
import { ToolGuide } from './ToolGuide.tsx'
import { usePingRun } from './usePingRun.ts'
import { pingVerdict } from './verdicts.ts'

/**
 * Both labels are complete trilingual texts, so the page can pass either one to the layout, which
 * takes a single start label.
 */
const startLabel = trilingual('INICIAR TESTE DE PING', 'START PING TEST', 'INICIAR PRUEBA DE PING')
const againLabel = trilingual('MEDIR DE NOVO', 'MEASURE AGAIN', 'MEDIR DE NUEVO')

/**
 * Leaves out the samples without a time: [12, null, 15] becomes [12, 15]. The explicit comparison
 * keeps a time of 0, which a truth test would drop. The gap closes up, so a chart doesn't show
 * where a measurement was missing.
 */
const answered = (samples: readonly (number | null)[]) => samples.filter((sample) => sample !== null)

/**
 * The explanation and the FAQ don't depend on the run, so they are there before, during and after
 * a measurement.
 */
export function PingTestPage() {
  const { lang } = useI18n()
  const pings = usePingRun()
  // An existing result has two effects below: the start label turns into "measure again", and the
  // result view appears.
  const { live, result, run } = pings
  // Progress counts all the samples, those without a time included, because they are finished
  // measurements too. With 10 samples of which 2 are null, the count says 10 while the chart gets
  // 8 points. If the filtered list were used for both, a run with losses would never reach its
  // full count. The number in the introduction comes from the same settings as the run, so the two
  // stay equal.
  return (
    <>
      <PingToolLayout
        eyebrow={trilingual('Teste de ping', 'Ping test', 'Prueba de ping')}
        title={trilingual(
          'Quanto tempo sua internet leva para responder?',
          'How long does your internet take to respond?',
          '¿Cuánto tarda tu internet en responder?',
        )}
        intro={trilingual(
          `O ping é o tempo de ida e volta até o servidor. Fazemos ${pingTestRun.count} medições e mostramos também a variação (jitter).`,
          `Ping is the round-trip time to the server. We take ${pingTestRun.count} measurements and also show the variation (jitter).`,
          `El ping es el tiempo de ida y vuelta hasta el servidor. Hacemos ${pingTestRun.count} mediciones y mostramos también la variación (jitter).`,
        )}
        pings={pings}
        startLabel={result ? againLabel : startLabel}
        onStart={() => run({ ...pingTestRun, lang })}
        progress={
          <>
            <RunProgress
              label={trilingual('Medindo', 'Measuring', 'Midiendo')}
              count={`${live.length}/${pingTestRun.count}`}
              share={live.length / pingTestRun.count}
            />
            <LiveSparkline data={answered(live)} label={trilingual('Latência', 'Latency', 'Latencia')} />
          </>
        }
        afterCancel={trilingual('Teste cancelado.', 'Test cancelled.', 'Prueba cancelada.')}
        result={result && <PingResult result={result} />}
      />
      <PageSection className="prose-qx">
        <PingExplained />
      </PageSection>
      <ToolGuide id="ping" />
      <PageSection>
        <FaqList items={pingFaq[lang]} />
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Shows one finished run. The statistics come ready-made in the result and are only formatted
 * here, so the filter used for the chart has no influence on the average or the jitter.
 */
function PingResult({ result }: { result: PingRunResult }) {
  const { lang, tr } = useI18n()
  // Fixes the unit and the language for all the time tiles. Whole milliseconds are the default,
  // and jitter asks for one decimal, because a variation of 0.4 ms would be lost in a whole
  // number. Null is accepted too and left to formatMetric.
  const ms = (value: number | null, decimals = 0) => formatMetric(value, 'ms', decimals, lang)
  // The verdict also gets the loss, so it can take missing answers into account and not just the
  // speed of those that arrived. The server's name falls back to a dash when there is no server.
  return (
    <>
      <Verdict>{pingVerdict(result.ping, lang, result.loss)}</Verdict>
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-3">
        <StatTile
          label={tr(trilingual('Ping (mínimo)', 'Ping (minimum)', 'Ping (mínimo)'))}
          value={ms(result.ping)}
        />
        <StatTile label="Jitter" value={ms(result.jitter, 1)} />
        <StatTile label={tr(trilingual('Média', 'Average', 'Promedio'))} value={ms(result.avg)} />
        <StatTile label={tr(trilingual('Mínimo', 'Minimum', 'Mínimo'))} value={ms(result.min)} />
        <StatTile label={tr(trilingual('Máximo', 'Maximum', 'Máximo'))} value={ms(result.max)} />
        <StatTile
          label={tr(trilingual('Servidor', 'Server', 'Servidor'))}
          value={result.server?.name ?? '—'}
        />
      </div>
      <div className="mt-6">
        <Sparkline
          data={answered(result.samples)}
          label={tr(trilingual('Latência por medição', 'Latency per measurement', 'Latencia por medición'))}
          unit="ms"
          color="var(--latency)"
        />
      </div>
    </>
  )
}

/**
 * Fixed text that needs no result. Its definition of jitter, the change from one measurement to
 * the next, is what visitors will compare with the jitter tile, so the two should keep the same
 * meaning.
 */
function PingExplained() {
  return (
    <>
      <h2>
        <LocalizedText
          pt="Ping e jitter em linguagem simples"
          en="Ping and jitter in plain language"
          es="Ping y jitter en lenguaje simple"
        />
      </h2>
      <p>
        <LocalizedText
          pt="Imagine um grito em um vale. O ping é o tempo até o eco voltar. O jitter é quanto esse tempo muda de um grito para o outro. Quando o eco volta rápido e sempre no mesmo ritmo, jogos e chamadas ficam naturais."
          en="Imagine shouting across a valley. Ping is the time until the echo returns. Jitter is how much that time changes from one shout to the next. When the echo comes back quickly and always at the same pace, games and calls feel natural."
          es="Imagina un grito en un valle. El ping es el tiempo hasta que vuelve el eco. El jitter es cuánto cambia ese tiempo de un grito a otro. Cuando el eco vuelve rápido y siempre al mismo ritmo, los juegos y las llamadas se sienten naturales."
        />
      </p>
      <p>
        <LocalizedText
          pt="Quer ir mais fundo? Leia"
          en="Want to go deeper? Read"
          es="¿Quieres profundizar? Lee"
        />{' '}
        <Link to="/guias/$slug" params={{ slug: 'o-que-e-ping' }}>
          <LocalizedText pt="o que é ping" en="what ping is" es="qué es el ping" />
        </Link>{' '}
        <LocalizedText pt="e" en="and" es="y" />{' '}
        <Link to="/guias/$slug" params={{ slug: 'o-que-e-jitter' }}>
          <LocalizedText pt="o que é jitter" en="what jitter is" es="qué es el jitter" />
        </Link>
        .
      </p>
    </>
  )
}
