import { runInNewContext } from 'node:vm'
import type { ServerRequest } from 'srvx'
import { arrivedSessionKey, signInStateKey } from '#shell/sessionCapture.ts'
import { handleApi } from './api.ts'
import type { Administrator } from './backend/accounts.ts'
import { type BackendOptions, openBackend } from './backend/backend.ts'
import type { Database } from './backend/database.ts'
import { newTestData } from './backend/emptyDatabase.fixture.ts'
import type { StoredData } from './dataFolder.ts'
import { type FaultRule, handleWithFault } from './faults.fixture.ts'
import { openPages } from './pages.ts'
import { type Part, partOf } from './parts.ts'
import type { Handler } from './responses.ts'
import { openServer, type ServerOptions } from './server.ts'

export interface TestHostOptions extends ServerOptions, Omit<BackendOptions, 'data' | 'getSiteUrl'> {
  /** The site's files. By default, those of the last build. */
  buildFolder?: string
  /** Where to store data. By default, in a new database that is deleted at the end. */
  data?: StoredData
  /** The site's public URL, if it differs from the host's. */
  siteUrl?: string
}

export interface TestHost {
  url: string
  port: number
  database: Database
  newAdministrator?: Administrator
  /** Set by tests to make requests go wrong. */
  faults?: FaultRule
  /** Serves the files that are now in the build folder, as after an update. */
  reloadBuild(): Promise<void>
  close(): Promise<void>
}

/** Serves the whole site from a single thread, so that tests can access its database and simulate faults. */
export async function startTestHost(options: TestHostOptions = {}): Promise<TestHost> {
  const { trustProxy = false } = options
  const passing = options.data ? undefined : await newTestData()
  const data = options.data ?? passing!
  const backend = await openBackend({ ...options, data, getSiteUrl: () => options.siteUrl || server.url })
  const handlers: Record<Part, Handler> = {
    api: (request) => handleApi(request, { trustProxy }),
    backend: backend.handler,
    pages: await openPages(options.buildFolder),
  }
  const handler = async (request: ServerRequest) => handlers[partOf(new URL(request.url).pathname)](request)
  const server = await openServer(options, (request) => {
    const fault = host.faults?.(new URL(request.url).pathname, request.method)
    return fault === undefined ? handler(request) : handleWithFault(fault, handler, request)
  })
  const host: TestHost = {
    url: server.url,
    port: server.port,
    database: backend.database,
    newAdministrator: backend.newAdministrator,
    async reloadBuild() {
      handlers.pages = await openPages(options.buildFolder)
    },
    async close() {
      server.close()
      await backend.close()
      await passing?.remove()
    },
  }
  return host
}

/**
 * Runs the page at the end of a sign-in. Resolves with the path it opens, the session it stores in the tab, and the
 * `state` of the session that the game will accept.
 */
export async function runReturnPage(response: { text(): Promise<string> }) {
  const sessionStorage: Record<string, string> = {}
  let path = ''
  runInNewContext(/.*<script>(.*)<\/script>/s.exec(await response.text())![1]!, {
    sessionStorage,
    location: { replace: (opened: string) => (path = opened) },
  })
  const session = new URLSearchParams(sessionStorage[arrivedSessionKey])
  return { path, session, state: sessionStorage[signInStateKey] }
}
