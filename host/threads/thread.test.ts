import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { type OpenServer, openServer } from '../server.ts'
import { startThread, type Thread } from './thread.ts'

let thread: Thread<void>
let server: OpenServer

async function open(timeoutMs?: number) {
  thread = startThread(new URL('trouble.fixture.ts', import.meta.url), {}, timeoutMs)
  server = await openServer({ trustProxy: true }, thread.handler)
  await thread.ready
}

afterEach(async () => {
  vi.restoreAllMocks()
  server.close()
  await thread.close()
})

const ask = (path: string, { ip = '203.0.113.1', ...options }: RequestInit & { ip?: string } = {}) =>
  fetch(server.url + path, { headers: { 'X-Forwarded-For': ip }, ...options })
const told = async () =>
  (await ask('/told', { ip: '203.0.113.9' })).json() as Promise<{ asked: string[]; cancelled: number }>
const expectWholeResponse = async () => {
  await expect.poll(async () => (await ask('/')).status).toBe(201)
  const response = await ask('/')
  expect(response.headers.get('x-told')).toBe('yes')
  expect(await response.text()).toHaveLength(300_000)
}

test('when a thread ends, its unfinished responses break off, waiting requests are refused, and a new thread takes over', async () => {
  await open()
  await expectWholeResponse()
  const waiting = ask('/silent')
  const half = await ask('/half')
  expect(half.status).toBe(200)
  await expect(half.text()).rejects.toThrow()
  expect((await waiting).status).toBe(503)
  await expectWholeResponse()
})

test('a thread works even if the folder for temporary files is missing, or its path is too long for a socket', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'x'.repeat(80)))
  for (const unusable of [join(folder, 'missing'), folder]) {
    vi.stubEnv('TMPDIR', unusable)
    await open()
    await expectWholeResponse()
    server.close()
    await thread.close()
  }
  vi.unstubAllEnvs()
  rmSync(folder, { recursive: true })
})

test('a body arrives complete, and a refused one gets its response', async () => {
  await open()
  const send = (path: string) => ask(path, { method: 'POST', body: 'Zorbo '.repeat(1_000_000) })
  expect(await (await send('/length')).json()).toBe(6_000_000)
  expect((await send('/refused')).status).toBe(413)
  expect(await (await send('/length')).json()).toBe(6_000_000)
})

test.each([
  ['no body', 'Connection: Close, X-Own, host, x-forwarded-for\r\nX-Own: 1\r\n\r\n', ''],
  ['a body', 'Connection: content-length\r\nContent-Length: 5\r\n\r\nZorbo', 'Zorbo'],
  ['chunks', 'Transfer-Encoding: chunked\r\n\r\n5\r\nZorbo\r\n0\r\nx: y\r\n\r\n', 'Zorbo'],
])('hop-by-hop headers aren’t forwarded, with %s', async (kind, rest, body) => {
  await open()
  const socket = connect(server.port, '127.0.0.1')
  const hopByHopHeaders = 'Trailer: x\r\nTE: x\r\nKeep-Alive: 9\r\nProxy-Authorization: x\r\nUpgrade: x\r\n'
  socket.write(`POST /headers HTTP/1.0\r\nX-Forwarded-For: 203.0.113.1\r\n${hopByHopHeaders}${rest}`)
  const [head, content] = String(Buffer.concat(await socket.toArray())).split('\r\n\r\n')
  expect(head).toMatch(/^HTTP\/1.1 200 /)
  expect(head).not.toMatch(/^trailer/im)
  const [received, headers] = JSON.parse(content!)
  expect(received).toBe(body)
  expect(headers).toEqual({
    connection: 'keep-alive',
    ...(kind === 'chunks' ? { 'transfer-encoding': 'chunked' } : { 'content-length': String(body.length) }),
    host: expect.any(String),
    'x-forwarded-for': '203.0.113.1',
    'x-forwarded-proto': 'http',
  })
})

test('a header after `Content-Length` may contain non-ASCII characters', async () => {
  await open()
  const socket = connect(server.port, '127.0.0.1')
  const head = 'POST /headers HTTP/1.0\r\nContent-Length: 5\r\nContent-Disposition: é\r\n\r\n'
  socket.write(`${head}Zorbo`, 'latin1')
  expect(String(Buffer.concat(await socket.toArray()))).toMatch(/ 200 .*"Zorbo".*content-disposition/s)
})

test('refusing a body before its end doesn’t block or leak connections', async () => {
  await open()
  const connectionsToThread = () =>
    process.getActiveResourcesInfo().filter((kind) => kind === 'PipeWrap').length
  const before = connectionsToThread()
  const announce = async () => {
    const socket = connect(server.port, '127.0.0.1')
    socket.write('POST /refused HTTP/1.1\r\nHost: localhost\r\nContent-Length: 2000000\r\n\r\n')
    expect(String(await once(socket, 'data'))).toContain('413')
    return socket
  }
  const socket = await announce()
  socket.write(`${'Zorbo '.repeat(333_333)}ZoGET /told HTTP/1.1\r\nHost: localhost\r\n\r\n`)
  expect(String(await once(socket, 'data', { signal: AbortSignal.timeout(4000) }))).toContain('200')
  socket.destroy()

  for (let turn = 0; turn < 20; turn++) (await announce()).destroy()
  await expect.poll(connectionsToThread).toBeLessThan(before + 5)
})

test('a thread that no longer responds is restarted, but not one that only forgot a request', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  await open(1000)
  const forgotten = ask('/silent')
  let isForgotten = false
  forgotten.then(() => {
    isForgotten = true
  })
  while (!isForgotten) await told()
  expect((await forgotten).status).toBe(503)
  expect((await told()).asked).toContain('/silent')

  expect((await ask('/endless')).status).toBe(503)
  await expectWholeResponse()
  expect((await told()).asked).not.toContain('/silent')
})

test('a visitor who sends too many requests only delays their own, and cancelled ones are never handled', async () => {
  await open()
  const pending = Array.from({ length: 5 }, () => ask('/held'))
  await expect.poll(async () => (await told()).asked.filter((path) => path === '/held').length).toBe(5)
  const leaving = new AbortController()
  const left = Array.from({ length: 499 }, () => ask('/left', { signal: leaving.signal }).catch(() => 'left'))
  const last = ask('/last')
  await expect.poll(async () => (await ask('/beyond')).status).toBe(503)
  expect((await ask('/', { ip: '203.0.113.2' })).status).toBe(201)

  leaving.abort()
  await Promise.all(left)
  await ask('/release', { ip: '203.0.113.2' })
  await Promise.all(pending)
  expect((await last).status).toBe(201)
  expect((await told()).asked).not.toContain('/left')
})

test('phones that lose their connection during a request don’t delay others behind the same IP address', async () => {
  await open()
  const loseConnections = async (phones: number) => {
    const head = 'POST /length HTTP/1.1\r\nHost: localhost\r\nContent-Length: 9\r\nExpect: 100-continue\r\n'
    for (let phone = 0; phone < phones; phone++) {
      const socket = connect(server.port, '127.0.0.1')
      socket.write(`${head}X-Forwarded-For: 203.0.113.1\r\n\r\nZorbo`)
      expect(String(await once(socket, 'data'))).toContain('100')
    }
  }
  await loseConnections(15)
  expect((await ask('/', { signal: AbortSignal.timeout(4000) })).status).toBe(201)
  // Nobody can fill the memory with unfinished requests. Requests without a body need none.
  await loseConnections(185)
  const post = (ip?: string) => ask('/', { ip, method: 'POST', body: 'Zorbo' })
  const responses = await Promise.all([post(), ask('/'), post('203.0.113.2')])
  expect(responses.map(({ status }) => status)).toEqual([503, 201, 201])
})

test('a response that nobody waits for any more is closed', async () => {
  await open()
  const leaving = new AbortController()
  const unread = ask('/unread', { signal: leaving.signal })
  await expect.poll(async () => (await told()).asked).toContain('/unread')
  leaving.abort()
  await expect(unread).rejects.toThrow()
  await expect.poll(async () => (await told()).cancelled).toBe(1)
})
