/*
 * Chooses a prize's picture by testing its id against one group after another, where the first
 * match wins; an id that matches none is drawn as an item without the hero.
 */
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { skinIds } from '#game/model/catalog/skins.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { ItemArt } from './ItemArt.tsx'
import { TrailPrizeCanvas } from './TrailPrizeCanvas.tsx'

/** The picture of any prize, given its id. */
export function PrizePreview({ id, size = 56 }: { id: string; size?: number }) {
  // The default size of 56 is therefore unframed.
  const avatar = { size, framed: size > 80 }
  if (skinIds.has(id)) return <ZorboAvatar {...avatar} skin={id} fur={null} />
  if (isFurId(id)) return <ZorboAvatar {...avatar} fur={id} />
  if (isTrailId(id)) return <TrailPrizeCanvas id={id} size={size} />
  if (CATALOG.some((item) => item.id === id)) return <ZorboAvatar {...avatar} fur={null} accessory={id} />
  return <ItemArt id={id} size={size} />
}
