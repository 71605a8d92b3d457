import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { readText } from '../bodies.ts'
import { streamed } from '../responses.ts'
import { handleInThread } from './handleInThread.ts'

const asked: string[] = []
let cancelled = 0
let release = () => {}

/** Simulates the problem that a request's path names. */
handleInThread({
  async handler(request) {
    const { pathname } = new URL(request.url)
    asked.push(pathname)
    switch (pathname) {
      case '/endless':
        for (;;);
      case '/silent':
        return new Promise(() => {})
      case '/held':
        return new Promise((resolve) => {
          const before = release
          release = () => {
            before()
            resolve(new Response('at last'))
          }
        })
      case '/release':
        release()
        return new Response()
      case '/half':
        return streamed(Readable.from(endAfterOnePiece()), {})
      case '/unread':
        return new Response(
          new ReadableStream(
            {
              cancel() {
                cancelled += 1
              },
            },
            { highWaterMark: 0 },
          ),
        )
      case '/length':
        return Response.json((await readText(request, 10_000_000)).length)
      case '/headers': {
        const told = JSON.stringify([await readText(request), Object.fromEntries(request.headers)])
        return streamed(Readable.from([told]), { headers: { Trailer: 'x' } })
      }
      case '/refused':
        return new Response(null, { status: 413 })
      case '/told':
        return Response.json({ asked, cancelled })
      default:
        return new Response('Zorbo '.repeat(50_000), { status: 201, headers: { 'X-Told': 'yes' } })
    }
  },
})

async function* endAfterOnePiece() {
  yield new TextEncoder().encode('one half')
  await wait(50)
  process.exit()
}
