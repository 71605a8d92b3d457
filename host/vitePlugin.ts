import { toNodeHandler } from 'srvx/node'
import type { Plugin } from 'vite'
import { type Api, openApi } from './api.ts'
import { largestBody } from './host.ts'

/** Where the running API is remembered: after a change of settings the next server starts before the last one ends. */
const running = globalThis as { zorboApi?: Promise<Api> }

/** Gives the development server the same API, on the same data, as the built site's host has. */
export function hostPlugin(): Plugin {
  return {
    name: 'zorbo-host',
    apply: 'serve',
    async configureServer(server) {
      await running.zorboApi?.then((api) => api.close())
      running.zorboApi = openApi({
        dataFolder: process.env.DATA_FOLDER || '.data',
        administrator: { email: process.env.ADMIN_EMAIL, password: process.env.ADMIN_PASSWORD },
        siteAddress: () => server.resolvedUrls?.local[0] ?? 'http://localhost',
      })
      const api = await running.zorboApi
      if (api.newAdministrator) {
        const { email, password = 'as set in ADMIN_PASSWORD' } = api.newAdministrator
        server.config.logger.info(`The panel's first account, shown only now: ${email}, password ${password}`)
      }
      const answer = toNodeHandler(api.answer, { maxRequestBodySize: largestBody })
      server.middlewares.use((request, response, next) => {
        const path = new URL(request.url ?? '/', 'http://localhost').pathname
        if (api.owns(path)) answer(request, response)
        else next()
      })
    },
  }
}
