import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { ItemArt } from './ItemArt.tsx'
import { TrailPreview } from './TrailPreview.tsx'

/** What to draw: an outfit, a fur, a trail, or any other item that can be shown alone. */
export type CatalogArtKind = 'skin' | 'color' | 'trail' | (string & {})

interface CatalogArtProps {
  kind: CatalogArtKind
  id: string
  /** Whether to draw pixel art. By default, the hero is smooth, and everything else has the game's current style. */
  pixel?: boolean
  /** In CSS pixels. */
  size?: number
}

/** The picture of any entry of the catalog. */
export function CatalogArt({ kind, id, pixel, size = 56 }: CatalogArtProps) {
  const avatar = { size, style: pixel ? 'pixel' : null, framed: true }
  if (kind === 'skin') return <ZorboAvatar {...avatar} skin={id} fur={null} />
  if (kind === 'color') return <ZorboAvatar {...avatar} fur={id} />
  if (kind !== 'trail') return <ItemArt id={id} size={size} pixel={pixel} />
  return (
    <div style={{ width: 1.6 * size }}>
      <TrailPreview id={id} pixel={pixel} />
    </div>
  )
}
