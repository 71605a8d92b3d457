/*
 * Draws one piece as a toggle button with its art, its caption and, while it is worn, a check
 * mark. The button keeps the piece's id in `data-item` and passes its own element to `onPress`, so
 * one handler can serve a whole row. The art is chosen by category first and then by id, because a
 * null id looks different from one category to another.
 */
import { memo } from 'react'
import { relicIcons } from '#game/art/paint/relicLook.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { ItemArt } from '#game/kit/previews/ItemArt.tsx'
import type { WardrobeCategory } from '#game/model/look/wardrobeItems.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const nothing = trilingual('Nenhum', 'None', 'Ninguno')
const defaultItemNames = {
  skins: trilingual('Padrão', 'Default', 'Predeterminado'),
  colors: trilingual('Creme', 'Cream', 'Crema'),
  accessories: nothing,
  trails: nothing,
  relics: nothing,
}

interface WardrobeTileProps {
  category: WardrobeCategory
  /** Null for the category's default, such as no accessory. */
  id: string | null
  /**
   * Left out for the default tile, whose caption then comes from `defaultItemNames`.
   */
  name?: string
  isWorn: boolean
  /**
   * Should keep its identity between renders, or the memoisation of the tile has no effect.
   */
  onPress: (tile: HTMLElement) => void
}

/** Memoised, because there can be many tiles. */
export const WardrobeTile = memo(function WardrobeTile({
  category,
  id,
  name,
  isWorn,
  onPress,
}: WardrobeTileProps) {
  const { tr } = useI18n()
  const caption = name ?? tr(defaultItemNames[category])
  return (
    <button
      type="button"
      title={caption}
      aria-pressed={isWorn}
      data-item={id ?? undefined}
      className="zorbo-visual-tile"
      onClick={(event) => onPress(event.currentTarget)}
    >
      <span className="zorbo-visual-art">
        <TileArt category={category} id={id} />
      </span>
      <span className="zorbo-visual-name">{caption}</span>
      {isWorn && (
        <span className="zorbo-visual-check">
          <UiIcon kind="check" size={12} />
        </span>
      )}
    </button>
  )
})

function TileArt({ category, id }: Pick<WardrobeTileProps, 'category' | 'id'>) {
  // A colour tile sets `fur` after spreading these props, so its own id replaces the null given
  // here.
  const avatar = { size: 68, fur: null, still: true, lazy: true }
  if (category === 'skins') return <ZorboAvatar {...avatar} skin={id} />
  if (category === 'colors') return <ZorboAvatar {...avatar} fur={id} />
  // Skins and colours have returned by now, since an avatar can also portray their default. For
  // the rest, null means that there is nothing to draw.
  if (id === null) return <UiIcon kind="none" size={34} />
  // A relic without an entry in `relicIcons` is shown as a carrot.
  if (category === 'relics') return <CurrencyIcon id={relicIcons.get(id) ?? 'carrot'} size={48} still />
  return <ItemArt id={id} size={62} still lazy />
}
