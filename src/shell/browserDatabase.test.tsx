import { expect, test } from 'vitest'
import { openDatabase, runDatabaseRequest } from './browserDatabase.ts'

const otherPage = `
  indexedDB.open('shared', 1).onsuccess = ({ target: { result: database } }) => {
    onmessage = () => {
      const transaction = database.transaction('kv', 'readwrite')
      transaction.objectStore('kv').put(2, 'key')
      transaction.oncomplete = () => postMessage(Date.now())
    }
    postMessage('ready')
  }`

test('a page that freezes while writing, as in the back/forward cache, holds up no other page', async () => {
  const database = await openDatabase('shared')
  const other = new Worker(URL.createObjectURL(new Blob([otherPage])))
  const nextMessage = () =>
    new Promise<MessageEvent>((resolve) => other.addEventListener('message', resolve, { once: true }))
  await nextMessage()
  const written = nextMessage()
  void runDatabaseRequest(database, 'readwrite', (store) => store.put(1, 'key'))
  other.postMessage('write')
  const end = Date.now() + 1000
  while (Date.now() < end);
  expect((await written).data).toBeLessThan(end)
  other.terminate()
  database.close()
})

test.each([
  ['success', 'an answer'],
  ['error', 'Storage unavailable'],
])('receives the %s even if the browser reports the end of the transaction first', async (event, message) => {
  const database = await openDatabase('late')
  const outcome = runDatabaseRequest(database, 'readonly', (store) => {
    const request = store.get('key')
    const result = () => {
      throw new DOMException('The request has not finished', 'InvalidStateError')
    }
    Object.defineProperties(request, {
      readyState: { value: 'pending', configurable: true },
      result: { get: result, configurable: true },
    })
    request.addEventListener('success', (early) => early.stopImmediatePropagation(), { once: true })
    store.transaction.addEventListener('complete', () =>
      setTimeout(() => {
        Object.defineProperties(request, { readyState: { value: 'done' }, result: { value: 'an answer' } })
        request.dispatchEvent(new Event(event))
      }),
    )
    return request
  })
  expect(await outcome.catch(({ message }) => message)).toBe(message)
  database.close()
})
