import { useRerender } from '#game/kit/useRerender.ts'
import { liveConfigEvent } from '#game/model/live/apply.ts'
import { missionsChangedEvent } from '#game/model/missions/progress.ts'

/** Renders the component again when the goals or their progress change, and every 30 seconds, because boards expire. */
export function useMissionsTick(): void {
  useRerender(30_000, missionsChangedEvent, liveConfigEvent)
}
