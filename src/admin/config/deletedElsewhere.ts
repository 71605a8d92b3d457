import type { BuilderElement } from '#game/model/custom/elements.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { sameContent } from '#shell/sameJson.ts'

/** Returns the elements that this operator has edited since `base`, but somebody else has deleted. */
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

/** Returns the configuration without these elements and their drawings. */
export function withoutElements(config: LiveConfig, removed: readonly BuilderElement[]): LiveConfig {
  const { elements, sprites = {} } = config.builder ?? {}
  const isRemoved = (wanted: string) => removed.some(({ id }) => id === wanted)
  return {
    ...config,
    builder: {
      ...config.builder,
      elements: elements?.filter(({ id }) => !isRemoved(id)),
      sprites: Object.fromEntries(Object.entries(sprites).filter(([id]) => !isRemoved(id))),
    },
  }
}
