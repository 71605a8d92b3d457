import type { ServerRequest } from 'srvx'
import { PANEL_VERSION } from '#admin/updates/panelVersion.ts'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { describeAddress, type LookupOptions, lookUpAddress } from './ipLookup.ts'
import { handleMeasurement } from './measurement.ts'
import { json, notFound } from './responses.ts'
import { visitorOf } from './visitor.ts'

/** Longer URLs are refused: pages never send them, and parsing them would delay everybody's pings. */
const maxUrlLength = 2_000

/**
 * Handles the speed test's requests, and those for the site's version and the visitor's IP address. Never waits for the
 * backend.
 */
export function handleApi(request: ServerRequest, options: LookupOptions): Response | Promise<Response> {
  if (request.url.length > maxUrlLength) return json({ message: 'The URL is too long' }, 414)
  const { pathname } = new URL(request.url)
  if (pathname.startsWith('/api/test/')) return handleMeasurement(request)
  if (pathname === '/api/public/version') return json({ panel: PANEL_VERSION, game: GAME_VERSION })
  if (pathname === '/api/ip') return json(describeAddress(visitorOf(request, options)))
  if (pathname === '/api/lookup') return lookUpAddress(request, options).then((found) => json(found))
  // An unknown API path must get status 404, not one of the site's pages.
  return notFound()
}
