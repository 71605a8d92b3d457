import { createIsomorphicFn } from '@tanstack/react-start'
import { getRequestHost } from '@tanstack/react-start/server'

/** The host name under which the visitor opened the page, without its port. */
export const visitedHost = createIsomorphicFn()
  .server(() => hostName(getRequestHost()))
  .client(() => hostName(location.hostname))

function hostName(host: string): string {
  return host.replace(/:\d+$/, '').toLowerCase()
}
