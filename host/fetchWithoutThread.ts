import { Resolver } from 'node:dns/promises'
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
    const sent = request(url, { ...others, lookup }).end(body && String(body))
    // If the connection breaks during the response, `text` fails too. Without a listener, this error could end the host.
    sent.on('error', () => {})
    const [response] = await once(sent, 'response')
    return new Response(await text(response), { status: response.statusCode, headers: response.headers })
  } catch (error) {
    // After a timeout, the error would only say that the request was aborted.
    options.signal?.throwIfAborted()
    throw error
  }
}

let resolver = new Resolver()

/** Asks the DNS for a server's addresses. */
const lookup: LookupFunction = async (name, _options, done) => {
  const found = await Promise.all(
    [resolver.resolve4(name), resolver.resolve6(name)].map((addresses) => addresses.catch(() => [])),
  )
  const addresses = found.flat().map((address) => ({ address, family: isIP(address) }))
  if (addresses.length > 0) return done(null, addresses)
  // Only a new resolver notices that the machine now has other DNS servers.
  resolver = new Resolver()
  done(new Error(`The DNS returned no address of ${name}`), [])
}
