/*
 * Looks up the visitor's public IP address when the page opens and shows it with the network's
 * details. One state value drives the card: undefined while the first lookup runs, null after a
 * failed one, and an object once an address is found. An effect starts a retry loop that reports
 * each outcome through the state setter, and leaving the page aborts that loop. The result view
 * then fills in a fallback text for details that are missing.
 */
import { Link } from '@tanstack/react-router'
import { Fragment, useEffect, useState } from 'react'
import { pause } from '#engine/request.ts'
import { copyText } from '#shell/clipboard.ts'
import { notAvailableText } from '#shell/format.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { waitUntilSiteReachable } from '#shell/network.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { findIpInfo, type IpInfo } from './ipInfo.ts'

/**
 * The three states share one live region that stays on the page, so a screen reader can announce
 * the change from waiting to a failure or a result. After a failure the message stays visible
 * while the retries go on in the background, and a later success replaces it.
 */
export function MyIpPage() {
  const { tr } = useI18n()
  // Starts as undefined, not null, because null already means that a lookup failed. Mixing the two
  // would show the error before the first answer.
  const [info, setInfo] = useState<IpInfo | null>()
  // The empty dependency list ties the event and the lookup to mounting, so a language switch
  // doesn't repeat them.
  useEffect(() => {
    trackEvent('tool_opened', { tool: 'meu-ip' })
    // Created inside the effect, so that each mount has its own signal. An aborted signal can't be
    // reused.
    const visit = new AbortController()
    // Not awaited, because an effect must return its cleanup function, and an async effect would
    // return a promise instead.
    void retryLookup(visit.signal, setInfo)
    // Ends the loop, which would otherwise go on retrying after the visitor has left.
    return () => visit.abort()
  }, [])
  return (
    <>
      <PageHeader
        eyebrow={tr(trilingual('Meu IP', 'My IP', 'Mi IP'))}
        title={tr(trilingual('Seu endereço IP público', 'Your public IP address', 'Tu dirección IP pública'))}
      >
        <p>
          <LocalizedText
            pt="É o endereço com que sua conexão aparece para os sites. Ele identifica a rede, não a sua casa."
            en="It's the address your connection shows to websites. It identifies the network, not your home."
            es="Es la dirección con la que tu conexión aparece ante los sitios. Identifica la red, no tu casa."
          />
        </p>
      </PageHeader>
      <PageSection>
        <Card>
          <div aria-live="polite">
            {info === undefined && (
              // Reserves the height of a typical result, so that the texts below don't move when it appears.
              <p className="min-h-102 text-muted sm:min-h-70">
                <LocalizedText pt="Consultando…" en="Looking up…" es="Consultando…" />
              </p>
            )}
            {info === null && (
              <p className="font-semibold text-rating-1">
                <LocalizedText
                  pt="Não foi possível consultar seu IP agora."
                  en="Couldn't look up your IP right now."
                  es="No fue posible consultar tu IP ahora."
                />
              </p>
            )}
            {info && <FoundAddress info={info} />}
          </div>
        </Card>
      </PageSection>
      <PageSection className="prose-qx">
        <h2>
          <LocalizedText pt="IPv4 e IPv6" en="IPv4 and IPv6" es="IPv4 e IPv6" />
        </h2>
        <p>
          <LocalizedText
            pt="O IPv4 (como 203.0.113.42) é o formato antigo, e os endereços acabaram. Por isso muitas operadoras dividem um mesmo IPv4 entre vários clientes, o chamado CGNAT. O IPv6 é o formato novo, com endereços longos, em grupos separados por dois-pontos. Ver um ou outro aqui é normal."
            en="IPv4 (such as 203.0.113.42) is the old format, and its addresses have run out. That’s why many providers share one IPv4 among several customers, which is called CGNAT. IPv6 is the new format, with long addresses in groups separated by colons. Seeing either one here is normal."
            es="IPv4 (como 203.0.113.42) es el formato antiguo, y sus direcciones se agotaron. Por eso muchos proveedores comparten un mismo IPv4 entre varios clientes, lo que se llama CGNAT. IPv6 es el formato nuevo, con direcciones largas, en grupos separados por dos puntos. Ver cualquiera de los dos aquí es normal."
          />
        </p>
        <p>
          <LocalizedText
            pt="Também é útil checar sua velocidade: "
            en="It's also useful to check your speed: "
            es="También es útil revisar tu velocidad: "
          />
          <Link to="/">
            <LocalizedText pt="faça o teste" en="run the test" es="haz la prueba" />
          </Link>
          .
        </p>
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}

/**
 * Looks up the visitor's address, and retries until it is found. Each retry waits until the site is reachable, and at
 * least twice as long as the last one, in case the network isn't the problem.
 */
async function retryLookup(signal: AbortSignal, show: (info: IpInfo | null) => void): Promise<void> {
  // The minimum wait doubles after each failure: 1 s, 2 s, 4 s, 8 s and so on, with no upper limit
  // and no last attempt. The condition is checked after both waits, so an abort during them
  // prevents another lookup.
  for (let retryDelayMs = 1000; !signal.aborted; retryDelayMs *= 2) {
    // The lookup isn't given the signal, so leaving the page doesn't cancel one that is under way.
    const info = await findIpInfo()
    // Drops an answer that arrives after the page was left. This check has to come before the
    // state is set.
    if (signal.aborted) return
    // Passes on null as well, so the error message appears after the first failure instead of
    // after some number of retries. Another null changes nothing on the screen.
    show(info)
    if (info) return
    // The order matters: the pause sets the minimum delay even if the site can already be reached,
    // and the second wait may then lengthen it.
    await pause(retryDelayMs, signal)
    await waitUntilSiteReachable(signal)
  }
}

/**
 * An IpInfo object can still lack details, the address included. Without an address the heading
 * shows the fallback text, and there is no copy button.
 */
function FoundAddress({ info }: { info: IpInfo }) {
  const { lang, tr } = useI18n()
  // Isn't set back, so the button keeps its "copied" text for as long as this view is mounted.
  const [copied, setCopied] = useState(false)
  const { ip } = info
  // Uses || and not ??, because an empty text must also get the fallback. The region tile relies
  // on this: with neither city nor region, the join gives an empty text. With just one of them,
  // filter removes the other, so no stray comma is shown.
  const shown = (value: string | null) => value || notAvailableText(lang)
  // The button changes its text only if copyText reports success. The "AS" prefix is added only
  // when there is a number, since a template string would otherwise turn null into "ASnull". The
  // tile order counts on phones: the provider must stay second to get the whole row, and the dense
  // flow lets a later tile fill the gap beside the first.
  return (
    <>
      <div className="flex flex-wrap items-center justify-between gap-3">
        <p className="min-w-0 font-display text-3xl font-bold wrap-anywhere sm:text-4xl">
          {ip ? <Address>{ip}</Address> : shown(ip)}
        </p>
        {ip && (
          <SecondaryButton onClick={async () => (await copyText(ip)) && setCopied(true)}>
            {copied ? (
              <LocalizedText pt="Copiado!" en="Copied!" es="¡Copiado!" />
            ) : (
              <LocalizedText pt="Copiar" en="Copy" es="Copiar" />
            )}
          </SecondaryButton>
        )}
      </div>
      {/* On phones, the provider's name gets a whole row, because half a row would break "Telecomunicacoes". */}
      <div className="mt-5 grid grid-flow-dense grid-cols-2 gap-3 max-sm:*:nth-2:col-span-2 sm:grid-cols-3">
        <StatTile label={tr(trilingual('Versão', 'Version', 'Versión'))} value={shown(info.version)} />
        <StatTile label={tr(trilingual('Provedor', 'Provider', 'Proveedor'))} value={shown(info.provider)} />
        <StatTile label="ASN" value={shown(info.asn ? `AS${info.asn}` : null)} />
        <StatTile label={tr(trilingual('País', 'Country', 'País'))} value={shown(info.country)} />
        <StatTile
          label={tr(trilingual('Região aproximada', 'Approximate region', 'Región aproximada'))}
          value={shown([info.city, info.region].filter(Boolean).join(', '))}
        />
      </div>
      <p className="mt-4 text-sm text-muted">
        <LocalizedText
          pt="A região é aproximada e vem da rede da operadora, nunca do seu endereço. Não guardamos o seu IP."
          en="The region is approximate and comes from your provider’s network, never from your street address. We don’t keep your IP."
          es="La región es aproximada y viene de la red del proveedor, nunca de tu domicilio. No guardamos tu IP."
        />
      </p>
    </>
  )
}

/** Lets a long address wrap, but only after a colon. */
function Address({ children }: { children: string }) {
  // Each match is a run of other characters with the colon that follows it, or a colon on its own.
  // "2001:db8::1" becomes "2001:", "db8:", ":" and "1", with a possible break after each piece. No
  // character is lost, so the pieces still read as the full address. An IPv4 address has no colon
  // and stays in one piece. An empty text gives no match, which the optional call turns into
  // rendering nothing. The index is good enough as a key because the pieces hold no state.
  return children.match(/[^:]+:?|:/g)?.map((group, index) => (
    <Fragment key={index}>
      {group}
      <wbr />
    </Fragment>
  ))
}
