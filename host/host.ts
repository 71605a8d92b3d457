import { type Answer, Busy } from './answers.ts'
import { answerApi } from './api.ts'
import type { Administrator } from './backend/accounts.ts'
import { openDataFolder } from './dataFolder.ts'
import { keepPages } from './keptPages.ts'
import { type Part, partOf } from './parts.ts'
import { openServer, type ServerOptions } from './server.ts'
import type { BackendSettings } from './threads/backend.ts'
import { startThread } from './threads/thread.ts'

interface HostOptions extends ServerOptions, Omit<BackendSettings, 'data' | 'siteUrl'> {
  dataFolder: string
  /** The address under which visitors know the site, where it differs from the host's own. */
  siteUrl?: string
}

export interface Host {
  url: string
  newAdministrator?: Administrator
  close(): Promise<void>
}

/**
 * Serves the whole site at one address. This thread holds the connections, answers the speed test and sends the
 * pages that it keeps. Rendering and queries have threads of their own, so that they don't show up in what a visitor
 * measures.
 */
export async function startHost(options: HostOptions): Promise<Host> {
  const { dataFolder, siteUrl, administrator, trustProxy = false, ...address } = options
  const openParts: { close(): unknown }[] = []
  const close = async () => {
    for (const part of openParts.splice(0).reverse()) await part.close()
  }
  try {
    // Nothing is stored before the host has its address.
    const answers = new Map<Part, Answer>([['api', (request) => answerApi(request, { trustProxy })]])
    const server = await openServer({ ...address, trustProxy }, (request) => {
      const answer = answers.get(partOf(new URL(request.url).pathname))
      if (!answer) throw new Busy()
      return answer(request)
    })
    openParts.push(server)
    const { release, ...data } = openDataFolder(dataFolder)
    openParts.push({ close: release })

    const pages = startThread(new URL('threads/pages.ts', import.meta.url))
    openParts.push(pages)
    answers.set('pages', keepPages(pages.answer))
    await pages.ready

    const settings: BackendSettings = { data, administrator, trustProxy, siteUrl: siteUrl || server.url }
    const backend = startThread<Administrator | undefined>(
      new URL('threads/backend.ts', import.meta.url),
      settings,
    )
    openParts.push(backend)
    answers.set('backend', backend.answer)
    return { url: server.url, newAdministrator: await backend.ready, close }
  } catch (error) {
    await close()
    throw error
  }
}
