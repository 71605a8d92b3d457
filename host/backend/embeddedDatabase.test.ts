import * as fs from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { startTestHost } from '../testHost.fixture.ts'
import { openDatabase } from './database.ts'
import { newTestData } from './emptyDatabase.fixture.ts'

/** Each file's content at its last `fsync`, by inode. This is what survives a power cut. */
const disk = new Map<number, Buffer>()

vi.mock('node:fs', async (load) => ({ ...(await load<typeof fs>()), fdatasyncSync: keep }))

function keep(file: number): void {
  const { ino, size } = fs.fstatSync(file)
  const bytes = Buffer.alloc(size)
  fs.readSync(file, bytes, 0, size, 0)
  disk.set(ino, bytes)
}

const filesIn = (folder: string) =>
  fs.readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())

/** Copies the folder as the worst power cut would leave it: with only the writes that `fsync` has confirmed. */
function cutPower(folder: string, after: string): void {
  fs.cpSync(folder, after, { recursive: true })
  for (const { parentPath, name } of filesIn(folder)) {
    const file = join(parentPath, name)
    fs.writeFileSync(file.replace(folder, after), disk.get(fs.statSync(file).ino) ?? '')
  }
}

test('everything that the host has confirmed survives a power cut at any time', async () => {
  const data = await newTestData()
  for (const { parentPath, name } of filesIn(data.database)) {
    const file = fs.openSync(join(parentPath, name), 'r')
    keep(file)
    fs.closeSync(file)
  }
  const host = await startTestHost({ data })
  const { admin } = host.database
  const write = async (path: string) => {
    const event = { event: 'page_view', visitor_id: 'anonymous-x', path, channel: 'web' }
    const body = JSON.stringify(event)
    expect((await fetch(`${host.url}/rest/v1/site_events`, { method: 'POST', body })).status).toBe(201)
  }
  await write('first')
  const cuts = ['before', 'after'].map((name) => `${data.folder}/${name}`)
  cutPower(data.database, cuts[0]!)
  await admin.exec('checkpoint')
  await Promise.all([write('second'), write('third')])
  await admin.query(`update site_events set source = 'not confirmed'`)
  cutPower(data.database, cuts[1]!)
  await host.close()

  const found = []
  for (const folder of cuts) {
    const again = await openDatabase(folder)
    const { rows } = await again.admin.query<{ path: string }>('select path from site_events order by path')
    found.push(rows.map(({ path }) => path))
    await again.close()
  }
  expect(found).toEqual([['first'], ['first', 'second', 'third']])
  await data.remove()
})

test('new data folders have the same PostgreSQL version as those of existing sites', async () => {
  const data = await newTestData()
  const version = fs.readFileSync(join(data.database, 'PG_VERSION'), 'utf8').trim()
  await data.remove()
  const reason =
    'PostgreSQL can’t open the data folder of another major version: sites would not start after the update. ' +
    'Keep the previous @electric-sql/pglite, or find a way to migrate their data first.'
  expect(version, reason).toBe('19')
})
