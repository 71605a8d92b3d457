/*
 * Shows one catalog entry's art twice in a dialog, as vector and as pixel art, with trails drawn
 * smaller than the other kinds.
 */
import { Dialog } from '#admin/kit/Dialog.tsx'
import { CatalogArt, type CatalogArtKind } from '#game/kit/previews/CatalogArt.tsx'

/**
 * The art to enlarge. `kind` and `id` select the drawing, and `name` becomes the dialog's title.
 */
export interface ZoomTarget {
  kind: CatalogArtKind
  id: string
  name: string
}

/** Shows an entry's art enlarged, in both styles. */
export function ArtZoomDialog({ target, onClose }: { target: ZoomTarget; onClose: () => void }) {
  return (
    <Dialog onClose={onClose} title={target.name} className="max-w-xl">
      <div className="mt-4 flex flex-wrap justify-center gap-6">
        {[false, true].map((pixel) => (
          <figure key={String(pixel)} className="grid justify-items-center gap-2">
            <CatalogArt {...target} pixel={pixel} size={target.kind === 'trail' ? 150 : 220} />
            <figcaption className="text-sm text-muted">{pixel ? 'Pixel Art' : 'Vetor'}</figcaption>
          </figure>
        ))}
      </div>
    </Dialog>
  )
}
