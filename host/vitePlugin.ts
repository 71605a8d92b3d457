import type { ServerRequest } from 'srvx'
import { toNodeHandler } from 'srvx/node'
import type { Plugin } from 'vite'
import { findRedirect } from '#shell/redirects.ts'
import { handleApi } from './api.ts'
import { type Backend, openBackend } from './backend/backend.ts'
import { openData } from './dataFolder.ts'
import { handleSafely } from './handleSafely.ts'
import { partOf } from './parts.ts'

/**
 * Stores the running backend globally, so that a new server can close it: after a change of settings, the new server
 * starts before the old one stops.
 */
const running = globalThis as { zorboBackend?: Promise<Backend> }

/** Makes the development server respond like the built site's host, with the same data. */
export function hostPlugin(): Plugin {
  return {
    name: 'zorbo-host',
    apply: 'serve',
    // Lets pages load files only from these folders, so that they can't read the project's data.
    config: () => ({ server: { fs: { allow: ['src', 'node_modules'] } } }),
    async configureServer(server) {
      await running.zorboBackend?.then((backend) => backend.close())
      running.zorboBackend = open(() => server.resolvedUrls?.local[0] ?? 'http://localhost')
      const backend = await running.zorboBackend
      if (backend.newAdministrator) {
        const { email, password = 'as set in ADMIN_PASSWORD' } = backend.newAdministrator
        server.config.logger.info(
          `The panel's first account, shown only this once: ${email}, password ${password}`,
        )
      }
      const handler = (request: ServerRequest) =>
        partOf(new URL(request.url).pathname) === 'api'
          ? handleApi(request, { trustProxy: false })
          : backend.handler(request)
      const handle = toNodeHandler((request) => handleSafely(handler, request))
      server.middlewares.use((request, response, next) => {
        const { hostname, pathname, search } = new URL(`http://${request.headers.host}${request.url}`)
        if (partOf(pathname) !== 'pages') return handle(request, response)
        const moved = findRedirect(hostname, pathname + search)
        if (moved) response.writeHead(moved.status, { Location: moved.href }).end()
        else next()
      })
    },
  }
}

async function open(getSiteUrl: () => string): Promise<Backend> {
  const data = openData(process.env.DATABASE_URL, process.env.DATA_FOLDER)
  const backend = await openBackend({
    data,
    administrator: { email: process.env.ADMIN_EMAIL, password: process.env.ADMIN_PASSWORD },
    googleClient: { id: process.env.GOOGLE_CLIENT_ID, secret: process.env.GOOGLE_CLIENT_SECRET },
    mail: { server: process.env.SMTP_URL, sender: process.env.SMTP_FROM },
    getSiteUrl,
  })
  return {
    ...backend,
    async close() {
      await backend.close()
      data.release()
    },
  }
}
