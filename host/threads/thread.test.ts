import { once } from 'node:events'
import { request } from 'node:http'
import { afterEach, expect, test, vi } from 'vitest'
import { type OpenServer, openServer } from '../server.ts'
import { startThread, type Thread } from './thread.ts'

let thread: Thread<void>
let server: OpenServer

async function open(patienceMs?: number) {
  thread = startThread(new URL('trouble.fixture.ts', import.meta.url), {}, patienceMs)
  server = await openServer({}, thread.answer)
  await thread.ready
}

afterEach(async () => {
  vi.restoreAllMocks()
  server.close()
  await thread.close()
})

const ask = (path: string) => fetch(server.url + path)
const expectWholeAnswer = async () => {
  await expect.poll(async () => (await ask('/')).status).toBe(201)
  const answer = await ask('/')
  expect(answer.headers.get('x-told')).toBe('yes')
  expect(await answer.text()).toHaveLength(300_000)
}

test('a thread that ends cuts what it had begun, refuses the rest, and answers again', async () => {
  await open()
  await expectWholeAnswer()
  const waiting = ask('/silent')
  const half = await ask('/half')
  expect(half.status).toBe(200)
  await expect(half.text()).rejects.toThrow()
  expect((await waiting).status).toBe(503)
  await expectWholeAnswer()
})

test('a request that no page could send is refused and does no harm', async () => {
  await open()
  const [answer] = await once(request(server.url, { method: 'TRACE' }).end(), 'response')
  expect(answer.statusCode).toBe(400)
  expect((await ask('/')).status).toBe(201)
})

test('a thread that answers nothing any more is started again', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  await open(300)
  expect((await ask('/endless')).status).toBe(503)
  await expectWholeAnswer()
})
