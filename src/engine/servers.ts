import { completeUrl, testServers } from '#shell/settings.ts'
import { probeFigures } from './figures.ts'
import { httpPing } from './ping.ts'

/** A server to measure against, with the field names of the setting `ZORBO_TEST_SERVERS`. */
export interface TestServer {
  server_id: string
  name: string
  /** A short name for the server picker. */
  label?: string
  city: string | null
  state: string | null
  /** Two-letter code. */
  country: string | null
  latitude: number | null
  longitude: number | null
  /** The base URL of the test requests without a trailing slash; empty for the site itself. */
  endpoint: string
  status: 'unknown' | 'online' | 'offline'
  /** When the server is chosen automatically, each unit of capacity offsets half a millisecond of latency. */
  capacity: number | null
  /** The purposes that the server suits. Without tags, it suits all. */
  tags?: readonly string[]
}

export interface ServerProbe {
  server: TestServer
  /** The fastest response in milliseconds, or null if there was none. */
  latency: number | null
}

export const defaultServer: TestServer = {
  server_id: 'edge-principal',
  name: 'ZorboTest – Rede de borda',
  label: 'Mais perto de você',
  city: null,
  state: null,
  country: null,
  latitude: null,
  longitude: null,
  endpoint: '',
  status: 'unknown',
  capacity: null,
}

/** Returns the site's server first, then the configured ones. */
export function listServers(): TestServer[] {
  return [defaultServer, ...readConfiguredServers()]
}

export function readConfiguredServers(setting = testServers): TestServer[] {
  try {
    const entries: unknown = JSON.parse(setting)
    const servers = Array.isArray(entries) ? entries.filter(isTestServer) : []
    return servers.map((server) => ({ ...server, endpoint: completeUrl(server.endpoint) }))
  } catch {
    return []
  }
}

function isTestServer(entry: Partial<TestServer> | null): entry is TestServer {
  return typeof entry?.endpoint === 'string' && typeof entry.server_id === 'string' && entry.server_id !== ''
}

/** Resolves with the best server that responds, or null if none does. */
export async function pickBestServer(signal?: AbortSignal): Promise<ServerProbe | null> {
  return bestProbe(await probeServers(signal))
}

/**
 * Returns the server with the lowest latency, after subtracting a bonus for capacity. Ignores servers that didn't
 * respond.
 */
export function bestProbe(probes: readonly ServerProbe[]): ServerProbe | null {
  const rank = ({ latency, server }: ServerProbe) => (latency ?? 0) - (server.capacity ?? 0) / 2
  const responding = probes.filter(({ latency }) => latency !== null)
  return responding.sort((a, b) => rank(a) - rank(b))[0] ?? null
}

/** Pings all servers at the same time. The results are in list order. */
export function probeServers(signal?: AbortSignal): Promise<ServerProbe[]> {
  return Promise.all(listServers().map((server) => probeServer(server, signal)))
}

async function probeServer(server: TestServer, signal?: AbortSignal): Promise<ServerProbe> {
  let latency: number | null = null
  for (let i = 0; i < probeFigures.pings && !signal?.aborted; i += 1) {
    const elapsed = await httpPing(server.endpoint, probeFigures.timeout, signal)
    if (elapsed !== null) latency = Math.min(elapsed, latency ?? elapsed)
  }
  return { server: { ...server, status: latency === null ? 'offline' : 'online' }, latency }
}

/**
 * Resolves with whether the site itself responds. If it doesn't, the visitor's connection may be the reason why other
 * servers don't respond either.
 */
export async function doesSiteRespond(signal: AbortSignal): Promise<boolean> {
  return (await httpPing(defaultServer.endpoint, probeFigures.timeout, signal)) !== null
}

export function isDomesticServer({ country }: TestServer): boolean {
  return (country ?? 'BR') === 'BR'
}

export function serverLocationLabel({ city, state, country }: TestServer): string {
  return (
    [city, state, country].filter(Boolean).join(', ') || 'Localização automática (ponto de rede mais próximo)'
  )
}
