import { once } from 'node:events'
import { connect, type Socket } from 'node:net'
import { Readable } from 'node:stream'
import type { ServerRequest } from 'srvx'
import { afterEach, expect, test, vi } from 'vitest'
import { handleMeasurement } from './measurement.ts'
import { streamed } from './responses.ts'
import { type OpenServer, openServer } from './server.ts'

let server: OpenServer
const sockets: Socket[] = []

afterEach(() => {
  vi.restoreAllMocks()
  for (const socket of sockets.splice(0)) socket.destroy()
  server.close()
})

/** Stops the clock: on a busy machine, requests or chunks might otherwise arrive too slowly to count as a flood. */
function stopClock() {
  vi.spyOn(performance, 'now').mockReturnValue(performance.now())
}

async function send(text: string): Promise<Socket> {
  const socket = connect(server.port, '127.0.0.1')
  sockets.push(socket)
  socket.on('error', () => {})
  await once(socket, 'connect')
  socket.write(text)
  return socket
}

const request = 'GET / HTTP/1.1\r\nHost: localhost\r\n\r\n'

test('behind a proxy too, the host name only comes from `Host`', async () => {
  server = await openServer({ trustProxy: true }, ({ url }) => new Response(url))
  const response = await fetch(server.url, { headers: { 'X-Forwarded-Host': 'adm.example' } })
  expect(await response.text()).toBe(`${server.url}/`)
})

test('a download that nobody reads is cut off, but not one that is read slowly', async () => {
  const begun: string[] = []
  const cut: string[] = []
  const endless = ({ url }: Request) => {
    begun.push(new URL(url).pathname)
    const body = new Readable({ read: () => body.push(Buffer.alloc(65_536)) })
    body.on('close', () => cut.push(new URL(url).pathname))
    return streamed(body, {})
  }
  const everyMs = 50
  // On a busy machine, the test may read the response too late, or the connection may end before the request is read.
  // The test then tries again with a longer timeout.
  for (let pauseMs = 6 * everyMs; ; pauseMs *= 2) {
    server = await openServer({}, endless, pauseMs)
    await send(request)
    const slow = await send(request.replace('/', '/slow'))
    let lastRead = performance.now()
    let longestGap = 0
    const reading = setInterval(() => {
      longestGap = Math.max(longestGap, performance.now() - lastRead)
      lastRead = performance.now()
      slow.read(1_000_000)
    }, everyMs)
    await expect.poll(() => cut).toContain('/')
    clearInterval(reading)
    if (begun.includes('/slow')) {
      if (!cut.includes('/slow')) break
      expect(longestGap).toBeGreaterThan(2 * everyMs)
    }
    begun.length = 0
    cut.length = 0
    server.close()
  }
  await expect.poll(() => cut).toContain('/slow')
})

test('a ping doesn’t wait while the system buffers many downloads that nobody reads', async () => {
  const connections = new Set<Socket>()
  server = await openServer({}, (request) => {
    connections.add(request.runtime!.node!.req.socket)
    return handleMeasurement(request)
  })
  const download = request.replace('/', '/api/test/download?bytes=100000000')
  await Promise.all(Array.from({ length: 60 }, () => send(download)))
  expect((await fetch(`${server.url}/api/test/ping`)).ok).toBe(true)
  const written = [...connections].reduce((sum, { bytesWritten }) => sum + bytesWritten, 0)
  expect(written).toBeLessThan(80_000_000)
})

test('a path far longer than any page’s is refused', async () => {
  server = await openServer({}, () => new Response('read'))
  const ask = async (path: string) => (await fetch(server.url + path)).status
  expect(await ask(`/${'a'.repeat(900)}?${'b'.repeat(9000)}`)).toBe(200)
  expect(await ask('/a'.repeat(600))).toBe(414)
})

test('a request may have up to a hundred headers, none of which gets lost, but no more', async () => {
  server = await openServer({}, async (request) => new Response(await request.text()))
  const ask = async (lines: number) => {
    const others = 'x: y\r\n'.repeat(lines - 3)
    const head = `POST / HTTP/1.1\r\nHost: x\r\nConnection: close\r\n${others}Content-Length: 5`
    return String(Buffer.concat(await (await send(`${head}\r\n\r\nZorbo`)).toArray()))
  }
  expect(await ask(100)).toMatch(/ 200 .*Zorbo/s)
  expect(await ask(101)).toMatch(/ 431 /)
})

test.each([
  ['without a Host header', 'GET / HTTP/1.1\r\n\r\n', 400],
  ['with an unknown Expect header', request.replace('Host', 'Expect: tea\r\nHost'), 200],
])('requests %s get a response, but a flood of them is stopped like any other', async (_, odd, status) => {
  server = await openServer({}, () => new Response('here'))
  const responseTo = async (text: string) => {
    const socket = await send(text)
    const data = await Promise.race([once(socket, 'data'), once(socket, 'close')])
    return String(data)
  }
  expect(await responseTo(odd)).toContain(` ${status} `)
  expect(await responseTo(request)).toContain('here')
  stopClock()
  // Two requests per connection, because a flood of connections would be stopped even if no request counted.
  for (let turn = 0; turn < 1900; turn++) await send(odd.repeat(2))
  expect(await responseTo(request)).not.toContain('here')
})

test('requests wait for the response to earlier ones on their connection, and too many of them close it', async () => {
  const begun: string[] = []
  const first = Promise.withResolvers<void>()
  server = await openServer({}, async ({ url }) => {
    const path = new URL(url).pathname
    begun.push(path)
    await first.promise
    return new Response(path)
  })
  const paths = Array.from({ length: 21 }, (_, at) => `/turn${at}`)
  const socket = await send(paths.map((path) => request.replace('/', path)).join(''))
  await expect.poll(() => begun).toEqual(['/turn0'])
  first.resolve()
  let responses = ''
  socket.on('data', (data) => {
    responses += data
  })
  await expect.poll(() => responses.match(/\/turn\d+/g)).toEqual(paths)
  expect(socket.destroyed).toBe(false)
  socket.write(request.repeat(22))
  await once(socket, 'close')
})

test('a client that gets a response in the middle of its body can still send the rest', async () => {
  server = await openServer({}, () => new Response(null, { status: 405 }))
  const proxy = connect({ port: server.port, allowHalfOpen: true })
  sockets.push(proxy)
  proxy.write('POST / HTTP/1.0\r\nContent-Length: 9000000\r\n\r\n')
  const errors: Error[] = []
  proxy.on('error', (error) => errors.push(error))
  expect(String(await once(proxy, 'data'))).toContain('405')
  for (let piece = 0; piece < 9; piece++) {
    await new Promise((sent) => proxy.write(Buffer.alloc(1_000_000), sent))
  }
  expect(errors).toEqual([])
})

const chunked = 'POST / HTTP/1.1\r\nHost: x\r\nConnection: close\r\nTransfer-Encoding: chunked\r\n\r\n'

test('a body in long and short chunks arrives complete', async () => {
  server = await openServer({}, async (request) => new Response(await request.text()))
  const long = 'b'.repeat(5000)
  const socket = await send(`${chunked}1\r\na\r\n1388\r\n${long}\r\n1\r\nc\r\n1\r\nd\r\n0\r\n\r\n`)
  expect(String(Buffer.concat(await socket.toArray()))).toContain(`a${long}cd`)
})

test.each([
  ['read', (request: ServerRequest) => request.text()],
  ['ignored', () => 'early'],
])('a flood of short chunks that are %s is soon stopped', async (_, respond) => {
  const connections: Socket[] = []
  server = await openServer({}, async (request) => {
    connections.push(request.runtime!.node!.req.socket)
    return new Response(await respond(request))
  })
  await send(chunked + '1\r\nx\r\n'.repeat(500_000))
  await expect.poll(() => connections[0]?.destroyed).toBe(true)
  expect(connections[0]!.bytesRead).toBeLessThan(200_000)
})

test('behind a proxy too, a flood of uploads byte by byte is refused and stopped, while another visitor’s upload continues', async () => {
  stopClock()
  server = await openServer({ trustProxy: true }, handleMeasurement)
  const upload = (visitor: string) => {
    const head = `POST /api/test/upload HTTP/1.1\r\nHost: x\r\nX-Forwarded-For: ${visitor}`
    return send(`${head}\r\nContent-Length: 90000\r\n\r\n`)
  }
  const other = await upload('203.0.113.2')
  const flood = await Promise.all(Array.from({ length: 200 }, () => upload('203.0.113.1')))
  const responses: string[] = []
  for (const socket of flood) socket.setNoDelay().on('data', (data) => responses.push(String(data)))
  const sending = setInterval(() => flood.forEach((socket) => void socket.write('x')))
  await expect.poll(() => flood.every(({ destroyed }) => destroyed)).toBe(true)
  clearInterval(sending)
  expect(responses.filter((response) => response.includes(' 429 '))).toHaveLength(200)
  other.write(Buffer.alloc(90_000))
  expect(String(await once(other, 'data'))).toContain('90000')
})
