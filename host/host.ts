import { setTimeout as wait } from 'node:timers/promises'
import { handleApi } from './api.ts'
import type { Administrator } from './backend/accounts.ts'
import { openData } from './dataFolder.ts'
import { freeLookupService } from './ipLookup.ts'
import { openPages } from './pages.ts'
import { type Part, partOf } from './parts.ts'
import type { Handler } from './responses.ts'
import { openServer, type ServerOptions } from './server.ts'
import type { BackendSettings } from './threads/backend.ts'
import { startThread } from './threads/thread.ts'

/**
 * How long requests wait for the backend to start, before they are refused. During a backup of the database, the start
 * can take hours.
 */
const maxStartMs = 60_000

interface HostOptions extends ServerOptions, Omit<BackendSettings, 'data' | 'siteUrl'> {
  /** The URL of a database server. Without it, everything is stored in the data folder. */
  databaseUrl?: string
  dataFolder?: string
  /** The site's public URL, if it differs from the host's. */
  siteUrl?: string
}

export interface Host {
  url: string
  newAdministrator?: Administrator
  close(): Promise<void>
}

/**
 * Serves the whole site on one port. This thread handles connections, the speed test and pages. The backend runs in
 * another thread, so that its queries don't disturb visitors' measurements.
 */
export async function startHost(options: HostOptions): Promise<Host> {
  const {
    databaseUrl,
    dataFolder,
    siteUrl,
    administrator,
    googleClient,
    mail,
    trustProxy = false,
    ...address
  } = options
  const openParts: { close(): unknown }[] = []
  const close = async () => {
    for (const part of openParts.splice(0).reverse()) await part.close()
  }
  try {
    const backendOpened = Promise.withResolvers<Handler>()
    const handlers: Record<Part, Handler> = {
      api: (request) => handleApi(request, { trustProxy, siteUrl, lookupService: freeLookupService }),
      pages: await openPages(),
      backend: async (request) => (await backendOpened.promise)(request),
    }
    // Opens the port before the database, so that nothing is stored if the port is in use. Requests to the backend wait
    // until it is ready, but not longer than `maxStartMs`.
    const server = await openServer({ ...address, trustProxy }, (request) =>
      handlers[partOf(new URL(request.url).pathname)](request),
    )
    openParts.push(server)
    const { release, ...data } = openData(databaseUrl, dataFolder)
    openParts.push({ close: release })

    const settings: BackendSettings = {
      data,
      administrator,
      googleClient,
      mail,
      trustProxy,
      siteUrl: siteUrl || server.url,
    }
    const backend = startThread<Administrator | undefined>(
      new URL('threads/backend.ts', import.meta.url),
      settings,
    )
    openParts.push(backend)
    await Promise.race([backend.ready, wait(maxStartMs, undefined, { ref: false })])
    // The handler refuses requests until the backend is ready.
    backendOpened.resolve(backend.handler)
    const newAdministrator = await backend.ready
    return { url: server.url, newAdministrator, close }
  } catch (error) {
    await close()
    throw error
  }
}
