/*
 * Shows a set's card in the wardrobe and, where a set can be completed, a button to put it on. The
 * open category selects a reader from `offers`, which starts from the piece worn in that category
 * and finds its set. A press on the button changes the look first and then tells the parent
 * through `onWorn`.
 */
import { audioEngine } from '#game/audio/audioEngine.ts'
import { canWearSet, useActiveSet, wearFullSet } from '#game/model/look/playerSets.ts'
import { type WardrobeCategory, wornItems } from '#game/model/look/wardrobeItems.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { type EquipmentSet, setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { SetPerksCard } from './SetPerksCard.tsx'
import { wearSetText } from './texts.ts'

const wear = trilingual('Vestir', 'Wear', 'Vestir')

/**
 * Describes the complete set that the hero wears. If the player owns a complete set but the hero wears only part of it,
 * offers to put on the rest.
 */
export function SetOffer({ category, onWorn }: { category: WardrobeCategory; onWorn: () => void }) {
  const worn = useActiveSet()
  const offered = useStored(offers[category])
  // The active set wins the card, but the button below depends on `offered` alone.
  const shown = worn ?? offered
  if (!shown) return null
  return (
    <div className="zorbo-visual-set">
      <SetPerksCard key={shown.id} set={shown} compact />
      {offered && <WearButton set={offered} onWorn={onWorn} />}
    </div>
  )
}

/**
 * These functions are created once, so `useStored` receives the same one on each render until the
 * category changes. Relics never lead to an offer, though the card of an active set still shows in
 * their tab.
 */
const offers: Readonly<Record<WardrobeCategory, () => EquipmentSet | undefined>> = {
  skins: () => findOfferedSet('skins'),
  colors: () => findOfferedSet('colors'),
  accessories: () => findOfferedSet('accessories'),
  trails: () => findOfferedSet('trails'),
  relics: () => undefined,
}

/**
 * For example, if only the fur `fur_h_eagle` is worn, the colors tab finds its set through that
 * piece and offers it if `canWearSet` agrees. The skins tab has no worn piece to start from.
 */
function findOfferedSet(category: WardrobeCategory): EquipmentSet | undefined {
  const set = setOfPiece(wornItems(category)[0])
  return set && canWearSet(set) ? set : undefined
}

function WearButton({ set, onWorn }: { set: EquipmentSet; onWorn: () => void }) {
  const { tr } = useI18n()
  const { skin, color, acc } = set.pieces

  function wearSet() {
    // A result of 0 ends the press without a sound and without calling `onWorn`.
    if (wearFullSet(set) === 0) return
    audioEngine.sfx('ui')
    onWorn()
  }
  return (
    <button
      type="button"
      aria-label={`${tr(wearSetText)} ${tr(set.name)}`}
      className="zorbo-visual-wear"
      onClick={wearSet}
    >
      <ZorboAvatar size={24} skin={skin} fur={color} accessory={acc} still />
      <span>
        {tr(wear)} {tr(set.name)}
      </span>
    </button>
  )
}
