/*
 * Drives a `FloodGate` with unconnected sockets and a clock that the tests advance by hand.
 * Connections reach the gate through events on one shared server, requests through `enter`, and
 * body chunks through the `push` that `countChunks` replaces. The expected numbers follow from the
 * gate's limits, so a changed limit means recalculating them here.
 */
import { IncomingMessage, Server } from 'node:http'
import { Socket } from 'node:net'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { FloodGate } from './floods.ts'

const server = new Server()
let gate: FloodGate

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance', 'setTimeout'] })
  // The gate starts a new visitor at 2,500 ms before now, but not below zero, so a clock near zero
  // would shorten the burst.
  vi.advanceTimersByTime(10_000)
  gate = new FloodGate()
  gate.watch(server)
})
afterEach(() => {
  vi.useRealTimers()
  // The server outlives each test, so the previous gate would otherwise keep counting the next
  // test's connections.
  server.removeAllListeners()
})

function connect(visitor: string): Socket {
  const socket = Object.defineProperty(new Socket(), 'remoteAddress', { value: visitor })
  server.emit('connection', socket)
  return socket
}

test('requests over a visitor’s limit wait, but those of others don’t', () => {
  const answered: string[] = []
  const ask = (visitor: string, socket: Socket) => gate.enter(visitor, socket, () => answered.push(visitor))
  const flood = connect('203.0.113.1')
  for (let turn = 0; turn < 3000; turn++) ask('203.0.113.1', flood)
  // Each request adds 2 ms to a start 2,500 ms in the past, so 1,250 fit before the visitor has to
  // wait.
  expect(answered).toHaveLength(1250)
  ask('203.0.113.2', connect('203.0.113.2'))
  expect(answered).toHaveLength(1251)
  vi.advanceTimersByTime(1000)
  expect(answered).toHaveLength(1751)
  flood.destroy()
  vi.advanceTimersByTime(1000)
  expect(answered).toHaveLength(1751)
})

test('a visitor who sends far too many requests is disconnected, and can connect again after a pause', async () => {
  const idle = connect('203.0.113.1')
  const flood = connect('203.0.113.1')
  const other = connect('203.0.113.2')
  for (let turn = 0; turn < 4000; turn++) gate.enter('203.0.113.1', flood, () => {})
  expect([idle, flood, other].map(({ destroyed }) => destroyed)).toEqual([true, true, false])
  // 4,000 requests put the visitor 4,000 × 2 − 2,500 = 5,500 ms ahead, over the limit of 5,000. A
  // second later it is 4,500.
  expect(connect('203.0.113.1').destroyed).toBe(true)
  vi.advanceTimersByTime(1000)
  expect(connect('203.0.113.1').destroyed).toBe(false)
})

test('a proxy’s connections stay open, but a visitor who sends far too many requests through them is refused', () => {
  const proxy = new Socket()
  let refused = 0
  const ask = () =>
    gate.enter(
      '203.0.113.1',
      proxy,
      () => {},
      () => refused++,
    )
  for (let turn = 0; turn < 4000; turn++) ask()
  // The 3,750th request gets 5,000 ms ahead and is refused. Each refusal gives its 2 ms back, so
  // the next request reaches the same limit, up to the 4,000th: 251 in total.
  expect([proxy.destroyed, refused]).toEqual([false, 251])
  vi.advanceTimersByTime(100)
  ask()
  expect(refused).toBe(251)
})

test('a long upload in chunks of a few packets continues, however the network splits them', () => {
  const socket = connect('203.0.113.1')
  const request = new IncomingMessage(socket)
  gate.countChunks('203.0.113.1', request)
  // Every third packet contains the end of one chunk (600 bytes) and the start of the next (840 bytes).
  for (let turn = 0; turn < 6000; turn++) {
    for (const length of [1448, 1448, 600, 840]) request.push(Buffer.alloc(length))
  }
  expect(socket.destroyed).toBe(false)
})

test('a proxy’s connections with far too many short chunks are closed, but its new requests are soon accepted again', () => {
  const sockets = Array.from({ length: 3000 }, () => new Socket())
  const requests = sockets.map((socket) => new IncomingMessage(socket))
  const refuse = vi.fn()
  for (const request of requests) gate.countChunks('203.0.113.1', request, refuse)
  // The first chunk of each request is free. The next 7,500 cost 1 ms each and use up 2,500 +
  // 5,000 ms, so refusals begin in the fourth round and reach the last of the 3,000 requests in
  // the fifth.
  for (let turn = 0; turn < 6; turn++) for (const request of requests) request.push(Buffer.alloc(1))
  expect(refuse).toHaveBeenCalledTimes(3000)
  vi.advanceTimersByTime(100)
  gate.enter('203.0.113.1', new Socket(), () => {}, refuse)
  expect(refuse).toHaveBeenCalledTimes(3000)
  // The connections stay open for two seconds, so that the proxy can read the response.
  expect(sockets.some(({ destroyed }) => destroyed)).toBe(false)
  vi.advanceTimersByTime(2000)
  expect(sockets.every(({ destroyed }) => destroyed)).toBe(true)
})

test('a single visitor cannot use up all connections', async () => {
  const sockets = Array.from({ length: 2001 }, (_, at) => connect(`2001:db8:1:2::${at}`))
  expect(sockets.findIndex(({ destroyed }) => destroyed)).toBe(2000)
  expect(connect('2001:db8:1:300::1').destroyed).toBe(false)
  // The gate frees the place on the `close` event, which comes only after `destroy` has returned.
  await new Promise((resolve) => sockets[0]!.destroy().once('close', resolve))
  expect(connect('2001:db8:1:2::1').destroyed).toBe(false)
})
