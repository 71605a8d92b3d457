/*
 * Shows the owned pieces of one category as a carousel, after a tile for the category's default,
 * and wears what is chosen by scrolling, pressing or the arrows. Input and scrolling go to a
 * `CarouselSelection`, which calls `choose` to wear a tile and `chosen` to learn which tile
 * belongs in the middle. What is worn lives in the stored progress: `wear` changes it, `useStored`
 * reads it back, and a new `worn` makes the selection follow. Tiles are matched to pieces through
 * their `data-item` attribute.
 */
import { type RefObject, useCallback, useLayoutEffect, useRef } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import type { CarouselDepth } from '#game/kit/carousel/carouselDepth.ts'
import { useCarousel } from '#game/kit/carousel/useCarousel.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import {
  equipWardrobeItem,
  isWornItem,
  ownedWardrobeItems,
  type WardrobeCategory,
  wornItems,
} from '#game/model/look/wardrobeItems.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { CarouselSelection } from './CarouselSelection.ts'
import { WardrobeTile } from './WardrobeTile.tsx'
import { watchInput } from './watchInput.ts'

const texts = {
  previous: trilingual('Visuais anteriores', 'Previous looks', 'Aspectos anteriores'),
  next: trilingual('Próximos visuais', 'Next looks', 'Siguientes aspectos'),
}

const depth: CarouselDepth = {
  turn: 24,
  push: 24,
  shrink: 0.14,
  maxShrink: 0.22,
  fade: 0.15,
  maxFade: 0.35,
  steps: 200,
}

interface WardrobeRowProps {
  category: WardrobeCategory
  label: string
}

/** Everything that the player owns in a category. The hero puts on the piece that stops in the middle. */
export function WardrobeRow({ category, label }: WardrobeRowProps) {
  const { tr } = useI18n()
  const owned = useStored(readers[category].owned, 'zorbo-live-config')
  const worn = useStored(readers[category].worn)
  const list = useRef<HTMLDivElement>(null)
  // The joined ids stand for the set of tiles: ids `a` and `b` give `a,b`. Effects that depend on
  // this string run again when the tiles differ, not whenever `owned` is a new array.
  const selection = useCarouselSelection(list, category, owned.map(({ id }) => id).join(), worn)

  // Kept stable between renders, since a new function would make each memoised tile render again.
  const press = useCallback(
    (tile: HTMLElement) => {
      // The selection can refuse a press, and before it exists the optional call gives undefined,
      // which also ends here.
      if (!selection.current?.press(tile)) return
      // Pressing a worn piece does nothing in the other categories, but a relic is passed on even
      // if it is in use.
      if (category === 'relics' || !isWornItem(category, idOf(tile))) wear(category, idOf(tile))
    },
    [category, selection],
  )

  return (
    <div data-quick-presses="all" className="zorbo-visual-row">
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset cannot scroll */}
      <div ref={list} role="group" aria-label={label} className="zorbo-carousel zorbo-visual-list">
        <WardrobeTile category={category} id={null} isWorn={worn.includes(null)} onPress={press} />
        {owned.map((item) => (
          <WardrobeTile
            key={item.id}
            category={category}
            id={item.id}
            name={tr(item.name)}
            isWorn={worn.includes(item.id)}
            onPress={press}
          />
        ))}
      </div>
      {owned.length > 1 &&
        ([-1, 1] as const).map((way) => (
          <button
            key={way}
            type="button"
            aria-label={tr(way < 0 ? texts.previous : texts.next)}
            className="zorbo-visual-arrow"
            onClick={() => selection.current?.step(way)}
          >
            <UiIcon kind={way < 0 ? 'previous' : 'next'} size={18} />
          </button>
        ))}
    </div>
  )
}

/** Created once, since `useStored` needs the same function on every render. */
const readers = {
  skins: createReaders('skins'),
  colors: createReaders('colors'),
  accessories: createReaders('accessories'),
  trails: createReaders('trails'),
  relics: createReaders('relics'),
}

/**
 * A function declaration is hoisted, which is why `readers` above can call it while the module
 * loads.
 */
function createReaders(category: WardrobeCategory) {
  return { owned: () => ownedWardrobeItems(category), worn: () => wornItems(category) }
}

/** Lets the player choose a piece by scrolling the row, and keeps the worn piece in the middle. */
function useCarouselSelection(
  list: RefObject<HTMLElement | null>,
  category: WardrobeCategory,
  tiles: string,
  worn: readonly (string | null)[],
): RefObject<CarouselSelection | null> {
  const row = useCarousel(list, depth, tiles)
  const selection = useRef<CarouselSelection>(null)
  // Effects run in the order in which they are declared. This one must stay before the two below,
  // so that on mounting they find a selection to call.
  useLayoutEffect(() => {
    const made = new CarouselSelection(row.current!, {
      choose(tile) {
        // Coming to rest on a piece that is already worn must not equip it again or repeat the
        // sound.
        if (!isWornItem(category, idOf(tile))) wear(category, idOf(tile))
      },
      chosen(rested) {
        // Several relics can be in use at the same time, so the row stays where the player left it.
        if (category === 'relics' && rested) return rested
        // Read afresh instead of using `worn`, which isn't a dependency of this effect and would
        // be stale after the first change.
        const wornNow = wornItems(category)
        // If several pieces are worn, the first in the order of the row wins. The result is
        // undefined if no tile matches.
        return tilesOf(list.current!).find((tile) => wornNow.includes(idOf(tile)))
      },
    })
    row.current!.listener = made
    selection.current = made
    const stopWatching = watchInput(list.current!, made)
    // When the look is changed as a whole, a move still under way must not end by wearing the tile
    // it was heading for.
    const cancelMove = () => made.cancelMove()
    window.addEventListener('zorbo-visuals-changed', cancelMove)
    // Listeners are removed first. Then `finish` settles a choice that is still pending, so
    // closing the panel or changing tabs during a move doesn't lose it.
    return () => {
      window.removeEventListener('zorbo-visuals-changed', cancelMove)
      stopWatching()
      made.finish()
    }
  }, [list, row, category])

  // biome-ignore lint/correctness/useExhaustiveDependencies: other tiles change the layout
  useLayoutEffect(() => selection.current?.resized(), [tiles])
  // biome-ignore lint/correctness/useExhaustiveDependencies: `follow` reads what is worn
  useLayoutEffect(() => selection.current?.follow(), [worn])
  return selection
}

/**
 * Each child of the list counts as a tile. An element of another kind would have no `data-item`
 * and be taken for the default piece.
 */
function tilesOf(list: HTMLElement): HTMLElement[] {
  return [...list.children] as HTMLElement[]
}

/**
 * The default tile has no `data-item` attribute, so its undefined value becomes null, the id that
 * the model uses for the default.
 */
function idOf(tile: HTMLElement): string | null {
  return tile.dataset.item ?? null
}

function wear(category: WardrobeCategory, id: string | null): void {
  if (equipWardrobeItem(category, id)) audioEngine.sfx('ui')
}
