import { isIP } from 'node:net'
import type { ServerRequest } from 'srvx'
import { closestLanguage } from '#shell/languages.ts'
import { type Visitor, visitorOf } from './visitor.ts'

/** A free service that knows the provider and region of IP addresses. Browsers can't call it themselves. */
export const freeLookupService = 'https://ipwho.is/'
/** How many requests the service accepts in `limitPeriodMs`. */
const maxRequests = 60
const limitPeriodMs = 60_000
/** Shorter than the page's own timeout, so that visitors at least learn what the host knows. */
const timeoutMs = 3_000

/** What the service has responded lately, by the requested URL. */
const recentResponses = new Map<string, Promise<object>>()

export interface LookupOptions {
  trustProxy: boolean
  /** The URL of a service that knows the provider and region of IP addresses. */
  lookupService?: string
}

/** Returns the response of `/api/ip`. */
export function describeAddress({ ip, version, country, isOnThisMachine }: Visitor) {
  const address = isOnThisMachine ? { ip: null, version: null } : { ip, version }
  return { ...address, asn: null, provider: null, country, region: null, city: null }
}

/**
 * Returns what the lookup service knows about the visitor's public IP address, reduced to the fields in the request's
 * query. Without a response from the service, returns what the host knows itself.
 */
export async function lookUpAddress(request: ServerRequest, options: LookupOptions) {
  const { ip, version, country, isOnThisMachine } = visitorOf(request, options)
  const known = { success: ip !== null, ip, type: version, country, region: null, city: null, connection: {} }
  const address = isOnThisMachine ? '' : ip
  const language = closestLanguage(request.headers.get('accept-language') || 'pt').replace('pt', 'pt-BR')
  const canAsk = options.lookupService && (address === '' || isIP(address ?? ''))
  const found = {
    ...known,
    ...(canAsk && (await askService(`${options.lookupService}${address}?lang=${language}`))),
  }
  const fields = new URL(request.url).searchParams.get('fields')?.split(',')
  return Object.fromEntries(Object.entries(found).filter(([name]) => fields?.includes(name) ?? true))
}

async function askService(url: string): Promise<object> {
  const recent = recentResponses.get(url)
  if (recent) return recent
  if (recentResponses.size >= maxRequests) return {}
  const response = fetch(url, { signal: AbortSignal.timeout(timeoutMs) })
    .then((response) => response.json())
    .then(({ success, ip, type, country, region, city, connection }) =>
      success === true ? { ip, type, country, region, city, connection } : {},
    )
    .catch(() => ({}))
  recentResponses.set(url, response)
  setTimeout(() => recentResponses.delete(url), limitPeriodMs).unref()
  return response
}
