import { resolve4, resolve6 } from 'node:dns/promises'
import { once } from 'node:events'
import http from 'node:http'
import https from 'node:https'
import { isIP, type LookupFunction } from 'node:net'
import { text } from 'node:stream/consumers'

interface RequestOptions {
  method?: string
  headers?: Record<string, string>
  body?: unknown
  signal?: AbortSignal
}

/**
 * Like `fetch`, for services on the Internet, but without redirects. While a DNS server is silent, each `fetch` occupies
 * one of the two threads that also find the database server, for up to twenty seconds.
 */
export async function fetchWithoutThread(url: string, options: RequestOptions): Promise<Response> {
  const { body, ...others } = options
  const { request } = url.startsWith('https:') ? https : http
  try {
    const [response] = await once(request(url, { ...others, lookup }).end(body && String(body)), 'response')
    return new Response(await text(response), { status: response.statusCode, headers: response.headers })
  } catch (error) {
    // After a timeout, the error would only say that the request was aborted.
    options.signal?.throwIfAborted()
    throw error
  }
}

/** Asks the DNS for a server's addresses. */
const lookup: LookupFunction = async (name, _options, done) => {
  const found = await Promise.all([resolve4, resolve6].map((resolve) => resolve(name).catch(() => [])))
  const addresses = found.flat().map((address) => ({ address, family: isIP(address) }))
  done(addresses.length > 0 ? null : new Error(`The DNS returned no address of ${name}`), addresses)
}
