import { insertAnonymously } from '#shell/backend.ts'
import { channel } from '#shell/channel.ts'
import { isStandalone } from '#shell/standalone.ts'
import { sessionStore } from '#shell/storage.ts'
import { crmEvent } from './crm.ts'
import { isOnAdminPath, isTrackable } from './trackable.ts'
import { trafficSource } from './trafficSource.ts'
import { getVisitorId } from './visitor.ts'

export interface SiteEventRow {
  event: string
  visitor_id: string
  path: string
  source: string | null
  channel: string
}

const maxPathLength = 200
/** The traffic source of every page view inside the game store's frame. */
export const itchSource = 'itch.io'
const standaloneSeenKey = 'zq:sa'

/** Sends one anonymous event, without checking whether it arrives. */
export function recordSiteEvent(event: string, path?: string): void {
  if (typeof window === 'undefined' || isOnAdminPath() || !isTrackable()) return
  const isPageView = event === 'page_view'
  if (isPageView) crmEvent('activity', { action: event, page: currentPage() })
  const row: SiteEventRow = {
    event,
    visitor_id: getVisitorId(),
    path: (path ?? location.pathname).slice(0, maxPathLength),
    source: isPageView ? (channel() === 'itch' ? itchSource : trafficSource()) : null,
    channel: channel(),
  }
  void insertAnonymously('site_events', row, { keepalive: true })
}

/** Returns the page's path, in the form that CRM events use. */
export function currentPage(): string {
  return location.pathname.slice(0, maxPathLength)
}

let watching = false

/** Records when the site is installed as an app, and each session that is opened from the home screen. */
export function watchInstallEvents(): void {
  if (watching || typeof window === 'undefined') return
  watching = true
  window.addEventListener('appinstalled', () => recordSiteEvent('app_installed'))
  if (!isStandalone() || sessionStore.read(standaloneSeenKey)) return
  // Count the session only if it could be marked as counted. Otherwise every page would count as a new session.
  if (sessionStore.write(standaloneSeenKey, '1')) recordSiteEvent('standalone_open')
}
