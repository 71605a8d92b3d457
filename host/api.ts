import type { ServerRequest } from 'srvx'
import { json, notFound } from './answers.ts'
import { answerMeasurement } from './measurement.ts'
import { describeAddress, lookUpAddress, visitorOf } from './visitor.ts'

/** Answers the speed test and what a page asks about its own connection. Nothing here waits for anything. */
export function answerApi(
  request: ServerRequest,
  options: { trustProxy: boolean },
): Response | Promise<Response> {
  const { pathname, searchParams } = new URL(request.url)
  if (pathname.startsWith('/api/test/')) return answerMeasurement(request)
  if (pathname === '/api/ip') return json(describeAddress(visitorOf(request, options)))
  if (pathname === '/api/lookup') {
    return json(lookUpAddress(visitorOf(request, options), searchParams.get('fields')))
  }
  // Nothing else under these addresses is a page: a wrong one must not look like a success.
  return notFound()
}
