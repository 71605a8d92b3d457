import { isIPv6 } from 'node:net'
import type { ServerRequest } from 'srvx'

/** What the connection tells about a visitor. The rest is known to the network in front of a real host, if any. */
export interface Visitor {
  ip: string | null
  version: 'IPv4' | 'IPv6' | null
  country: string | null
}

export function visitorOf(request: ServerRequest, { trustProxy }: { trustProxy: boolean }): Visitor {
  const ip = plainAddress(request.ip) || null
  const country = trustProxy ? request.headers.get('cf-ipcountry') : null
  return {
    ip,
    version: ip === null ? null : isIPv6(ip) ? 'IPv6' : 'IPv4',
    country: country && /^[A-Z]{2}$/.test(country) ? country : null,
  }
}

/**
 * Whom limits count. An IPv6 visitor has every address that begins with the same 64 bits, so one of them stands for
 * all.
 */
export function networkOf(address?: string): string {
  const ip = plainAddress(address)
  if (!isIPv6(ip)) return ip
  const [before = '', after = ''] = ip.split('::')
  const groups = before.split(':')
  const missing = 8 - groups.length - after.split(':').length
  const all = after ? [...groups, ...Array(Math.max(0, missing)).fill('0'), ...after.split(':')] : groups
  return Array.from({ length: 4 }, (_, at) => Number.parseInt(all[at] || '0', 16)).join(':')
}

/** An IPv4 visitor of a host that listens on both comes as "::ffff:1.2.3.4". */
function plainAddress(ip = ''): string {
  return ip.replace(/^::ffff:(?=\d+\.)/i, '')
}

/** The answer of `/api/ip`. */
export function describeAddress({ ip, version, country }: Visitor) {
  return { ip, version, asn: null, provider: null, country, region: null, city: null }
}

/** The answer of an address-lookup service, reduced to the wanted fields. */
export function lookUpAddress({ ip, version, country }: Visitor, fields: string | null) {
  const found = {
    success: ip !== null,
    ip,
    type: version,
    country,
    region: null,
    city: null,
    connection: { asn: null, isp: null, org: null },
  }
  const wanted = fields?.split(',')
  return Object.fromEntries(Object.entries(found).filter(([name]) => wanted?.includes(name) ?? true))
}
