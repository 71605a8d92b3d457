import { once } from 'node:events'
import { connect, type Socket } from 'node:net'
import { Readable } from 'node:stream'
import { afterEach, expect, test } from 'vitest'
import { streamed } from './answers.ts'
import { type OpenServer, openServer } from './server.ts'

let server: OpenServer
const sockets: Socket[] = []

afterEach(() => {
  for (const socket of sockets.splice(0)) socket.destroy()
  server.close()
})

async function send(text: string, localAddress = '127.0.0.1'): Promise<Socket> {
  const socket = connect({ port: server.port, host: '127.0.0.1', localAddress })
  sockets.push(socket)
  socket.on('error', () => {})
  await once(socket, 'connect')
  socket.write(text)
  return socket
}

const request = 'GET / HTTP/1.1\r\nHost: localhost\r\n\r\n'

test('a download that nobody reads is cut, one that is read slowly is not', async () => {
  const open = new Set<string>()
  const endless = ({ url }: Request) => {
    const { pathname } = new URL(url)
    const body = new Readable({ read: () => body.push(Buffer.alloc(65_536)) })
    open.add(pathname)
    body.on('close', () => open.delete(pathname))
    return streamed(body, {})
  }
  server = await openServer({}, endless, 300)
  await send(request)
  const slow = await send(request.replace('/', '/slow'))
  const reading = setInterval(() => slow.read(1_000_000), 50)
  await expect.poll(() => [...open]).toEqual(['/slow'])
  clearInterval(reading)
  await expect.poll(() => open.size).toBe(0)
})

test('whoever asks for thousands of things at once gets some, then none, and keeps nobody waiting', async () => {
  let answered = 0
  server = await openServer({}, async () => {
    answered += 1
    return new Response('ok')
  })
  const idle = await send('')
  const flood = await send(request.repeat(5000))
  await expect.poll(() => idle.closed && flood.closed).toBe(true)
  expect(answered).toBeLessThan(500)
  const refused = await send(request)
  await expect.poll(() => refused.closed).toBe(true)
  expect(refused.bytesRead).toBe(0)
  const other = await send(request, '127.0.0.2')
  await once(other, 'data')
})

test('one visitor cannot take all connections', async () => {
  server = await openServer({}, () => new Response('ok'))
  const all = await Promise.all(Array.from({ length: 1010 }, () => send(request)))
  await expect.poll(() => all.filter((socket) => socket.closed).length).toBe(10)
  for (const socket of all) socket.destroy()
  await expect.poll(async () => (await fetch(server.url).catch(() => undefined))?.status).toBe(200)
})
