import { isIP, isIPv6, SocketAddress } from 'node:net'
import type { ServerRequest } from 'srvx'

/** What the host knows about a visitor: the IP address, and the country if a proxy sends it. */
export interface Visitor {
  /** The public address. Null if the host only sees a local one: a proxy's, or that of a browser in its own network. */
  ip: string | null
  version: 'IPv4' | 'IPv6' | null
  country: string | null
}

/**
 * The IP addresses of the host's own machine, and of others in its network. Those from 100.64 to 100.127 belong to the
 * inner networks of Internet providers and clouds.
 */
export const localAddresses =
  /^(127|10|192\.168|169\.254|172\.(1[6-9]|2\d|3[01])|100\.(6[4-9]|[7-9]\d|1[01]\d|12[0-7]))\.|^(::1$|f[cd]|fe80:)/i

export function visitorOf(request: ServerRequest, { trustProxy }: { trustProxy: boolean }): Visitor {
  const address = plainAddress(request.ip)
  const ip = isIP(address) && !localAddresses.test(address) ? address : null
  const country = trustProxy ? request.headers.get('cf-ipcountry') : null
  return {
    ip,
    version: ip === null ? null : isIPv6(ip) ? 'IPv6' : 'IPv4',
    country: country && /^[A-Z]{2}$/.test(country) ? country : null,
  }
}

/**
 * Returns a visitor's IP address without the part that tells visitors of one provider apart: only the first three numbers
 * of an IPv4 address, or the first 48 bits of an IPv6 address, are kept.
 */
export function networkAddressOf(ip: string): string {
  if (!isIPv6(ip)) return ip.replace(/\d+$/, '0')
  const groups = networkOf(ip).match(/.{4}/g)!
  return [...groups, ...Array(8 - groups.length).fill('0000')].join(':')
}

/**
 * Returns the key by which limits identify a visitor: the IPv4 address, or the first 56 bits of the IPv6 address, which
 * all devices in a home share. On a mobile network, up to 256 phones may share a key, about as many as in a school.
 */
export function networkOf(address?: string): string {
  const ip = plainAddress(address)
  // IPv4 addresses may also be written as "::ffff:102:304".
  if (!isIPv6(ip) || /^::ffff:/i.test(ip)) return ip
  const [before = '', after = ''] = ip.split('::')
  const groups = before.split(':')
  const missing = 8 - groups.length - after.split(':').length
  const all = after ? [...groups, ...Array(Math.max(0, missing)).fill('0'), ...after.split(':')] : groups
  const digits = Array.from({ length: 4 }, (_, at) => (all[at] ?? '').padStart(4, '0')).join('')
  return digits.slice(0, 56 / 4).toLowerCase()
}

/** Removes the port, which some proxies add, and converts an IPv4-mapped IPv6 address (`::ffff:1.2.3.4`) to plain IPv4. */
function plainAddress(address = ''): string {
  const ip = isIP(address) ? address : (SocketAddress.parse(address)?.address ?? address)
  return ip.replace(/^::ffff:(?=\d+\.)/i, '')
}
