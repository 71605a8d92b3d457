import type { BuilderElement } from '#game/model/custom/elements.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { sameContent } from '#shell/sameJson.ts'

/** The elements that were changed or drawn here since `base`, while somebody else has deleted them. */
export function deletedElsewhere(
  base: LiveConfig,
  working: LiveConfig,
  newest: LiveConfig,
): readonly BuilderElement[] {
  const find = ({ builder }: LiveConfig, wanted: string) => builder?.elements?.find(({ id }) => id === wanted)
  return (working.builder?.elements ?? []).filter((element) => {
    const before = find(base, element.id)
    if (!before || find(newest, element.id)) return false
    const drawings = [base, working].map(({ builder }) => builder?.sprites?.[element.id])
    return !sameContent(before, element) || !sameContent(drawings[0], drawings[1])
  })
}

/** The configuration as if these elements and their drawings had never been. */
export function withoutElements(config: LiveConfig, gone: readonly BuilderElement[]): LiveConfig {
  const { elements, sprites = {} } = config.builder ?? {}
  const isGone = (wanted: string) => gone.some(({ id }) => id === wanted)
  return {
    ...config,
    builder: {
      ...config.builder,
      elements: elements?.filter(({ id }) => !isGone(id)),
      sprites: Object.fromEntries(Object.entries(sprites).filter(([id]) => !isGone(id))),
    },
  }
}
