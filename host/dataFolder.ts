import { chmodSync, existsSync, mkdirSync, readFileSync, statfsSync, statSync } from 'node:fs'
import { createServer } from 'node:net'
import { join } from 'node:path'
import { DatabaseSync } from 'node:sqlite'

/** A database that can't write its journal stops for good. Nothing is written any more while less than this is free. */
const minFreeBytes = 64 * 1024 * 1024

/** What outlives the host. */
export interface StoredData {
  /** The address of the database's server, or its folder. */
  database: string
  /** The folder whose disk must not fill up. A server looks after its own. */
  folder?: string
  /** Former versions kept it here; it is in the database now. */
  secret?: string
}

interface OpenData extends StoredData {
  release(): void
}

/** Opens what the settings name: a database server, or else a folder. */
export function openData(databaseUrl?: string, folder?: string): OpenData {
  if (!databaseUrl) return openDataFolder(folder || '.data')
  if (isServerAddress(databaseUrl)) return { database: databaseUrl, release() {} }
  throw new Error('DATABASE_URL has to be an address that begins with postgres://')
}

export function isServerAddress(database: string): boolean {
  return /^postgres(ql)?:\/\//.test(database)
}

/** A folder for a host that has no database server. Only its owner may look inside. */
export function openDataFolder(folder: string): OpenData & { folder: string } {
  let release = () => {}
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 })
    chmodSync(folder, 0o700)
    if (freeBytes(folder) === 0) throw new Error('the disk is full, and 64 MB have to be free.')
    release = lock(folder)
    const secretFile = join(folder, 'secret')
    const secret = existsSync(secretFile) ? readFileSync(secretFile, 'utf8') : undefined
    return { folder, database: join(folder, 'database'), secret, release }
  } catch (error) {
    release()
    throw new Error(`Nothing can be stored in the data folder ${folder}: ${(error as Error).message}`)
  }
}

/** What can still be stored; nothing when the rest is needed to go on at all. */
export function freeBytes(folder: string): number {
  const { bavail, bsize } = statfsSync(folder)
  return Math.max(0, bavail * bsize - minFreeBytes)
}

/**
 * Two hosts writing one database would destroy it, so the first one in keeps the others out. SQLite asks the system
 * for a real lock: it holds for suspended processes and between containers, and ends with the process.
 */
function lock(folder: string): () => void {
  const file = new DatabaseSync(join(folder, 'in-use'))
  try {
    file.exec('pragma journal_mode = memory; begin exclusive')
    const releaseName = holdName(folder)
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

/** Whoever deletes the lock's file would let a second host in. On Linux a name without a file keeps it out. */
function holdName(folder: string): () => void {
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
  return new Error('it is in use by another host. End that one, or choose another DATA_FOLDER.')
}
