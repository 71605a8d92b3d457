import { storedUserId } from '#game/account/session/signedIn.ts'
import { withTimeout } from '#shell/network.ts'
import { isTestRunning } from '#shell/testRunning.ts'
import { loadCloudProgress } from './cloudSync.ts'

/**
 * How long a payment waits for the cloud check. After this timeout, it goes ahead, and the host later corrects anything
 * that was paid twice.
 */
const checkTimeoutMs = 2_000
const checkReuseMs = 5_000

let lastCheckAt = Number.NEGATIVE_INFINITY
/** The payments that wait for the running check, by name. */
const waiting = new Map<string, () => void>()

/**
 * Loads changes from the player's other devices before a one-time reward or purchase, then calls `pay`. Calls `pay`
 * immediately if there is no account or no network, during a speed test, or within five seconds of the last successful
 * check. Of several calls with the same `name` while loading, only the last one pays.
 */
export function afterCloudCheck(name: string, pay: () => void): void {
  const isFresh = performance.now() - lastCheckAt < checkReuseMs
  if (!storedUserId() || !navigator.onLine || isTestRunning() || isFresh) {
    pay()
    return
  }
  if (waiting.size === 0) void check()
  waiting.set(name, pay)
}

async function check(): Promise<void> {
  const isLoaded = await withTimeout(loadCloudProgress(), checkTimeoutMs).catch(() => false)
  if (isLoaded) lastCheckAt = performance.now()
  // An error in one payment must not stop the others, so each runs by itself.
  for (const pay of waiting.values()) queueMicrotask(pay)
  waiting.clear()
}
