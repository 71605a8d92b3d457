import { setTimeout as wait } from 'node:timers/promises'
import { workerData } from 'node:worker_threads'

/** The requests that other visitors send during a measurement. */
export interface Load {
  url: string
  headers?: Record<string, string>
  /** Milliseconds between requests. By default, each request waits for the previous response. */
  everyMs?: number
}

const { url, headers, everyMs } = workerData as Load
for (;;) {
  const download = fetch(url, { headers }).then((response) => response.arrayBuffer())
  await (everyMs ? wait(everyMs) : download)
}
