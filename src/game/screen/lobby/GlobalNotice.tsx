/*
 * Shows a notice in the visitor's language, or else in English or Spanish, and removes it with a
 * timer. `LiveNotice` supplies the notice from the live configuration.
 */
import { useEffect, useState } from 'react'
import { isNoticeActive } from '#game/model/live/notice.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { readTexts } from '#game/model/rawData.ts'
import { useI18n } from '#shell/i18n.tsx'

/** `setTimeout` fires immediately if the delay is longer than this. */
const maxWaitMs = 2 ** 31 - 1

/** Shows the operators' notice to everybody in the lobby, until it expires. */
export function GlobalNotice({ notice }: { notice: LiveConfig['notice'] }) {
  const { lang } = useI18n()
  // Kept as state, so that the timer can cause the render that hides the notice.
  const [now, setNow] = useState(Date.now)
  const until = notice?.until
  useEffect(() => {
    if (!until) return
    // The extra 50 ms make sure that the clock is past the end when the notice is checked again.
    const left = Math.max(0, Date.parse(until) - Date.now() + 50)
    const timer = setTimeout(() => setNow(Date.now()), Math.min(left, maxWaitMs))
    return () => clearTimeout(timer)
  }, [until])
  if (!notice || !isNoticeActive(notice, now)) return null
  const texts = readTexts(notice.text)
  return (
    <p role="status" className="zorbo-global-notice">
      {texts[lang] || texts.en || texts.es}
    </p>
  )
}

export function LiveNotice() {
  return <GlobalNotice notice={useLiveConfig().notice} />
}
