import { readConsent } from '#shell/consent.ts'
import { crmEvent } from './crm.ts'
import { currentPage, recordSiteEvent } from './siteEvents.ts'

declare global {
  /** A web analytics tag, if one was added to the page. */
  var gtag: ((kind: 'event', action: string, parameters: Record<string, unknown>) => void) | undefined
}

/** Actions that are counted even without consent, and the names they are counted under. */
const siteEventNames = new Map([
  ['test_started', 'test_started'],
  ['test_completed', 'test_completed'],
  ['zorbo_game_start', 'game_start'],
  ['zorbo_game_restart', 'game_start'],
  ['zorbo_adventure_start', 'game_start'],
  ['zorbo_game_over', 'game_over'],
  ['zorbo_adventure_over', 'game_over'],
])

/** Reports what a visitor did. All screens use this function. */
export function trackEvent(action: string, parameters: Record<string, unknown> = {}): void {
  if (typeof window === 'undefined') return
  const siteEvent = siteEventNames.get(action)
  if (siteEvent) recordSiteEvent(siteEvent)
  if (!readConsent().analytics) return
  if (!siteEvent && action !== 'test_failed') crmEvent('activity', { action, page: currentPage() })
  try {
    globalThis.gtag?.('event', action, parameters)
  } catch (error) {
    console.warn('The analytics tag failed', error)
  }
}
