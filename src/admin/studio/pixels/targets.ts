/*
 * Lists what the pixel editor can draw, and tells the kinds of target apart by their text alone.
 * Outfits use their bare id, items and relics a prefix with a colon, and new elements an id that
 * starts with `custom_`.
 */
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { relicTable } from '#game/model/wallet/relics.ts'

interface TargetGroup {
  label: string
  options: readonly { value: string; label: string }[]
}

/** Returns everything that can be drawn. Outfits and items with a stored drawing are marked with a dot. */
export function drawingTargets({ sprites = {}, elements = [] }: BuilderContent): TargetGroup[] {
  // `value` doubles as the key in `sprites`, so an item's drawing is looked up with its `item:`
  // prefix.
  const marked = (value: string, name: string) => ({ value, label: sprites[value] ? `${name} •` : name })
  return [
    {
      label: 'Coelho e roupas',
      options: [
        { value: 'default', label: 'Zorbo padrão (sem roupa)' },
        ...skinCatalog.map(({ id, name }) => marked(id, name.pt)),
      ],
    },
    { label: 'Itens', options: CATALOG.map(({ id, name }) => marked(`item:${id}`, name.pt)) },
    {
      label: 'Relíquias',
      options: relicTable.map(({ id, name }) => ({ value: `relic:${id}`, label: name.pt })),
    },
    ...(elements.length > 0
      ? [{ label: 'Elementos novos', options: elements.map(({ id, name }) => ({ value: id, label: name })) }]
      : []),
  ]
}

/**
 * An element id such as `custom_1` has no colon either, so it has to be ruled out separately.
 */
export function isHeroTarget(target: string): boolean {
  return !target.includes(':') && !isElementTarget(target)
}

export function isElementTarget(target: string): boolean {
  return target.startsWith('custom_')
}
