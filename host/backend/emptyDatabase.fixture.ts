import { randomUUID } from 'node:crypto'
import {
  cpSync,
  existsSync,
  globSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  renameSync,
  rmSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Client } from 'pg'
import { inject } from 'vitest'
import { openDataFolder, type StoredData } from '../dataFolder.ts'
import { openDatabase } from './database.ts'
import { tablesVersion } from './tables.ts'

const { version } = JSON.parse(readFileSync('node_modules/@electric-sql/pglite/package.json', 'utf8'))
const prepared = `node_modules/.cache/empty-database-${version}-${tablesVersion.slice(0, 8)}`

/** Creates the database that tests copy. Later runs reuse it, since creating one takes seconds or even a minute. */
export async function setup(): Promise<void> {
  if (existsSync(prepared)) return
  const others = globSync('node_modules/.cache/empty-database-*')
  for (const former of others.filter((folder) => !folder.startsWith(prepared)))
    rmSync(former, { recursive: true })
  const unfinished = `${prepared}-${process.pid}`
  mkdirSync(unfinished, { recursive: true })
  const database = await openDatabase(unfinished)
  await database.close()
  try {
    renameSync(unfinished, prepared)
  } catch {
    // Deletes this copy, because another test run has created the database in the meantime.
    rmSync(unfinished, { recursive: true })
  }
}

/** Copies the empty database into a folder that doesn't exist yet. */
export function copyEmptyDatabase(folder: string): void {
  cpSync(prepared, folder, { recursive: true })
}

interface TestData extends StoredData {
  remove(): Promise<void>
}

/** Creates an empty database for a test: on the database server if the test has one, otherwise in a folder. */
export async function newTestData(): Promise<TestData> {
  const server = inject('databaseServer')
  if (server) return newServerDatabase(server)
  const { release, ...data } = openDataFolder(mkdtempSync(join(tmpdir(), 'zorbo-data-')))
  copyEmptyDatabase(data.database)
  return {
    ...data,
    async remove() {
      release()
      rmSync(data.folder, { recursive: true })
    },
  }
}

async function newServerDatabase(server: string): Promise<TestData> {
  const name = `test_${randomUUID().replaceAll('-', '')}`
  await runOnServer(server, `create database ${name} template prepared`)
  return {
    database: Object.assign(new URL(server), { pathname: name }).href,
    remove: () => runOnServer(server, `drop database ${name} with (force)`),
  }
}

export async function runOnServer(server: string, statement: string): Promise<void> {
  const client = new Client(server)
  await client.connect()
  await client.query(statement)
  await client.end()
}
