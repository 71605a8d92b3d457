import { isIP } from 'node:net'
import type { ServerRequest } from 'srvx'
import { closestLanguage } from '#shell/languages.ts'
import { fetchWithoutThread } from './fetchWithoutThread.ts'
import { findNetworkOwner } from './networkOwner.ts'
import { localAddresses, networkAddressOf, type Visitor, visitorOf } from './visitor.ts'

/** A free service that knows the regions of IP addresses. Browsers can't call it themselves. */
export const freeLookupService = 'https://ipwho.is/'
/** How many requests the service accepts in `limitPeriodMs`. */
const maxRequests = 60
const limitPeriodMs = 60_000
/** Shorter than the page's own timeout, so that visitors at least learn what the host knows. */
const timeoutMs = 3_000

/** Names that only lead to the host from within its own network. */
const localNames = /^[^.]+$|\.(local|lan|home\.arpa)$/

/** The service's responses of the last minute, by URL. There are never more than `maxRequests`. */
const recentResponses = new Map<string, Promise<object>>()

export interface LookupOptions {
  trustProxy: boolean
  /** The site's URL, if one is set. */
  siteUrl?: string
  /** The URL of a service that knows the regions of IP addresses. */
  lookupService?: string
}

/** Returns the response of `/api/ip`. */
export function describeAddress({ ip, version, country }: Visitor) {
  return { ip, version, asn: null, provider: null, country, region: null, city: null }
}

/**
 * Returns the provider and region of the visitor's network, reduced to the fields in the request's query. If the lookup
 * service doesn't respond, only the region is missing.
 */
export async function lookUpAddress(
  request: ServerRequest,
  { lookupService, siteUrl, ...options }: LookupOptions,
) {
  const { ip, version, country } = visitorOf(request, options)
  const language = closestLanguage(request.headers.get('accept-language') || 'pt').replace('pt', 'pt-BR')
  const canAsk = lookupService && (ip || isInHostsNetwork(request, siteUrl))
  const [owner, found] = await Promise.all([
    findNetworkOwner(ip),
    // Without an address, the service describes the host's.
    canAsk ? askService(`${lookupService}${ip ? networkAddressOf(ip) : ''}?lang=${language}`) : {},
  ])
  const response = {
    success: ip !== null,
    ip,
    type: version,
    country: country ?? owner?.country ?? null,
    region: null,
    city: null,
    connection: { asn: owner?.asn, isp: owner?.provider },
    ...found,
    ...(ip && { ip }),
  }
  const fields = new URL(request.url).searchParams.get('fields')?.split(',')
  return Object.fromEntries(Object.entries(response).filter(([name]) => fields?.includes(name) ?? true))
}

/**
 * Returns whether the browser is in the host's network, and therefore has its public IP address. Only the page's own URL
 * shows this, in the `Referer` header: a proxy may hide both the visitor's address and the name in the request's URL.
 * Strangers can forge that header, so it doesn't count if they may reach the host: if the site's URL is public, or if the
 * site has none and the request came through a proxy.
 */
function isInHostsNetwork({ headers }: ServerRequest, siteUrl?: string): boolean {
  const isSitePrivate = siteUrl ? isLocalUrl(siteUrl) : !headers.has('x-forwarded-for')
  return isSitePrivate && isLocalUrl(headers.get('referer') ?? '')
}

function isLocalUrl(url: string): boolean {
  const name = URL.parse(url)?.hostname.replace(/[[\]]/g, '') ?? ''
  return isIP(name) ? localAddresses.test(name) : localNames.test(name)
}

async function askService(url: string): Promise<object> {
  const recent = recentResponses.get(url)
  if (recent) return recent
  if (recentResponses.size >= maxRequests) return {}
  // Some services refuse requests that don't name their sender.
  const headers = { 'User-Agent': 'ZorboTest' }
  const response = fetchWithoutThread(url, { headers, signal: AbortSignal.timeout(timeoutMs) })
    .then((response) => response.json())
    .then((found) => (found.success === true ? found : {}))
    .catch(() => ({}))
  recentResponses.set(url, response)
  setTimeout(() => recentResponses.delete(url), limitPeriodMs).unref()
  return response
}
