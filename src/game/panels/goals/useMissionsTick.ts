import { useRedraw } from '#game/kit/useRedraw.ts'
import { liveConfigEvent } from '#game/model/live/apply.ts'
import { missionsChangedEvent } from '#game/model/missions/progress.ts'

/** Renders the component again whenever goals may have changed. Operators can add goals at any time. */
export function useMissionsTick(): void {
  useRedraw(30_000, missionsChangedEvent, liveConfigEvent)
}
