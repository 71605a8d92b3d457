/*
 * Shows a hero or a trail in a modal dialog whose picture follows the window size. The size is
 * read from the window as an external store, so a resize renders the dialog again. The close
 * button, the modal hook and the hook for outside clicks all receive the same `onClose`; the
 * dialog holds no open state itself, so the caller has to unmount it.
 */
import { useSyncExternalStore } from 'react'
import { createPortal } from 'react-dom'
import { gameSection } from '#game/kit/gameSection.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { useModal } from '#game/kit/useModal.ts'
import { clamp } from '#game/model/numbers.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { onWindow } from '#shell/onWindow.ts'
import { TrailPreview } from './TrailPreview.tsx'

/** What the hero wears in the picture. With null values, he has his natural look. */
export interface PreviewLook {
  skin: string | null
  fur: string | null
  /**
   * Passed on separately as `accessory`, the name that the avatar uses.
   */
  acc: string | null
  /**
   * Belongs to the hero's look. The `trail` prop of the dialog, in contrast, replaces the hero
   * altogether.
   */
  trail?: string | null
  relics?: readonly string[]
}

interface EnlargedPreviewProps {
  look: PreviewLook
  /** A trail to show instead of the look. */
  trail?: string | null
  onClose: () => void
}

const texts = {
  title: trilingual('Prévia ampliada', 'Enlarged preview', 'Vista ampliada'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
}

/** A look, or a trail, as large as the window allows. */
export function EnlargedPreview({ look, trail, onClose }: EnlargedPreviewProps) {
  const { tr } = useI18n()
  // The snapshot is a plain number, so a resize that leaves it unchanged causes no new render. The
  // 240 is used where there is no window, in server rendering and hydration.
  const size = useSyncExternalStore(onResize, fittingSize, () => 240)
  const dialog = useModal<HTMLDivElement>(onClose)
  // The portal moves only the DOM nodes. React events in the dialog still bubble to the component
  // that rendered it.
  return createPortal(
    <div
      ref={dialog}
      role="dialog"
      aria-modal="true"
      aria-label={tr(texts.title)}
      tabIndex={-1}
      className="zorbo-dialog-layer zorbo-arcade"
      {...useClickOutside(onClose)}
    >
      <div className="zorbo-dialog relative w-auto! p-5">
        <button
          type="button"
          data-autofocus=""
          aria-label={tr(texts.close)}
          className="zorbo-close-btn absolute top-1.5 right-1.5 z-1 grid size-11 place-items-center rounded-xl bg-card hover:bg-soft"
          onClick={onClose}
        >
          <UiIcon kind="close" size={16} />
        </button>
        {trail ? (
          <div style={{ width: size }}>
            <TrailPreview id={trail} square />
          </div>
        ) : (
          <div
            className="grid place-items-center"
            style={{
              width: size,
              height: Math.round(1.25 * size),
              background:
                'radial-gradient(closest-side, color-mix(in srgb, var(--primary) 30%, transparent), transparent)',
            }}
          >
            <ZorboAvatar {...look} accessory={look.acc} size={size} framed />
          </div>
        )}
      </div>
    </div>,
    gameSection(),
  )
}

function fittingSize(): number {
  // A window of 390 × 844 gives min(390, 692) − 70 = 320. One of 1000 × 800 gives 586, which is
  // cut to 380. The height counts less than fully because the hero's box is 1.25 times as high as
  // it is wide.
  return clamp(Math.min(window.innerWidth, 0.82 * window.innerHeight) - 70, 140, 380)
}

/**
 * Defined outside the component to keep its identity, since a new function on each render would
 * make React subscribe again each time.
 */
const onResize = (listener: () => void) => onWindow(['resize'], listener)
