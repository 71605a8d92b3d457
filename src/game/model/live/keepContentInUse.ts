import type { BuilderElement } from '#game/model/custom/elements.ts'
import { keepOwnedCreations } from '#game/model/custom/keepOwnedCreations.ts'
import { isRemovedGoal } from '#game/model/missions/customMissions.ts'
import { keepGoalsInUse } from '#game/model/missions/keepGoalsInUse.ts'
import { asList, asRecord } from '#game/model/rawData.ts'
import type { BuilderContent, LiveConfig } from './state.ts'

/**
 * Prepares a configuration for publishing. Keeps deleted content that players still need: the look of pieces they own,
 * and the goals of current boards.
 */
export function keepContentInUse(
  published: LiveConfig | null | undefined,
  next: LiveConfig,
  now = Date.now(),
): LiveConfig {
  const [before, after] = [published?.builder, next.builder].map(
    (builder) => asRecord(builder) as BuilderContent,
  )
  return withBuilder(next, {
    ...keepOwnedCreations(before!, after!),
    missions: keepGoalsInUse(before!.missions, after!.missions, now),
  })
}

/** Returns a configuration for editing, without the deleted content that players still need. */
export function editableConfig(config: LiveConfig | null | undefined): LiveConfig {
  return config?.builder ? { ...config, builder: editableBuilder(config.builder) } : (config ?? {})
}

export function editableBuilder(builder: BuilderContent): BuilderContent {
  const { elements, missions } = asRecord(builder) as BuilderContent
  return {
    ...builder,
    ...(elements && {
      elements: asList(elements).flatMap((element) => {
        const { isGone, wasSold: _, ...edited } = asRecord(element) as unknown as BuilderElement
        return isGone ? [] : [edited]
      }),
    }),
    ...(missions && {
      missions: asList(missions).flatMap((goal) => {
        const { since: _, ...edited } = asRecord(goal)
        return isRemovedGoal(goal) ? [] : [edited]
      }),
    }),
  }
}

/** Returns the configuration with these properties set in its `builder`. Doesn't add empty ones. */
function withBuilder(config: LiveConfig, properties: BuilderContent): LiveConfig {
  const builder = asRecord(config.builder)
  const changed = Object.entries(properties).filter(
    ([name, value]) => name in builder || Object.keys(value).length > 0,
  )
  return changed.length > 0 ? { ...config, builder: { ...builder, ...Object.fromEntries(changed) } } : config
}
