import { resolveTxt } from 'node:dns/promises'
import { isIPv6 } from 'node:net'
import { cutText } from '#shell/cutText.ts'
import { withTimeout } from '#shell/network.ts'
import { networkAddressOf } from './visitor.ts'

/** Who owns a network: usually the Internet provider of everybody in it. */
export interface NetworkOwner {
  asn: number
  provider: string
  country: string
}

/** A public part of the DNS that lists the owners of all networks. */
const registry = 'asn.cymru.com'
/** Visitors wait for the owner. */
const timeoutMs = 1_500
const maxNameLength = 80

/**
 * Resolves with the owner of a visitor's network, or null if it can't be found in time. The DNS is only asked for the
 * network, so no visitor's address leaves the host.
 */
export async function findNetworkOwner(ip: string | null): Promise<NetworkOwner | null> {
  if (ip === null) return null
  return withTimeout(askRegistry(networkAddressOf(ip)), timeoutMs).catch(() => null)
}

async function askRegistry(network: string): Promise<NetworkOwner> {
  const name = isIPv6(network)
    ? `${[...network.replaceAll(':', '')].reverse().join('.')}.origin6`
    : `${network.split('.').reverse().join('.')}.origin`
  // Such as "28573 | 201.6.0.0/17 | BR | lacnic | 2004-02-12". If a network is part of a larger one, both have a record.
  const networks = await readRecords(name)
  const [asns = '', , country = ''] = networks.sort((a, b) => prefixLength(b) - prefixLength(a))[0]!
  // A network may have several owners, such as "7738 8167".
  const asn = asns.split(' ')[0]
  // Such as "28573 | BR | lacnic | 1999-05-07 | Claro NXT Telecomunicacoes Ltda, BR".
  const [owner] = await readRecords(`AS${asn}`)
  const provider = cutText(owner!.at(-1)!.replace(/, [A-Z]{2}$/, ''), maxNameLength)
  return { asn: Number(asn), provider, country }
}

function prefixLength([, prefix = '']: string[]): number {
  return Number(prefix.split('/')[1])
}

async function readRecords(name: string): Promise<string[][]> {
  const records = await resolveTxt(`${name}.${registry}`)
  return records.map((parts) => parts.join('').split(' | '))
}
