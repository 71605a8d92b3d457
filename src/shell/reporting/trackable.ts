import { type Channel, channel } from '#shell/channel.ts'
import { readConsent } from '#shell/consent.ts'
import { isPreviewHost } from '#shell/previewHost.ts'

const automatedAgent =
  /bot|crawl|spider|slurp|headless|lighthouse|pagespeed|preview|scan|monitor|facebookexternalhit|whatsapp|telegram|discord|curl|wget|python|axios|node-fetch|phantom|puppeteer|playwright|selenium/i

interface Visit {
  automated: boolean
  userAgent: string
  hostName: string
  framed: boolean
  channel: Channel
}

/**
 * Returns whether this page's events count: only if a person opened it, on the public site, and not in another site's
 * frame.
 */
export function isTrackable(): boolean {
  try {
    return isTrackableVisit({
      automated: navigator.webdriver,
      userAgent: navigator.userAgent,
      hostName: location.hostname,
      framed: window.self !== window.top,
      channel: channel(),
    })
  } catch {
    return false
  }
}

export function isTrackableVisit(visit: Visit): boolean {
  const { automated, userAgent, hostName, framed } = visit
  if (automated || automatedAgent.test(userAgent)) return false
  if (hostName === 'localhost' || /^\d+(\.\d+){3}$/.test(hostName) || isPreviewHost(hostName)) return false
  // Framed pages aren't tracked, except in the game store, which shows the game in a frame.
  return !framed || visit.channel === 'itch'
}

/** Returns whether this page is in the panel, whose use is never recorded. */
export function isOnAdminPath(): boolean {
  return location.pathname.includes('/adm')
}

/** Returns whether this page may store and send CRM events. */
export function hasAnalyticsConsent(): boolean {
  return isTrackable() && readConsent().analytics && !isOnAdminPath()
}
