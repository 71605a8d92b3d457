import { asRecord } from '#game/model/rawData.ts'
import type { LiveConfig } from './state.ts'

/** Whether the operators' notice should be shown now. An unreadable end time counts as past. */
export function isNoticeActive(notice: LiveConfig['notice'], now: number | Date = Date.now()): boolean {
  if (!notice?.on) return false
  const hasText = Object.values(asRecord(notice.text)).some((text) => typeof text === 'string' && text.trim())
  return hasText && (!notice.until || Date.parse(notice.until) > Number(now))
}
