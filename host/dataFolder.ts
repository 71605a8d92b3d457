import {
  accessSync,
  chmodSync,
  constants,
  existsSync,
  globSync,
  mkdirSync,
  readFileSync,
  statfsSync,
  statSync,
} from 'node:fs'
import { createServer } from 'node:net'
import { join } from 'node:path'
import { DatabaseSync } from 'node:sqlite'

/** The host stops writing when less than this is free: a database that can't write its journal would stop for good. */
const minFreeBytes = 64 * 1024 * 1024

/** Where the host stores its data. */
export interface StoredData {
  /** The URL of the database server, or the database's folder. */
  database: string
  /** The folder whose disk must not fill up. Not set for a database server, which looks after its own disk. */
  folder?: string
  /** The host's secret key, if an earlier version stored it in the folder. Today it is in the database. */
  secret?: string
}

interface OpenData extends StoredData {
  release(): void
}

/** Uses the database server if its URL is set, otherwise the data folder. */
export function openData(databaseUrl?: string, folder?: string): OpenData {
  if (!databaseUrl) return openDataFolder(folder || '.data')
  if (isServerUrl(databaseUrl)) return { database: databaseUrl, release() {} }
  throw new Error('DATABASE_URL must be a URL that begins with postgres://')
}

export function isServerUrl(database: string): boolean {
  return /^postgres(ql)?:\/\//.test(database)
}

/** Opens the data folder of a host without a database server. Only the folder's owner can read it. */
export function openDataFolder(folder: string): OpenData & { folder: string } {
  let release = () => {}
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 })
    chmodSync(folder, 0o700)
    if (freeBytes(folder) === 0) throw new Error('the disk is full. At least 64 MB must be free.')
    release = lock(folder)
    // Without this check, the embedded database would fail without naming the file.
    for (const file of globSync('database/**', { cwd: folder })) {
      accessSync(join(folder, file), constants.R_OK | constants.W_OK)
    }
    const secretFile = join(folder, 'secret')
    const secret = existsSync(secretFile) ? readFileSync(secretFile, 'utf8') : undefined
    return { folder, database: join(folder, 'database'), secret, release }
  } catch (error) {
    release()
    const { code = '', message } = error as NodeJS.ErrnoException
    const question = ['EACCES', 'EPERM'].includes(code)
      ? '. Do all its files belong to the user who runs the host?'
      : ''
    throw new Error(`Nothing can be stored in the data folder ${folder}: ${message}${question}`)
  }
}

/** Returns the free disk space in bytes, minus the reserve that the database needs to keep running. */
export function freeBytes(folder: string): number {
  const { bavail, bsize } = statfsSync(folder)
  return Math.max(0, bavail * bsize - minFreeBytes)
}

/**
 * Locks the folder, since two hosts that write to one database would destroy it. SQLite's lock comes from the operating
 * system, so it also works for suspended processes and between containers, and ends with the process.
 */
function lock(folder: string): () => void {
  const file = new DatabaseSync(join(folder, 'in-use'))
  try {
    file.exec('pragma journal_mode = memory; begin exclusive')
    const releaseName = lockSocket(folder)
    return () => {
      file.close()
      releaseName()
    }
  } catch (error) {
    file.close()
    throw (error as { errcode?: number }).errcode === sqliteBusy ? inUse() : error
  }
}

const sqliteBusy = 5

/**
 * Adds a second lock on Linux, in case somebody deletes the first one's file: an abstract socket, which has no file.
 */
function lockSocket(folder: string): () => void {
  if (process.platform !== 'linux') return () => {}
  const { dev, ino } = statSync(folder)
  const holder = createServer()
    .on('error', () => {})
    .listen(`\0zorbotest-data-${dev}-${ino}`)
    .unref()
  if (!holder.listening) throw inUse()
  return () => holder.close()
}

function inUse(): Error {
  return new Error('it is in use by another host. Stop that one, or choose another DATA_FOLDER.')
}
