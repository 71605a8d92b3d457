/*
 * Fills a temporary data folder with page views, then starts a host on it and returns that host
 * with a way to sign in. The events are written directly to the database, which is closed and
 * released before the host process opens the same folder. On closing, the host has to exit before
 * its folder is deleted.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { openDatabase } from '../../host/backend/database.ts'
import { openDataFolder } from '../../host/dataFolder.ts'
import { startHostProcess } from './hostProcess.ts'

const storedEvents = 100_000
const password = 'only for this bench'

/** Starts a host like `npm start`, in a separate process. Its database already contains many page views. */
export async function openBusyHost() {
  const folder = await mkdtemp(join(tmpdir(), 'zorbo-bench-'))
  await storeEvents(folder)
  const host = await startHostProcess({ DATA_FOLDER: folder, ADMIN_PASSWORD: password })
  return {
    ...host,
    /** Signs an operator in. Resolves with the headers for the operator's requests. */
    async signIn(): Promise<Record<string, string>> {
      // The password matches the `ADMIN_PASSWORD` that the host was started with.
      const body = JSON.stringify({ email: 'admin@localhost', password })
      const response = await fetch(`${host.url}/auth/v1/token?grant_type=password`, { method: 'POST', body })
      const { access_token } = (await response.json()) as { access_token: string }
      return { Authorization: `Bearer ${access_token}` }
    },
    async close() {
      await host.close()
      await rm(folder, { recursive: true })
    },
  }
}

async function storeEvents(folder: string): Promise<void> {
  const { database: place, release } = openDataFolder(folder)
  const database = await openDatabase(place)
  // A single statement creates all rows inside the database, which is much quicker than sending
  // 100,000 inserts.
  await database.admin.query(
    `insert into public.site_events (event, visitor_id, path, channel)
     select 'page_view', 'anonymous-x', '/faq', 'web' from generate_series(1, $1::integer)`,
    [storedEvents],
  )
  // Closing comes before releasing, so nobody else can claim the folder while this process still
  // has its database open.
  await database.close()
  release()
}
