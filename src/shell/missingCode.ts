import { isSiteReachable } from './network.ts'
import { createObservable } from './observable.ts'
import { reloadLosesWork } from './reloadGuard.ts'

/** Errors about code that failed to load. */
const failures = new WeakSet<object>()
/** The last error for each page or part of a page that couldn't be shown. Pages are identified by their path. */
const lastErrors = new Map<unknown, unknown>()

const missingCodePrefix = 'Failed to fetch code: '

export function isMissingCode(error: unknown): boolean {
  return error instanceof Error && error.message.startsWith(missingCodePrefix)
}

/** Returns whether a page (given by its path) or a part of a page has failed to show before. */
export function hasFailedBefore(what: unknown): boolean {
  return lastErrors.has(what)
}

/**
 * Whether the page must reload to get missing code, but waits, because the visitor would lose their test, result or
 * climb.
 */
export const isReloadHeld = createObservable(false)

export function watchMissingCode(): void {
  addEventListener('vite:preloadError', ({ payload }) => {
    failures.add(payload)
    // Change the message so that the router doesn't recognise it and reload the page. Without a network, or behind a
    // proxy whose host is down, the reload would replace the page with an error.
    payload.message = missingCodePrefix + payload.message
  })
}

/**
 * Records that a page, or a part of one, couldn't be shown. Chromium retries code that failed to load, but Firefox and
 * Safari do so only after a reload. So if the same page or part fails again although the site responds, this function
 * reloads the page, or sets `isReloadHeld` if the visitor would lose a test, result or climb.
 */
export async function handleLoadFailure(what: unknown, error: unknown): Promise<void> {
  const lastError = lastErrors.get(what)
  lastErrors.set(what, error)
  // The same error may be reported twice, by a part and by the page around it, but must not count as a second failure.
  const isMissingAgain = lastError && lastError !== error && failures.delete(error as object)
  if (!isMissingAgain || !(await isSiteReachable())) return
  if (reloadLosesWork()) isReloadHeld.set(true)
  else location.reload()
}
