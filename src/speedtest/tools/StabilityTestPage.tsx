/*
 * Pings repeatedly for a duration that the visitor chooses, then sums up how steady the connection
 * was. The page owns the run through usePingRun and gives it to the shared layout, which handles
 * starting, cancelling and messages. During a run, the live samples drive both the progress bar
 * and the chart. Afterwards the result object fills the verdict, the tiles and a final chart.
 * Explanations and links follow below the test.
 */
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { stabilityDurations, stabilityRun } from '#engine/figures.ts'
import { durationText, maxStabilityMinutes } from '#engine/figureTexts.ts'
import { type PingRunResult, plannedPings } from '#engine/pingRun.ts'
import { formatMetric, notAvailableText } from '#shell/format.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { Sparkline } from '#shell/kit/Sparkline.tsx'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { LiveSparkline, PingToolLayout, RunProgress, Verdict } from './PingToolLayout.tsx'
import { ToolGuide } from './ToolGuide.tsx'
import { usePingRun } from './usePingRun.ts'
import { stabilityVerdict } from './verdicts.ts'

/**
 * One minute. It has to be one of stabilityDurations, because an option is only checked if it is
 * equal to the chosen value; otherwise the page would open with none selected.
 */
const defaultDurationMs = 60_000

/** Draws pings without a response as a drop to zero. */
const withDrops = (samples: readonly (number | null)[]) => samples.map((sample) => sample ?? 0)

/**
 * Connects the chosen duration, the run and the layout. The calculations are left to the hook and
 * to the result that it returns.
 */
export function StabilityTestPage() {
  const { lang } = useI18n()
  // Called once and shared: the layout gets the whole object, while the page reads the samples and
  // the result from it.
  const pings = usePingRun()
  const { live, result, run } = pings
  // Can't change during a run, because the layout hides the options while the state is 'running'.
  // The progress below depends on this, since it is worked out from the current choice and not
  // from the duration the run started with.
  const [durationMs, setDurationMs] = useState(defaultDurationMs)
  // Samples so far divided by the planned number. With 200 planned, 50 samples give 0.25, shown as
  // 25%. Pings without a response count too, since they take a place in the list as null. The cap
  // keeps the bar at 100% if there are more samples than planned.
  const share = Math.min(1, live.length / plannedPings(durationMs, stabilityRun.interval))
  // A start copies stabilityRun and then adds the duration and the language, so these two win over
  // fields of the same name. The interval comes from the same stabilityRun as in the progress
  // above; if the two differed, the bar would end too early or too late.
  return (
    <>
      <PingToolLayout
        eyebrow={trilingual('Teste de estabilidade', 'Stability test', 'Prueba de estabilidad')}
        title={trilingual(
          'Sua conexão se mantém firme ao longo do tempo?',
          'Does your connection hold steady over time?',
          '¿Tu conexión se mantiene firme con el tiempo?',
        )}
        intro={trilingual(
          'Um teste rápido mostra um instante. Aqui medimos repetidamente para ver quedas, picos e oscilações.',
          'A quick test shows a single moment. Here we measure repeatedly to catch drops, spikes and fluctuations.',
          'Una prueba rápida muestra un instante. Aquí medimos repetidamente para ver caídas, picos y oscilaciones.',
        )}
        pings={pings}
        options={
          <fieldset className="flex flex-wrap items-center justify-center gap-1 sm:gap-2">
            <legend className="float-left font-semibold max-sm:w-full max-sm:text-sm sm:mr-2 [@media(width<48rem)_and_(height<39rem)]:sr-only">
              <LocalizedText pt="Duração" en="Duration" es="Duración" />
            </legend>
            {stabilityDurations.map((ms) => (
              <label
                key={ms}
                className="flex min-h-11 cursor-pointer items-center rounded-full border px-5 font-semibold transition max-sm:px-2.5 max-sm:text-sm hover:border-primary has-checked:border-primary has-checked:bg-soft has-checked:text-primary has-focus-visible:outline-3 has-focus-visible:outline-offset-2 has-focus-visible:outline-primary"
              >
                <input
                  type="radio"
                  name="duration"
                  checked={ms === durationMs}
                  onChange={() => setDurationMs(ms)}
                  className="sr-only"
                />
                {durationText(ms, lang)}
              </label>
            ))}
          </fieldset>
        }
        startLabel={trilingual('INICIAR', 'START', 'INICIAR')}
        onStart={() => run({ ...stabilityRun, durationMs, lang })}
        progress={
          <>
            <RunProgress
              label={trilingual('Medindo', 'Measuring', 'Midiendo')}
              count={`${Math.round(share * 100)}%`}
              share={share}
            />
            <LiveSparkline
              data={withDrops(live)}
              label={trilingual(
                'Latência ao longo do tempo',
                'Latency over time',
                'Latencia a lo largo del tiempo',
              )}
            />
          </>
        }
        result={result && <StabilityResult result={result} />}
      />
      <PageSection className="prose-qx">
        <h2>
          <LocalizedText
            pt="Quando usar este teste"
            en="When to use this test"
            es="Cuándo usar esta prueba"
          />
        </h2>
        <p>
          <LocalizedText
            pt={`Chamadas que caem e jogos que travam de vez em quando podem vir de uma conexão que oscila, mesmo com uma boa velocidade média. De 1 a ${maxStabilityMinutes} minutos de medição revelam esses picos. Meça perto do roteador e depois longe dele para comparar. Se a diferença for grande, veja`}
            en={`Calls that drop and games that freeze now and then can come from a connection that fluctuates, even when its average speed is fine. Measuring for 1 to ${maxStabilityMinutes} minutes reveals those spikes. Measure near the router and then far from it to compare. If the difference is large, see`}
            es={`Las llamadas que se cortan y los juegos que se traban de vez en cuando pueden venir de una conexión que oscila, aunque la velocidad media sea buena. De 1 a ${maxStabilityMinutes} minutos de medición revelan esos picos. Mide cerca del router y después lejos para comparar. Si la diferencia es grande, mira`}
          />{' '}
          <Link to="/guias/$slug" params={{ slug: 'como-melhorar-o-wifi' }}>
            <LocalizedText
              pt="como melhorar o Wi-Fi"
              en="how to improve your Wi-Fi"
              es="cómo mejorar el Wi-Fi"
            />
          </Link>
          .
        </p>
      </PageSection>
      <ToolGuide id="stability" />
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Sums up a finished run. The figures in the tiles are read straight from the result, and gaps are
 * only turned into zeros for the chart, so a drop that is drawn as 0 doesn't show up as the
 * minimum.
 */
function StabilityResult({ result }: { result: PingRunResult }) {
  const { lang, tr } = useI18n()
  // All three can be null. Stability is compared with null below, so that a score of 0 is shown as
  // 0/100 and not as unavailable.
  const { min, max, stability } = result
  // Whole milliseconds unless the caller asks for decimals, as the jitter tile does with one. Null
  // is passed on, so formatMetric decides how a missing figure looks.
  const ms = (value: number | null, decimals = 0) => formatMetric(value, 'ms', decimals, lang)
  // The range is rounded after the subtraction, so it can differ from what a reader works out from
  // rounded figures. A minimum of 10.4 and a maximum of 20.6 round to 10 and 21, yet the range is
  // 10.2 and shows as 10 ms. It needs both ends, so one null is enough to make it unavailable.
  return (
    <>
      <Verdict>{stabilityVerdict(stability, lang)}</Verdict>
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-4">
        <StatTile label={tr(trilingual('Média', 'Average', 'Promedio'))} value={ms(result.avg)} />
        <StatTile label={tr(trilingual('Mínimo', 'Minimum', 'Mínimo'))} value={ms(min)} />
        <StatTile label={tr(trilingual('Máximo', 'Maximum', 'Máximo'))} value={ms(max)} />
        <StatTile
          label={tr(trilingual('Variação', 'Range', 'Variación'))}
          value={min === null || max === null ? notAvailableText(lang) : `${Math.round(max - min)} ms`}
        />
        <StatTile label="Jitter" value={ms(result.jitter, 1)} />
        <StatTile
          label={tr(trilingual('Interrupções', 'Interruptions', 'Interrupciones'))}
          value={result.interruptions}
          hint={tr(
            trilingual('sequências sem resposta', 'runs with no response', 'secuencias sin respuesta'),
          )}
        />
        <StatTile
          label={tr(trilingual('Sem resposta', 'No response', 'Sin respuesta'))}
          value={formatMetric(result.loss, '%', undefined, lang)}
        />
        <StatTile
          label={tr(trilingual('Estabilidade', 'Stability', 'Estabilidad'))}
          value={stability === null ? notAvailableText(lang) : `${stability}/100`}
        />
      </div>
      <div className="mt-6">
        <Sparkline
          data={withDrops(result.samples)}
          label={tr(
            trilingual(
              'Latência (0 = sem resposta)',
              'Latency (0 = no response)',
              'Latencia (0 = sin respuesta)',
            ),
          )}
          unit="ms"
          color="var(--latency)"
        />
      </div>
    </>
  )
}
