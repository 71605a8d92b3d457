import { parseUrl } from '#shell/parseUrl.ts'
import { isStandalone } from '#shell/standalone.ts'
import { sessionStore } from '#shell/storage.ts'
import { referrerSources } from './referrerSources.data.ts'

const sourceKey = 'zq:src'
const direct = 'Direto'
const maxLabelLength = 60

/** Returns where the visitor came from, as determined on the first page of the browser session. */
export function trafficSource(): string {
  const known = sessionStore.read(sourceKey)
  if (known) return known
  const label = classifySource({
    query: location.search,
    referrer: document.referrer,
    hostName: location.hostname,
    standalone: isStandalone(),
  })
  return sessionStore.write(sourceKey, label) ? label : direct
}

interface Arrival {
  query: string
  referrer: string
  hostName: string
  standalone: boolean
}

export function classifySource(arrival: Arrival): string {
  const label = campaignOf(new URLSearchParams(arrival.query)) ?? referrerOf(arrival)
  return (label ?? (arrival.standalone ? 'App instalado' : direct)).slice(0, maxLabelLength)
}

function campaignOf(query: URLSearchParams): string | null {
  const medium = (query.get('utm_medium') ?? '').toLowerCase()
  const source = query.get('utm_source')
  if (['gclid', 'gbraid', 'wbraid'].some((name) => query.get(name))) return 'Anúncio Google'
  if (query.get('fbclid') && /paid|cpc|ad/.test(medium)) return 'Anúncio Meta'
  if (source) return `${/cpc|ppc|paid|ad/.test(medium) ? 'Anúncio' : 'Campanha'}: ${source}`
  return null
}

function referrerOf({ referrer, hostName }: Arrival): string | null {
  const host = withoutWww(parseUrl(referrer)?.hostname ?? '')
  if (!host || host === withoutWww(hostName)) return null
  return referrerSources.find(({ pattern }) => pattern.test(host))?.label ?? host
}

function withoutWww(host: string): string {
  return host.toLowerCase().replace(/^www\./, '')
}
