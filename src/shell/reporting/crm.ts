import type { CrmPayload } from '#shell/crmSchema.ts'
import { callServerFunction, functionIds } from '#shell/serverFunctions.ts'
import { createCrmQueue } from './crmQueue.ts'
import { hasAnalyticsConsent } from './trackable.ts'

const queue = createCrmQueue({
  send: async (record) => {
    const response = await callServerFunction<{ ok?: unknown } | null>(functionIds.reportCrm, record)
    return response?.ok === true
  },
  mayReport: hasAnalyticsConsent,
})

/** Queues an event for the CRM if the visitor agreed to analytics. Events are sent in order. */
export function crmEvent(event: string, payload: CrmPayload = {}): void {
  queue.add(event, payload)
}

/** Sends the queued events, if sending is allowed right now. */
export async function flushCrm(): Promise<void> {
  await queue.flush()
}
