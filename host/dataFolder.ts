import { randomBytes } from 'node:crypto'
import {
  chmodSync,
  existsSync,
  mkdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'

const heartbeatMs = 5_000
const abandonedAfterMs = 20_000

/** Where the host keeps what outlives it. Only its owner may look inside. */
export interface DataFolder {
  databaseFolder: string
  /** Signs access tokens. Made once, so that sessions survive a restart. */
  secret: Uint8Array
  release(): void
}

export function openDataFolder(folder: string): DataFolder {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  chmodSync(folder, 0o700)
  const release = lock(folder)
  return { databaseFolder: join(folder, 'database'), secret: readSecret(join(folder, 'secret')), release }
}

function readSecret(file: string): Uint8Array {
  if (!existsSync(file)) writeFileSync(file, randomBytes(32).toString('hex'), { mode: 0o600 })
  return Buffer.from(readFileSync(file, 'utf8'), 'hex')
}

/** Two processes writing one database would destroy it, so the first one in keeps the others out. */
function lock(folder: string): () => void {
  const file = join(folder, 'lock')
  const holder = holderOf(file)
  if (holder) throw new Error(`The data in ${folder} is in use by another host (process ${holder}).`)
  writeFileSync(file, String(process.pid))
  // A sign of life: after a crash the process number alone could belong to a stranger.
  const heartbeat = setInterval(() => utimesSync(file, new Date(), new Date()), heartbeatMs)
  heartbeat.unref()
  return () => {
    clearInterval(heartbeat)
    rmSync(file, { force: true })
  }
}

function holderOf(file: string): number | undefined {
  if (!existsSync(file) || Date.now() - statSync(file).mtimeMs > abandonedAfterMs) return undefined
  const pid = Number(readFileSync(file, 'utf8'))
  return pid !== process.pid && isAlive(pid) ? pid : undefined
}

function isAlive(pid: number): boolean {
  try {
    process.kill(pid, 0)
    return true
  } catch (error) {
    // The process is there, but belongs to somebody else.
    return (error as NodeJS.ErrnoException).code === 'EPERM'
  }
}
