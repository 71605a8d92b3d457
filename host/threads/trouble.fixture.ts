import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { streamed } from '../answers.ts'
import { answerFromThread } from './answerFromThread.ts'

/** Gets into the trouble that a request's path names. */
answerFromThread({
  async answer({ url }) {
    switch (new URL(url).pathname) {
      case '/endless':
        for (;;);
      case '/silent':
        return new Promise(() => {})
      case '/half':
        return streamed(Readable.from(endAfterOnePiece()), {})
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
