import { setTimeout as wait } from 'node:timers/promises'
import { workerData } from 'node:worker_threads'

/** What other people ask of the host meanwhile. */
export interface Load {
  url: string
  headers?: Record<string, string>
  /** Without it each request waits for the answer to the one before. */
  everyMs?: number
}

const { url, headers, everyMs } = workerData as Load
for (;;) {
  const answer = fetch(url, { headers }).then((response) => response.arrayBuffer())
  await (everyMs ? wait(everyMs) : answer)
}
