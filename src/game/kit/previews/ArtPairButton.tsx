import { CatalogArt, type CatalogArtKind } from './CatalogArt.tsx'

interface ArtPairButtonProps {
  kind: CatalogArtKind
  id: string
  /** Size of each picture, in CSS pixels. */
  size?: number
  onOpen?: () => void
}

/** A catalog entry in both styles, side by side. Pressing it opens a larger view. */
export function ArtPairButton({ kind, id, size = 44, onOpen }: ArtPairButtonProps) {
  return (
    <button
      type="button"
      aria-label="Ver ampliado"
      title="Ver ampliado"
      className="adm-art-pair inline-flex items-end gap-2 rounded-lg"
      onClick={(event) => {
        // Keeps the press from also triggering a row or label around the button.
        event.preventDefault()
        event.stopPropagation()
        onOpen?.()
      }}
    >
      {[false, true].map((pixel) => (
        <span key={String(pixel)} className="flex flex-col items-center gap-0.5 text-[0.6875rem] text-muted">
          <CatalogArt kind={kind} id={id} pixel={pixel} size={size} />
          {pixel ? 'Pixel' : 'Vetor'}
        </span>
      ))}
    </button>
  )
}
