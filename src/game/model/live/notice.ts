import { asRecord } from '#game/model/rawData.ts'
import type { LiveConfig } from './state.ts'

/** Returns whether to show the operators' notice now. If its end time is invalid, it counts as expired. */
export function isNoticeActive(notice: LiveConfig['notice'], now: number | Date = Date.now()): boolean {
  if (!notice?.on) return false
  const hasText = Object.values(asRecord(notice.text)).some((text) => typeof text === 'string' && text.trim())
  return hasText && (!notice.until || Date.parse(notice.until) > Number(now))
}
