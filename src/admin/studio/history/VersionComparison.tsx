/*
 * Loads one version's content and lists how it differs from what the editor holds now. The content
 * goes through `diffBuilderData`, and each difference is shown according to its area: drawings
 * side by side, goals and created cards by title, the rest with colour swatches. The list follows
 * `content`, so it changes while the operator edits, without loading the version again.
 */
import { useEffect, useMemo, useState } from 'react'
import { useReloadOnRefresh } from '#admin/cache/refresh.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { Button } from '#shell/kit/Button.tsx'
import { useScrollToElement } from '#shell/kit/scrollToElement.ts'
import { type BuilderDiff, diffBuilderData } from './diffBuilderData.ts'
import { SpriteDiffCanvas } from './SpriteDiffCanvas.tsx'
import { type BuilderVersion, versionContent } from './versions.ts'

const areaLabels: Readonly<Record<BuilderDiff['area'], string>> = {
  sprites: 'Desenho',
  cards: 'Carta',
  skins: 'Pelagem',
  farm: 'Fazenda',
  elements: 'Elemento / comportamento',
  missions: 'Meta',
  customCards: 'Carta criada',
}

/** Lists the differences between a version and the current content. */
export function VersionComparison({
  version,
  content,
  onClose,
}: {
  version: BuilderVersion
  content: BuilderContent
  onClose: () => void
}) {
  // Scroll to the comparison: the button that opens it may be far down the list of versions.
  const section = useScrollToElement<HTMLElement>(version.id)
  const [stored, setStored] = useState<BuilderContent | null>(null)
  const [hasFailed, setHasFailed] = useState(false)
  const [retries, setRetries] = useState(0)
  // Only a failed load is retried. Raising the counter runs the effect below again, since
  // `retries` is one of its dependencies.
  useReloadOnRefresh(() => hasFailed && setRetries(retries + 1))
  // biome-ignore lint/correctness/useExhaustiveDependencies: loads the version again after each retry
  useEffect(() => {
    // Clears the previous result first, so the differences of one version don't appear under
    // another's name, and a retry shows the loading text instead of the old error.
    setStored(null)
    setHasFailed(false)
    // Each run has its own flag, which the cleanup turns off. A slow response for a version that
    // is no longer shown is then ignored, even if it arrives after the newer one.
    let isWanted = true
    versionContent(version.id).then(
      (loaded) => isWanted && setStored(loaded),
      () => isWanted && setHasFailed(true),
    )
    return () => {
      isWanted = false
    }
  }, [version.id, retries])
  // Depends on `content` as well as `stored`, so an edit updates the list, while other renders
  // reuse the result. It is empty while loading, so the text for no differences also checks
  // `stored`.
  const differences = useMemo(() => (stored ? diffBuilderData(stored, content) : []), [stored, content])
  return (
    <section ref={section} className="grid scroll-mt-40 gap-3 rounded-2xl border border-primary bg-card p-4">
      <div className="flex items-center justify-between gap-3">
        <h4>"{version.name}" → editor atual</h4>
        <Button variant="ghost" size="icon" aria-label="Fechar comparação" onClick={onClose}>
          ×
        </Button>
      </div>
      {!stored && <p>{hasFailed ? 'Não foi possível carregar o histórico' : 'Carregando…'}</p>}
      {stored && differences.length === 0 && <p>Sem diferenças.</p>}
      {differences.map((difference) => {
        const { area, id, field } = difference
        if (area === 'sprites') {
          return (
            <SpriteChange
              key={`s ${id}`}
              id={id}
              before={stored?.sprites?.[id]}
              now={content.sprites?.[id]}
            />
          )
        }
        // For these areas `field` is the Portuguese title, which operators recognise more easily.
        // The id stands in when there is no title, as in the entry for a changed order.
        if (area === 'missions' || area === 'customCards') {
          return (
            <p key={`${area} ${id}`} className="text-sm">
              {areaLabels[area]} · {field ?? id}
            </p>
          )
        }
        return (
          <p
            key={`${area} ${id} ${field}`}
            className="flex flex-wrap items-center gap-1.5 text-sm wrap-anywhere"
          >
            {areaLabels[area]} · {id}
            {field && ` · ${field}`}: <Swatch colour={difference.from} /> → <Swatch colour={difference.to} />
          </p>
        )
      })}
    </section>
  )
}

/**
 * Only the current drawing gets a `comparison`, so the changed cells are outlined there and the
 * version's drawing stays unmarked.
 */
function SpriteChange({ id, before, now }: { id: string; before?: PixelSprite; now?: PixelSprite }) {
  return (
    <div>
      <p className="text-sm">Desenho · {id} (vermelho = pixels alterados)</p>
      <div className="mt-2 flex flex-wrap gap-4">
        <figure>
          <SpriteDiffCanvas sprite={before} />
          <figcaption className="text-center text-sm text-muted">Versão</figcaption>
        </figure>
        <figure>
          <SpriteDiffCanvas sprite={now} comparison={before} />
          <figcaption className="text-center text-sm text-muted">Atual</figcaption>
        </figure>
      </div>
    </div>
  )
}

function Swatch({ colour }: { colour?: string }) {
  // No colour means that this side sets none for the field, which is shown as "original" instead
  // of an empty square.
  if (!colour) return <span>original</span>
  return <span title={colour} className="inline-block size-4 rounded border" style={{ background: colour }} />
}
