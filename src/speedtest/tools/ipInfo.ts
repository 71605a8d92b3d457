import { ipLookupUrl } from '#shell/settings.ts'

export interface IpInfo {
  ip: string | null
  version: string | null
  asn: number | null
  provider: string | null
  country: string | null
  region: string | null
  city: string | null
}

type Unvalidated<T> = { [Name in keyof T]?: unknown }

/** The timeout for the site's response. Slow mobile networks take several seconds to open a connection. */
const siteTimeoutMs = 15_000
const lookupTimeoutMs = 4000
const lookupFields = 'success,ip,type,country,region,city,connection'

/** Finds the visitor's public IP address as the site sees it. Gets missing details from a lookup service. */
export async function findIpInfo(): Promise<IpInfo | null> {
  const own = await fetchRecord<Unvalidated<IpInfo>>('/api/ip', siteTimeoutMs, { cache: 'no-store' })
  const isComplete = textOf(own?.provider) && textOf(own?.country)
  const found = isComplete ? null : await lookUp()
  return own || found ? mergeIpInfo(own ?? {}, found ?? {}) : null
}

interface Lookup {
  success: boolean
  ip: string
  type: string
  country: string
  region: string
  city: string
  connection: { asn: number; isp: string; org: string }
}

/** For each field, uses the site's value if it has one, otherwise the lookup service's. */
function mergeIpInfo(own: Unvalidated<IpInfo>, found: Unvalidated<Lookup>): IpInfo {
  const connection = (found.connection ?? {}) as Unvalidated<Lookup['connection']>
  return {
    ip: textOf(own.ip) ?? textOf(found.ip),
    version: textOf(own.version) ?? textOf(found.type),
    asn: numberOf(own.asn) ?? numberOf(connection.asn),
    provider: textOf(own.provider) ?? textOf(connection.isp) ?? textOf(connection.org),
    country: textOf(own.country) ?? textOf(found.country),
    region: textOf(own.region) ?? textOf(found.region),
    city: textOf(own.city) ?? textOf(found.city),
  }
}

async function lookUp(): Promise<Unvalidated<Lookup> | null> {
  const url = `${ipLookupUrl}?fields=${lookupFields}`
  const response = await fetchRecord<Unvalidated<Lookup>>(url, lookupTimeoutMs)
  return response?.success === true ? response : null
}

/** Resolves with the response's JSON object, regardless of the status, or null if none arrives in time. */
async function fetchRecord<T extends object>(
  url: string,
  timeoutMs: number,
  options?: RequestInit,
): Promise<T | null> {
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort(), timeoutMs)
  try {
    const response = await fetch(url, { ...options, signal: controller.signal })
    const body: unknown = await response.json()
    return typeof body === 'object' && !Array.isArray(body) ? (body as T | null) : null
  } catch {
    return null
  } finally {
    clearTimeout(timer)
  }
}

const textOf = (value: unknown) => (typeof value === 'string' && value !== '' ? value : null)
const numberOf = (value: unknown) => (typeof value === 'number' ? value : null)
