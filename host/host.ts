import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import type { ServerRequest } from 'srvx'
import { toNodeHandler } from 'srvx/node'
import { answerSafely } from './answers.ts'
import { type ApiOptions, openApi } from './api.ts'
import type { Administrator } from './backend/accounts.ts'
import type { Database } from './backend/database.ts'
import { answerWithFault, type FaultRule } from './faults.ts'
import { createPages, type RenderPage } from './pages.ts'

/** Enough for the largest live configuration. Uploads of the speed test are counted, not kept, and have no limit. */
export const largestBody = 8 * 1024 * 1024
/** Longer than the pauses between two pings, so that a ping never pays for a new connection. */
const keepAliveMs = 60_000

export interface HostOptions extends Omit<ApiOptions, 'siteAddress'> {
  /** 0 or nothing takes any free port. */
  port?: number
  /** Who may connect: only this machine unless told otherwise. */
  hostname?: string
  /** The address under which visitors know the site, where it differs from the host's own. */
  siteUrl?: string
  /** What the build has made: `client` with the browsers' files, `server` with the renderer of pages. */
  buildFolder?: string
  /** Renders pages in the place of the build's renderer. */
  renderPage?: RenderPage
}

export interface Host {
  url: string
  port: number
  database: Database
  newAdministrator?: Administrator
  /** Set by tests to make requests go wrong. */
  faults?: FaultRule
  close(): Promise<void>
}

/** Serves the whole site at one address: pages, files, measurement, backend and server functions. */
export async function startHost(options: HostOptions = {}): Promise<Host> {
  const { port = 0, hostname = '127.0.0.1', trustProxy = false } = options
  const buildFolder = options.buildFolder ?? fileURLToPath(new URL('../dist', import.meta.url))
  const renderPage = options.renderPage ?? (await loadRenderer(buildFolder))
  const answerPage = createPages(join(buildFolder, 'client'), renderPage)
  const api = await openApi({ ...options, siteAddress: () => options.siteUrl || host.url })

  const answer = (request: ServerRequest) =>
    api.owns(new URL(request.url).pathname) ? api.answer(request) : answerSafely(answerPage, request)
  const server = createServer(
    toNodeHandler(
      (request: ServerRequest) => {
        const fault = host.faults?.(new URL(request.url).pathname, request.method)
        return fault === undefined ? answer(request) : answerWithFault(fault, answer, request)
      },
      { trustProxy, maxRequestBodySize: largestBody },
    ),
  )
  server.keepAliveTimeout = keepAliveMs
  const host: Host = {
    url: '',
    port: 0,
    database: api.database,
    newAdministrator: api.newAdministrator,
    async close() {
      server.close()
      server.closeAllConnections()
      await api.close()
    },
  }
  try {
    host.port = await listen(server, port, hostname)
    host.url = `http://${addressName(hostname)}:${host.port}`
  } catch (error) {
    await api.close()
    throw error
  }
  return host
}

function listen(server: Server, port: number, hostname: string): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, hostname, () => resolve((server.address() as AddressInfo).port))
  })
}

/** How this machine reaches itself where the host listens. */
function addressName(hostname: string): string {
  if (hostname === '0.0.0.0' || hostname === '::') return 'localhost'
  return hostname.includes(':') ? `[${hostname}]` : hostname
}

async function loadRenderer(buildFolder: string): Promise<RenderPage> {
  const built = await import(pathToFileURL(join(buildFolder, 'server', 'server.js')).href)
  return built.default.fetch
}
