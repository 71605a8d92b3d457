/*
 * Lists the test servers and checks, once per visit, whether each one answers from the visitor's
 * connection. The list is on screen from the first render, and checkServers then reports partial
 * changes that are merged into a single state object. That object feeds a status for each server
 * and one shared message about waiting. Leaving the page aborts the check.
 */
import { useEffect, useState } from 'react'
import { listServers, serverLocationLabel } from '#engine/servers.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { checkServers, type ServerCheck } from './serverCheck.ts'
import { waitReasonTexts } from './waitReason.ts'

export function ServersPage() {
  const { tr } = useI18n()
  // Built by a function so that the server list is only read on the first render. Each latency
  // starts as null, which would mean "Unavailable", so isChecking has to start as true to hide
  // that until the check is over.
  const [{ rows, isChecking, waitReason }, setCheck] = useState<ServerCheck>(() => ({
    rows: listServers().map((server) => ({ server, latency: null })),
    isChecking: true,
  }))
  // The empty dependency list ties one check to one mount. There is no button to repeat it, so a
  // new check needs a new visit.
  useEffect(() => {
    const visit = new AbortController()
    // The promise isn't awaited because progress arrives through the callback. The merge is
    // shallow: a change that contains rows replaces the whole list, while one with only a
    // waitReason leaves the rows as they are.
    void checkServers(visit.signal, (change) => setCheck((check) => ({ ...check, ...change })))
    // Stops the check on unmount. React's strict mode mounts twice in development, and there this
    // also ends the first of the two checks.
    return () => visit.abort()
  }, [])
  return (
    <>
      <PageHeader
        eyebrow={tr(trilingual('Servidores', 'Servers', 'Servidores'))}
        title={tr(
          trilingual(
            'Onde seus testes são medidos',
            'Where your tests are measured',
            'Dónde se miden tus pruebas',
          ),
        )}
      >
        <p>
          <LocalizedText
            pt="Só listamos servidores que existem de verdade. O status abaixo é verificado agora, a partir da sua conexão."
            en="We only list servers that really exist. The status below is checked right now, from your connection."
            es="Solo listamos servidores que existen de verdad. El estado de abajo se verifica ahora, desde tu conexión."
          />
        </p>
      </PageHeader>
      <PageSection>
        <div className="space-y-3">
          {rows.map(({ server, latency }) => (
            <Card key={server.server_id} className="flex items-center justify-between gap-4">
              <div>
                <h2 className="text-lg">{server.name}</h2>
                <p className="text-muted">{serverLocationLabel(server)}</p>
              </div>
              <ServerStatus checking={isChecking} waiting={!!waitReason} latency={latency} />
            </Card>
          ))}
        </div>
        <p role="status" className="not-empty:mt-4 text-center font-semibold text-balance">
          {waitReason && tr(waitReasonTexts[waitReason])}
        </p>
        <p className="mt-6 text-muted">
          <LocalizedText
            pt="O servidor principal roda em uma rede de borda global: cada conexão é atendida automaticamente pelo ponto mais próximo. Novos servidores regionais aparecerão aqui assim que entrarem em operação."
            en="The main server runs on a global edge network: each connection is served automatically by its nearest point. New regional servers will appear here as they come into operation."
            es="El servidor principal funciona en una red de borde global: cada conexión es atendida automáticamente por el punto más cercano. Los nuevos servidores regionales aparecerán aquí cuando entren en operación."
          />
        </p>
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Shows the state of one server. The checking flag comes first and is shared by the whole list, so
 * a latency of 12.4 stays hidden until the flag is false and then reads "Online" and 12 ms.
 */
function ServerStatus({
  checking,
  waiting,
  latency,
}: {
  checking: boolean
  /** Whether the check is waiting for another tab or for the network. */
  waiting: boolean
  /**
   * In milliseconds. Null counts as unavailable once the check is over.
   */
  latency: number | null
}) {
  // Compares with null so that a latency of 0 would still count as online. It also lets TypeScript
  // treat latency as a number where it is rounded below.
  const online = latency !== null
  return (
    <p role="status" className="shrink-0 text-right">
      {checking ? (
        <span className="text-muted">
          {waiting ? '—' : <LocalizedText pt="verificando…" en="checking…" es="verificando…" />}
        </span>
      ) : (
        <>
          <span className="flex items-center justify-end gap-2 font-semibold">
            <span
              aria-hidden="true"
              className={`size-2.5 rounded-full ${online ? 'bg-rating-5' : 'bg-rating-1'}`}
            />
            {online ? 'Online' : <LocalizedText pt="Indisponível" en="Unavailable" es="No disponible" />}
          </span>
          {online && <span className="text-sm text-muted tabular-nums">{Math.round(latency)} ms</span>}
        </>
      )}
    </p>
  )
}
