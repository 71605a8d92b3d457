import { storedUserId } from '#game/account/session/signedIn.ts'
import { withTimeout } from '#shell/network.ts'
import { testRunning } from '#shell/testRunning.ts'
import { loadCloudProgress } from './cloudSync.ts'

/** How long a payment waits for the cloud. If something is paid twice, the host corrects it later. */
const lookTimeoutMs = 2_000
/** How long a check of the cloud stays valid. */
const freshMs = 5_000

let lookedAt = Number.NEGATIVE_INFINITY
let looking: Promise<void> | null = null
const waiting = new Set<string>()

/**
 * For things that an account gets or pays for only once: calls `pay` after checking what the player's other devices
 * have done. Without an account or a network, or during a speed test, calls it immediately. A second press in the
 * meantime does nothing.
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
