import { storedUserId } from '#game/account/session/signedIn.ts'
import { withTimeout } from '#shell/network.ts'
import { testRunning } from '#shell/testRunning.ts'
import { loadCloudProgress } from './cloudSync.ts'

/** Nobody waits longer for what was pressed. The host finds out in the end what was paid twice. */
const lookTimeoutMs = 2_000
/** So long a look stays good. */
const freshMs = 5_000

let lookedAt = Number.NEGATIVE_INFINITY
let looking: Promise<void> | null = null
const waiting = new Set<string>()

/**
 * Pays for something that an account gets once, or is paid for it, after a look at what the player's other devices have
 * done. Who has no account or no network gets it at once. A second press of the same meanwhile does nothing more.
 */
export function afterLook(name: string, pay: () => void): void {
  const isFresh = performance.now() - lookedAt < freshMs
  if (!storedUserId() || !navigator.onLine || testRunning() || isFresh) {
    pay()
    return
  }
  if (waiting.has(name)) return
  waiting.add(name)
  looking ??= look()
  void looking.then(() => {
    waiting.delete(name)
    pay()
  })
}

async function look(): Promise<void> {
  const hasLooked = await withTimeout(loadCloudProgress(), lookTimeoutMs).catch(() => false)
  if (hasLooked) lookedAt = performance.now()
  looking = null
}
