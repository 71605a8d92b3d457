/*
 * Measures how far the heap grows while `readText` takes in a body of 60,000 one-byte pieces.
 */
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { readText } from './bodies.ts'

test('a body that arrives byte by byte takes up little more memory than its length', async () => {
  // V8 adds `gc` only to contexts that are created after this flag is set, hence the new context
  // below.
  setFlagsFromString('--expose-gc')
  const collectGarbage = runInNewContext('gc') as () => void
  const usedBytes = () => {
    collectGarbage()
    return process.memoryUsage().heapUsed
  }
  const length = 60_000
  const before = usedBytes()
  let sent = 0
  let after = 0
  const body = new ReadableStream({
    pull(controller) {
      if (sent++ < length) return controller.enqueue(Buffer.from('Z'))
      after = usedBytes()
      controller.close()
    },
  })
  const headers = new Headers({ 'Content-Length': String(length) })
  expect(await readText({ method: 'POST', headers, body } as Request)).toBe('Z'.repeat(length))
  // This allows ten bytes per piece, too few to keep an object for each.
  expect(after - before).toBeLessThan(10 * length)
})
