/*
 * Tests the CRM queue through what it leaves in local storage and what it passes to a stubbed
 * `send`. `add` starts sending by itself without being awaited, so the tests poll until storage
 * reaches the expected state. Both storages are cleared first, because they hold the queue and the
 * mark that a session has begun.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { CrmPayload, CrmRecord } from '#shell/crmSchema.ts'
import { createCrmQueue } from './crmQueue.ts'

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
})

const waiting = () => JSON.parse(localStorage.getItem('zq:crm:queue') ?? '[]') as CrmRecord[]
const names = (records: CrmRecord[]) => records.map(({ event }) => event)

test('a session begins with a record of the browser, and events are sent in order', async () => {
  const sent: CrmRecord[] = []
  // `push` returns the new length, so this stub accepts every record.
  const queue = createCrmQueue({ send: async (record) => sent.push(record) > 0, mayReport: () => true })
  queue.add('shop_view', { category: 'furs' })
  // Waits for the first flush to finish, because a running flush doesn't pick up events added
  // later.
  await vi.waitFor(() => expect(waiting()).toEqual([]))
  queue.add('game_run', { seconds: 30, ping: null })
  await vi.waitFor(() => expect(waiting()).toEqual([]))
  expect(names(sent)).toEqual(['session', 'shop_view', 'game_run'])
  expect(sent[0]?.payload).toMatchObject({ device: expect.any(String) })
  expect(new Set(sent.map(({ session }) => session)).size).toBe(1)
})

test('a refused record holds back all later ones, and events added while sending are neither lost nor repeated', async () => {
  let accepts = false
  let respond = () => {}
  const sent: string[] = []
  const queue = createCrmQueue({
    send: async ({ event }) => {
      sent.push(event)
      await new Promise<void>((resolve) => {
        respond = resolve
      })
      return accepts
    },
    mayReport: () => true,
  })
  queue.add('first')
  respond()
  // The stub reads `accepts` only once it resumes. This lets it return false before the value
  // changes below.
  await Promise.resolve()
  expect(names(waiting())).toEqual(['session', 'first'])

  accepts = true
  await vi.waitFor(() => {
    // Calls are ignored while a flush is running, so this repeats until the refused one has ended
    // and the session record is sent again.
    void queue.flush()
    expect(sent).toHaveLength(2)
  })
  queue.add('meanwhile')
  await vi.waitFor(() => {
    respond()
    // The running flush works on the list it read at its start, so it stops after `first` and
    // leaves the new event.
    expect(names(waiting())).toEqual(['meanwhile'])
  })
  void queue.flush()
  await vi.waitFor(() => {
    respond()
    expect(waiting()).toEqual([])
  })
  expect(sent).toEqual(['session', 'session', 'first', 'meanwhile'])
})

test('queues only valid events, at most 200, and ignores damaged data in storage', () => {
  const queue = createCrmQueue({ send: async () => false, mayReport: () => true })
  for (const nonsense of ['{}', 'null', '[null]', 'x']) {
    localStorage.setItem('zq:crm:queue', nonsense)
    sessionStorage.clear()
    // With the session mark cleared, this adds just the automatic session record and no second
    // one.
    queue.add('session')
    expect(names(waiting())).toEqual(['session'])
  }
  const invalid = [{ other: 1 }, { coins: -1 }, { coins: 1e10 }, { action: 'a'.repeat(61) }, { server: null }]
  for (const payload of invalid) queue.add('activity', payload as CrmPayload)
  expect(waiting()).toHaveLength(1)
  for (let count = 0; count < 200; count += 1) queue.add(`event ${count}`)
  expect(names(waiting())).toHaveLength(200)
  // The session record and 200 events make 201, so the oldest, the session record, was dropped.
  expect(names(waiting())[0]).toBe('event 0')
})

test('queues and sends nothing without consent, and stops sending when it is withdrawn', async () => {
  let agreed = false
  const send = vi.fn(async () => {
    // Withdraws consent during the first send. The session record was accepted and leaves the
    // queue, but `activity` stays.
    agreed = false
    return true
  })
  const queue = createCrmQueue({ send, mayReport: () => agreed })
  queue.add('activity')
  expect(waiting()).toEqual([])
  expect(send).not.toHaveBeenCalled()

  agreed = true
  queue.add('activity')
  await vi.waitFor(() => expect(names(waiting())).toEqual(['activity']))
  await queue.flush()
  expect(send).toHaveBeenCalledTimes(1)
})
