import { storedUserId } from '#game/account/session/signedIn.ts'
import { withTimeout } from '#shell/network.ts'
import { testRunning } from '#shell/testRunning.ts'
import { loadCloudProgress } from './cloudSync.ts'

/**
 * How long a payment waits for the cloud check. After this timeout, it goes ahead, and the host later corrects anything
 * that was paid twice.
 */
const lookTimeoutMs = 2_000
/** How long the result of a cloud check is reused. */
const freshMs = 5_000

let lookedAt = Number.NEGATIVE_INFINITY
let looking: Promise<void> | null = null
const waiting = new Set<string>()

/**
 * Loads changes from the player's other devices before a one-time reward or purchase, then calls `pay`. Calls `pay`
 * immediately if there is no account or no network, during a speed test, or within five seconds of the last successful
 * check. Ignores repeated calls with the same `name` while loading.
 */
export function afterCloudCheck(name: string, pay: () => void): void {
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
