import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { serverLocationLabel, type TestServer } from '#engine/servers.ts'
import { formatMetric, notAvailableText } from '#shell/format.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { Sparkline } from '#shell/kit/Sparkline.tsx'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { trilingual } from '#shell/languages.ts'
import { scoreLabel } from './shareText.ts'

const texts = {
  title: trilingual('Resultado técnico', 'Technical result', 'Resultado técnico'),
  download: trilingual('Download', 'Download', 'Descarga'),
  upload: trilingual('Upload', 'Upload', 'Subida'),
  loss: trilingual('Perda de pacotes', 'Packet loss', 'Pérdida de paquetes'),
  stability: trilingual('Estabilidade', 'Stability', 'Estabilidad'),
  latency: trilingual('Latência', 'Latency', 'Latencia'),
  pingHint: trilingual(
    'até a nuvem, não até a operadora',
    'to the cloud, not to your ISP',
    'hasta la nube, no hasta tu operador',
  ),
  lossHint: trilingual('estimada por requisições', 'estimated from requests', 'estimada por solicitudes'),
  pingNote: trilingual(
    'Seu ping aqui pode ser maior que em outros testes. Muitos medem até um servidor dentro da rede da sua operadora e mostram, por exemplo, 15 ms. Nós medimos até a nuvem, onde ficam os jogos, o streaming e os apps: um caminho mais próximo do que você usa no dia a dia.',
    'Your ping may be higher here than in other tests. Many measure to a server inside your provider’s network and show, say, 15 ms. We measure to the cloud, where games, streaming and apps live: a path closer to what you use every day.',
    'Tu ping aquí puede ser mayor que en otras pruebas. Muchas miden hasta un servidor dentro de la red de tu proveedor y muestran, por ejemplo, 15 ms. Nosotros medimos hasta la nube, donde están los juegos, el streaming y las apps: un camino más cercano a lo que usas cada día.',
  ),
  server: trilingual('Servidor', 'Server', 'Servidor'),
  scoreNote: trilingual(
    'A Pontuação ZorboTest é um indicador nosso, calculado com as métricas medidas, e não um padrão oficial.',
    'The ZorboTest Score is our own indicator, built from the measured metrics, not an official standard.',
    'La Puntuación ZorboTest es un indicador nuestro, calculado con las métricas medidas, y no un estándar oficial.',
  ),
}

export function TechnicalCard({
  result: r,
  server,
  averageDownload,
}: {
  result: SpeedTestResult
  server: TestServer | null
  averageDownload: number | null
}) {
  const { lang, tr } = useI18n()
  const mbps = (value: number | null) => formatMetric(value, 'Mbps', undefined, lang)
  const ms = (value: number | null) => formatMetric(value, 'ms', 0, lang)
  return (
    <Card>
      <div className="flex flex-wrap items-baseline justify-between gap-x-4">
        <h3 className="text-xl">{tr(texts.title)}</h3>
        {r.score !== null && (
          <p className="text-sm text-muted">
            {tr(scoreLabel)}{' '}
            <span className="font-display text-4xl font-bold text-foreground tabular-nums">{r.score}</span>
            /100
          </p>
        )}
      </div>
      <div className="mt-4 grid grid-cols-2 gap-3 sm:grid-cols-3">
        <StatTile label={tr(texts.download)} value={mbps(r.download)} />
        <StatTile label={tr(texts.upload)} value={mbps(r.upload)} />
        <StatTile label="Ping" value={ms(r.ping)} hint={tr(texts.pingHint)} />
        <StatTile label="Jitter" value={ms(r.jitter)} />
        <StatTile
          label={tr(texts.loss)}
          value={formatMetric(r.packetLoss, '%', undefined, lang)}
          hint={tr(texts.lossHint)}
        />
        <StatTile
          label={tr(texts.stability)}
          value={r.stability === null ? notAvailableText(lang) : `${r.stability}/100`}
        />
      </div>
      <div className="mt-6 grid gap-5 sm:grid-cols-3">
        <Sparkline
          data={r.download === null ? [] : r.downloadSamples}
          label="Download"
          unit="Mbps"
          color="var(--download)"
        />
        <Sparkline
          data={r.upload === null ? [] : (r.uploadCurve ?? r.uploadSamples)}
          label="Upload"
          unit="Mbps"
          color="var(--upload)"
        />
        <Sparkline data={r.pingSamples} label={tr(texts.latency)} unit="ms" color="var(--latency)" />
      </div>
      <p className="mt-6 rounded-2xl bg-soft p-4 text-[0.95rem] leading-relaxed">{tr(texts.pingNote)}</p>
      <p className="mt-4 text-sm text-muted">
        {tr(texts.server)}: {server?.name ?? r.server.name}
        {server && ` · ${serverLocationLabel(server)}`}. {tr(texts.scoreNote)}
      </p>
      {averageDownload !== null && r.download !== null && (
        <p className="mt-3 font-semibold">
          {tr(comparison(mbps(averageDownload), r.download >= averageDownload))}
        </p>
      )}
    </Card>
  )
}

function comparison(average: string, isAbove: boolean) {
  return trilingual(
    `Comparado à sua média de download (${average}), este teste ficou ${isAbove ? 'acima' : 'abaixo'} da média.`,
    `Compared to your average download (${average}), this test was ${isAbove ? 'above' : 'below'} average.`,
    `Comparado con tu promedio de descarga (${average}), esta prueba quedó por ${isAbove ? 'encima' : 'debajo'} del promedio.`,
  )
}
