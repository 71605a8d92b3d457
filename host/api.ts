import type { ServerRequest } from 'srvx'
import { PANEL_VERSION } from '#admin/updates/panelVersion.ts'
import { GAME_VERSION } from '#game/account/updates/newestRelease.ts'
import { json, notFound } from './answers.ts'
import { answerMeasurement } from './measurement.ts'
import { describeAddress, lookUpAddress, visitorOf } from './visitor.ts'

/** No page asks for a longer one here, and taking it apart would hold up everybody's pings. */
const longestAddress = 2_000

/** Answers the speed test and what a page asks about its own connection. Nothing here waits for anything. */
export function answerApi(
  request: ServerRequest,
  options: { trustProxy: boolean },
): Response | Promise<Response> {
  if (request.url.length > longestAddress) return json({ message: 'The address is too long' }, 414)
  const { pathname, search } = new URL(request.url)
  if (pathname.startsWith('/api/test/')) return answerMeasurement(request)
  if (pathname === '/api/public/version') return json({ panel: PANEL_VERSION, game: GAME_VERSION })
  if (pathname === '/api/ip') return json(describeAddress(visitorOf(request, options)))
  if (pathname === '/api/lookup') {
    return json(lookUpAddress(visitorOf(request, options), new URLSearchParams(search).get('fields')))
  }
  // Nothing else under these addresses is a page: a wrong one must not look like a success.
  return notFound()
}
