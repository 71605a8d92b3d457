/*
 * Measures packet loss by sending a fixed number of small requests and reporting how many came
 * back. The ping hook owns the run: it supplies the samples so far, the final result and the
 * function that starts a run. This page adds the settings and texts and passes everything to a
 * layout shared with other ping tools. While a run is going, the progress comes from the number of
 * samples; afterwards the result is shown as a verdict and a set of tiles.
 */
import { Link } from '@tanstack/react-router'
import { packetLossFaq } from '#content/toolFaqs.data.ts'
import { packetLossRun } from '#engine/figures.ts'
import type { PingRunResult } from '#engine/pingRun.ts'
import { formatMetric, notAvailableText } from '#shell/format.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { PingToolLayout, RunProgress, Verdict } from './PingToolLayout.tsx'
import { ToolGuide } from './ToolGuide.tsx'
import { usePingRun } from './usePingRun.ts'
import { lossVerdict } from './verdicts.ts'

/**
 * The language is needed here for the run and for the FAQ list. The headings go to the layout in
 * all three languages, and the choice is made there.
 */
export function PacketLossTestPage() {
  const { lang } = useI18n()
  // Kept whole as well as taken apart below, because the layout needs the complete object while
  // this page uses three of its fields.
  const pings = usePingRun()
  const { live, result, run } = pings
  // The count in the introduction, the progress and the run itself all come from packetLossRun, so
  // the text can't promise a different number than is requested. The settings are copied into a
  // new object when the language is added, which leaves the shared ones unchanged. Progress is
  // samples over count: 20 samples out of 50 would show "20/50" and a share of 0.4. The
  // explanation passes JSX instead of plain strings, because it needs emphasis inside the
  // sentence.
  return (
    <>
      <PingToolLayout
        eyebrow={trilingual('Perda de pacotes', 'Packet loss', 'Pérdida de paquetes')}
        title={trilingual(
          'Sua internet está perdendo dados no caminho?',
          'Is your internet losing data along the way?',
          '¿Tu internet está perdiendo datos en el camino?',
        )}
        intro={trilingual(
          `Enviamos ${packetLossRun.count} pequenas requisições e contamos quantas voltam a tempo.`,
          `We send ${packetLossRun.count} small requests and count how many come back in time.`,
          `Enviamos ${packetLossRun.count} pequeñas solicitudes y contamos cuántas vuelven a tiempo.`,
        )}
        pings={pings}
        startLabel={trilingual('INICIAR TESTE', 'START TEST', 'INICIAR PRUEBA')}
        onStart={() => run({ ...packetLossRun, lang })}
        progress={
          <RunProgress
            label={trilingual('Enviando', 'Sending', 'Enviando')}
            count={`${live.length}/${packetLossRun.count}`}
            share={live.length / packetLossRun.count}
          />
        }
        result={result && <LossResult result={result} />}
      />
      <PageSection className="prose-qx">
        <h2>
          <LocalizedText pt="Por que isso importa" en="Why it matters" es="Por qué importa" />
        </h2>
        <p>
          <LocalizedText
            pt={
              <>
                Um vídeo aguenta: o player guarda alguns segundos de reserva e pede de novo o que se perdeu.
                Em <em>jogos e chamadas</em> não dá tempo. O dado perdido vira voz robótica, imagem congelada
                ou um personagem que pula de lugar. Entenda melhor em
              </>
            }
            en={
              <>
                Video can take it: the player keeps a few seconds in reserve and asks again for whatever was
                lost. In <em>games and calls</em> there is no time for that. Lost data becomes a robotic
                voice, a frozen picture or a character that jumps around. Learn more in
              </>
            }
            es={
              <>
                Un video aguanta: el reproductor guarda unos segundos de reserva y vuelve a pedir lo que se
                perdió. En <em>juegos y llamadas</em> no hay tiempo. El dato perdido se convierte en voz
                robótica, imagen congelada o un personaje que salta de lugar. Entiéndelo mejor en
              </>
            }
          />{' '}
          <Link to="/guias/$slug" params={{ slug: 'o-que-e-perda-de-pacotes' }}>
            <LocalizedText
              pt="o que é perda de pacotes"
              en="what packet loss is"
              es="qué es la pérdida de paquetes"
            />
          </Link>
          .
        </p>
      </PageSection>
      <ToolGuide id="loss" />
      <PageSection>
        <FaqList items={packetLossFaq[lang]} />
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Shows one finished run. The verdict and the loss tile use the same loss value from the result;
 * it isn't worked out again from the sent and received counts, so the sentence and the percentage
 * can't disagree.
 */
function LossResult({ result }: { result: PingRunResult }) {
  const { lang, tr } = useI18n()
  // Stability can be null and the server can be missing, even in a finished result, so both have a
  // fallback below.
  const { loss, sent, received, stability, server } = result
  // Stability is compared with null instead of being tested for truth, because 0 is a real score
  // and must appear as "0/100". The undefined argument for the loss holds the place of the
  // decimals, so that the language can follow it. The number of rounds is fixed text, since a
  // result covers a single run.
  return (
    <>
      <Verdict>{lossVerdict(loss, lang)}</Verdict>
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-3">
        <StatTile
          label={tr(trilingual('Perda', 'Loss', 'Pérdida'))}
          value={formatMetric(loss, '%', undefined, lang)}
        />
        <StatTile label={tr(trilingual('Enviadas', 'Sent', 'Enviadas'))} value={sent} />
        <StatTile label={tr(trilingual('Recebidas', 'Received', 'Recibidas'))} value={received} />
        <StatTile
          label={tr(trilingual('Testes', 'Tests', 'Pruebas'))}
          value={tr(trilingual('1 rodada', '1 round', '1 ronda'))}
        />
        <StatTile
          label={tr(trilingual('Estabilidade', 'Stability', 'Estabilidad'))}
          value={stability === null ? notAvailableText(lang) : `${stability}/100`}
        />
        <StatTile label={tr(trilingual('Servidor', 'Server', 'Servidor'))} value={server?.name ?? '—'} />
      </div>
    </>
  )
}
