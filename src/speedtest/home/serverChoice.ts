import { bestProbe, isDomesticServer, type ServerProbe, type TestServer } from '#engine/servers.ts'
import type { PurposeId } from './purposes.data.ts'

/** `auto`, or the id of the server the visitor picked. */
export type ServerSelection = string
export type ServerRegion = 'todos' | 'br' | 'ext'

/** Returns the servers that suit a purpose, or all if none does. Servers without tags suit every purpose. */
export function serversForPurpose(purpose: PurposeId, servers: readonly TestServer[]): readonly TestServer[] {
  if (purpose === 'geral') return servers
  const suited = servers.filter(({ tags }) => !tags?.length || tags.includes(purpose))
  return suited.length > 0 ? suited : servers
}

/** Returns the server to test against. Null if no server responded, or if the one that the visitor picked didn't. */
export function chooseTestServer(
  probes: readonly ServerProbe[],
  purpose: PurposeId,
  selection: ServerSelection,
  servers: readonly TestServer[],
): TestServer | null {
  const responding = probes.filter(({ latency }) => latency !== null)
  if (selection !== 'auto') {
    return responding.find(({ server }) => server.server_id === selection)?.server ?? null
  }
  const suitedIds = new Set(serversForPurpose(purpose, servers).map(({ server_id }) => server_id))
  const suited = responding.filter(({ server }) => suitedIds.has(server.server_id))
  return bestProbe(suited.length > 0 ? suited : responding)?.server ?? null
}

/**
 * Returns the servers to list in the picker: those in the selected region that suit the visitor's purpose and match the
 * query.
 */
export function filterServers(
  servers: readonly TestServer[],
  { purpose, region, query }: { purpose: PurposeId; region: ServerRegion; query: string },
): readonly TestServer[] {
  const wanted = query.trim().toLowerCase()
  return serversForPurpose(purpose, servers).filter((server) => {
    if (region !== 'todos' && isDomesticServer(server) !== (region === 'br')) return false
    const { label, name, city, state, country } = server
    return [label, name, city, state, country]
      .map((part) => part ?? '')
      .join(' ')
      .toLowerCase()
      .includes(wanted)
  })
}
