import { resolve4 } from 'node:dns/promises'
import { once } from 'node:events'

/**
 * Like `fetch`, for servers on the Internet. While the DNS is silent, `fetch` would keep asking it for up to twenty
 * seconds, in one of the two threads that also find the database server. So this asks it first, without a thread.
 */
export async function fetchIfDnsResponds(
  url: string,
  options: RequestInit & { signal: AbortSignal },
): Promise<Response> {
  await Promise.race([resolve4(new URL(url).hostname).catch(() => {}), once(options.signal, 'abort')])
  options.signal.throwIfAborted()
  return fetch(url, options)
}
