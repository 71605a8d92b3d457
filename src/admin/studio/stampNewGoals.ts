import type { Draftable } from '#admin/config/channelDraft.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import type { CustomMissionDef } from '#game/model/missions/customMissions.ts'

/** Notes when goals come into the game: boards that have begun by then go on without them. */
export function stampNewGoals(config: Draftable<LiveConfig>, published: LiveConfig, now = Date.now()): void {
  const running = (published.builder?.missions ?? []) as readonly CustomMissionDef[]
  for (const goal of (config.builder?.missions ?? []) as CustomMissionDef[]) {
    if (goal.enabled && !running.some(({ id, enabled }) => id === goal.id && enabled)) goal.since = now
  }
}
