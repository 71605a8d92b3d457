import { type CrmPayload, type CrmRecord, isCrmPayload, isCrmRecord } from '#shell/crmSchema.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import { isTestRunning, whenNoTestRuns } from '#shell/testRunning.ts'
import { randomUuid } from '#shell/uuid.ts'
import { parseUserAgent } from './clientInfo.ts'
import { getVisitorUuid } from './visitor.ts'

const queueKey = 'zq:crm:queue'
const sessionKey = 'zq:crm:session'
const startedKey = 'zq:crm:started'
const maxWaiting = 200

interface CrmQueueOptions {
  /** Resolves with whether the record was stored. */
  send: (record: CrmRecord) => Promise<boolean>
  mayReport: () => boolean
}

/**
 * Queues events and sends them in order, one at a time. Each event stays in local storage until the host has accepted
 * it. If sending one fails, the later ones wait until another event is queued.
 */
export function createCrmQueue({ send, mayReport }: CrmQueueOptions) {
  let flushing = false

  function add(event: string, payload: CrmPayload = {}): void {
    if (!mayReport() || !isCrmPayload(payload)) return
    const visitor = getVisitorUuid()
    const session = sessionId()
    const record = (name: string, content: CrmPayload): CrmRecord => ({
      id: randomUuid(),
      visitor,
      session,
      event: name,
      payload: content,
    })
    const added: CrmRecord[] = []
    if (!sessionStore.read(startedKey)) {
      sessionStore.write(startedKey, '1')
      added.push(record('session', parseUserAgent(navigator.userAgent)))
    }
    if (event !== 'session') added.push(record(event, payload))
    localStore.writeJson(queueKey, [...waitingRecords(), ...added].slice(-maxWaiting))
    void flush()
  }

  async function flush(): Promise<void> {
    if (flushing || !mayReport() || !navigator.onLine) return
    flushing = true
    try {
      // Events that occur during a speed test are sent after it.
      if (isTestRunning()) await whenNoTestRuns()
      for (const record of waitingRecords()) {
        if (!mayReport() || !(await send(record))) return
        // Reads the queue again, to keep events that were added while this one was being sent.
        localStore.writeJson(
          queueKey,
          waitingRecords().filter(({ id }) => id !== record.id),
        )
      }
    } catch {
      // Offline or refused: the next event tries again.
    } finally {
      flushing = false
    }
  }

  return { add, flush }
}

function waitingRecords(): CrmRecord[] {
  const stored = localStore.readJson(queueKey)
  return Array.isArray(stored) ? stored.filter(isCrmRecord) : []
}

function sessionId(): string {
  const known = sessionStore.read(sessionKey)
  if (known) return known
  const id = randomUuid()
  sessionStore.write(sessionKey, id)
  return id
}
