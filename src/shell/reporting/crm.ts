import type { CrmPayload } from '#shell/crmSchema.ts'
import { hasAnalyticsConsent } from './trackable.ts'

/**
 * Queues what a visitor did, to be sent in order, if the visitor agreed to analytics. The queue with its
 * validator is loaded only then.
 */
export function crmEvent(event: string, payload: CrmPayload = {}): void {
  if (typeof window === 'undefined' || !hasAnalyticsConsent()) return
  import('./crmQueue.ts').then(({ crmQueue }) => crmQueue.add(event, payload)).catch(() => {})
}

/** Sends what is waiting, if anything may be sent now. */
export async function flushCrm(): Promise<void> {
  if (typeof window === 'undefined' || !hasAnalyticsConsent()) return
  await import('./crmQueue.ts').then(({ crmQueue }) => crmQueue.flush()).catch(() => {})
}
