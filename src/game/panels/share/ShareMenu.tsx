/*
 * Shows the two pictures of a run in a dialog and shares the one that is pressed. `useShareImages`
 * supplies the pictures, and a press takes one through `share` to `sharePicture`, whose outcome
 * decides whether to celebrate, show a status text or open `SharePreview`. The parent holds
 * `isSharing` and `isLeaving`, so closing can end the sharing state while a share is still
 * pending. Because such a share may finish late, `useIsOpen` tells `share` whether this menu may
 * still change anything. `MenuFrame` draws the dialog around the content, either in place or over
 * the game.
 */
import { Check } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { celebrate } from '#game/kit/celebrate.ts'
import { gameSection } from '#game/kit/gameSection.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { useModal } from '#game/kit/useModal.ts'
import { recordAchievementCounters } from '#game/model/achievements/record.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { challengeText } from './challengeText.ts'
import { SharePreview } from './SharePreview.tsx'
import { type ShareFormat, type ShareImage, shareFormats, sharePicture } from './sharePicture.ts'
import { shareWords } from './shareWords.data.ts'
import { type SharedRun, useShareImages } from './useShareImages.ts'

/**
 * The keys `saved` and `savedAndCopied` equal the outcomes that `share` stores in `result`, which
 * the status line uses to look up its text.
 */
const texts = {
  sharing: trilingual('Compartilhando…', 'Sharing…', 'Compartiendo…'),
  failed: trilingual(
    'Não foi possível preparar a imagem. Feche e tente novamente.',
    'Could not prepare the image. Close and try again.',
    'No se pudo preparar la imagen. Cierra e inténtalo de nuevo.',
  ),
  saved: trilingual('Imagem baixada', 'Image downloaded', 'Imagen descargada'),
  savedAndCopied: trilingual(
    'Imagem baixada · desafio copiado',
    'Image downloaded · challenge copied',
    'Imagen descargada · desafío copiado',
  ),
}

/**
 * `satisfies` makes the compiler demand an entry for each `ShareFormat`, while `as const` keeps
 * the event names as literal types.
 */
const formats = {
  vertical: { caption: 'Vertical', event: 'zorbo_share_story' },
  horizontal: { caption: 'Horizontal', event: 'zorbo_share_horizontal' },
} as const satisfies Record<ShareFormat, object>

interface ShareMenuProps {
  run: SharedRun
  coversGame: boolean
  /**
   * True while the menu fades out. It is still mounted then, but `useIsOpen` already counts it as
   * closed.
   */
  isLeaving: boolean
  isSharing: boolean
  onSharing: (isSharing: boolean) => void
  onClose: () => void
}

/** Shows the two pictures of a run. Pressing one of them shares it. */
export function ShareMenu({ run, coversGame, isLeaving, isSharing, onSharing, onClose }: ShareMenuProps) {
  const { tr } = useI18n()
  const { images, hasFailed } = useShareImages(run)
  // Stays null after a cancelled share or one that leads to the preview, so the status line then
  // shows no success text.
  const [result, setResult] = useState<'saved' | 'savedAndCopied' | null>(null)
  const [preview, setPreview] = useState<ShareImage | null>(null)
  const isOpen = useIsOpen(isLeaving)
  const pressed = useRef<HTMLButtonElement>(null)
  // Restores the focus, which the button lost while it was disabled.
  useEffect(() => {
    // Takes the focus back only if nothing else has received it. On the first render `pressed` is
    // still null, so opening the menu moves no focus here.
    if (!isSharing && document.activeElement === document.body) pressed.current?.focus()
  }, [isSharing])
  const text = challengeText(run.stats, run.lang, run.place)

  async function share(format: ShareFormat) {
    const image = images[format]
    // A picture is absent until it has been made, and stays absent if that failed.
    if (!image || isSharing) return
    onSharing(true)
    setResult(null)
    trackEvent(formats[format].event)
    // `finally` also ends the sharing state when the share fails with an error. The check matters
    // because the flag belongs to the parent: if this menu was closed and a new one is already
    // sharing, a late result must not enable the new menu's buttons.
    const outcome = await sharePicture(image, text).finally(() => isOpen() && onSharing(false))
    // Runs before the check for a closed menu, so that a share completed after closing still
    // counts. With `preview`, nothing has been shared yet, and the preview celebrates by itself
    // through `onShared`.
    if (outcome !== 'cancelled' && outcome !== 'preview') celebrateShare()
    if (!isOpen()) return
    if (outcome === 'preview') setPreview(image)
    if (outcome === 'saved' || outcome === 'savedAndCopied') setResult(outcome)
  }

  return (
    <MenuFrame coversGame={coversGame} isLeaving={isLeaving} onClose={onClose}>
      <div className="zorbo-share-formats">
        {shareFormats.map((format) => (
          <button
            key={format}
            type="button"
            data-format={format}
            className="zorbo-share-format"
            aria-label={`${tr(shareWords.share)}: ${formats[format].caption}`}
            disabled={!images[format] || isSharing}
            onClick={({ currentTarget }) => {
              // Has to be remembered before `share` disables the button, because the focus returns
              // to it afterwards.
              pressed.current = currentTarget
              share(format)
            }}
          >
            <span className="zorbo-share-picture">
              {images[format] ? (
                <img src={images[format].url} alt="" />
              ) : (
                !hasFailed && <span className="zorbo-share-spinner" />
              )}
            </span>
            {formats[format].caption}
          </button>
        ))}
      </div>
      <p role="status" className="zorbo-share-status">
        {isSharing && tr(texts.sharing)}
        {!isSharing && result && (
          <>
            <Check aria-hidden size={16} />
            {tr(texts[result])}
          </>
        )}
        {!isSharing && !result && hasFailed && tr(texts.failed)}
      </p>
      {preview && (
        <SharePreview
          image={preview}
          text={text}
          onShared={celebrateShare}
          onClose={() => setPreview(null)}
        />
      )}
    </MenuFrame>
  )
}

/** Returns a function that checks whether the menu is still open. A share sheet may close long after the menu. */
function useIsOpen(isLeaving: boolean): () => boolean {
  // A ref instead of state, because `share` continues after an `await` with the values of an old
  // render and still has to see the current one.
  const isOpen = useRef(true)
  useEffect(() => {
    isOpen.current = !isLeaving
    return () => {
      // Covers unmounting. When the effect merely runs again, its next line sets the value anew.
      isOpen.current = false
    }
  }, [isLeaving])
  return () => isOpen.current
}

/**
 * Used by both the menu and the preview, so that a share has the same effect wherever it happens.
 */
function celebrateShare(): void {
  recordAchievementCounters({ shares: 1 })
  celebrate('share')
}

interface MenuFrameProps {
  coversGame: boolean
  isLeaving: boolean
  onClose: () => void
  children: ReactNode
}

function MenuFrame({ coversGame, isLeaving, onClose, children }: MenuFrameProps) {
  const { tr } = useI18n()
  const panel = useModal<HTMLDivElement>(onClose, { keepsFocus: coversGame })
  // The handlers are used only on the layer that covers the game, but the hook has to run in both
  // cases, since React needs the same hooks in each render.
  const beside = useClickOutside(onClose)
  // Goes to the outermost element, which is the layer if there is one and otherwise the panel, so
  // the fade is never applied twice.
  const leaving = isLeaving ? 'zorbo-fade-leave' : ''
  const menu = (
    <div
      ref={panel}
      role="dialog"
      aria-modal={coversGame || undefined}
      aria-label={tr(shareWords.share)}
      tabIndex={-1}
      className={`zorbo-dialog zorbo-share-panel ${coversGame ? '' : leaving}`}
    >
      <header className="zorbo-dialog-header">
        <UiIcon kind="share" size={18} />
        <h2>{tr(shareWords.share)}</h2>
        <button type="button" data-autofocus="" aria-label={tr(shareWords.close)} onClick={onClose}>
          <UiIcon kind="close" size={16} />
        </button>
      </header>
      <div className="zorbo-dialog-body">{children}</div>
    </div>
  )
  if (!coversGame) return menu
  // The portal moves the layer out of the button's `span` and into the game's section.
  return createPortal(
    <div className={`zorbo-dialog-layer zorbo-share-layer zorbo-arcade-bg ${leaving}`} {...beside}>
      {menu}
    </div>,
    gameSection(),
  )
}
