/*
 * Shows one finished picture in a dialog over the game, with buttons for saving it, copying it and
 * copying the challenge text. Saving reports to `onShared` at once, while both copy buttons pass
 * their running operation to `copy`, which waits for the answer, shows it in the status line and
 * reports only a success. The picture and the text come ready from the caller, so nothing is drawn
 * or worded again here.
 */
import { useState } from 'react'
import { createPortal } from 'react-dom'
import { gameSection } from '#game/kit/gameSection.ts'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { useModal } from '#game/kit/useModal.ts'
import { copyText } from '#shell/clipboard.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { saveFile } from '#shell/saveFile.ts'
import { copyPicture, type ShareImage } from './sharePicture.ts'
import { shareWords } from './shareWords.data.ts'

/**
 * The last three keys are the values of `status`, which selects the message directly.
 */
const texts = {
  picture: trilingual('Resultado da partida', 'Match result', 'Resultado de la partida'),
  save: trilingual('Salvar imagem', 'Save image', 'Guardar imagen'),
  copyImage: trilingual('Copiar imagem', 'Copy image', 'Copiar imagen'),
  copyText: trilingual('Copiar desafio', 'Copy challenge', 'Copiar desafío'),
  imageCopied: trilingual('Imagem copiada', 'Image copied', 'Imagen copiada'),
  textCopied: trilingual('Desafio copiado', 'Challenge copied', 'Desafío copiado'),
  refused: trilingual(
    'O navegador não permitiu copiar. Você pode salvar a imagem.',
    'The browser did not allow copying. You can save the image.',
    'El navegador no permitió copiar. Puedes guardar la imagen.',
  ),
}

interface SharePreviewProps {
  image: ShareImage
  text: string
  /** Called whenever the player has saved or copied something. */
  onShared: () => void
  onClose: () => void
}

/** Lets the player save or copy the picture if the page isn't allowed to open a share sheet. */
export function SharePreview({ image, text, onShared, onClose }: SharePreviewProps) {
  const { tr } = useI18n()
  const dialog = useModal<HTMLDivElement>(onClose)
  // Holds the latest copy result until another copy replaces it. Saving leaves it unchanged.
  const [status, setStatus] = useState<'imageCopied' | 'textCopied' | 'refused' | null>(null)

  // Takes a promise that the click handler has already started. Browsers tie clipboard access to a
  // user's action, so the copying has to begin during the click and not after an `await`.
  async function copy(copying: Promise<boolean>, done: 'imageCopied' | 'textCopied') {
    const isCopied = await copying
    setStatus(isCopied ? done : 'refused')
    // A refused copy shares nothing and must not count. Several successful copies are reported one
    // by one.
    if (isCopied) onShared()
  }
  return createPortal(
    <div className="zorbo-dialog-layer zorbo-share-layer zorbo-arcade-bg" {...useClickOutside(onClose)}>
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-label={tr(shareWords.share)}
        tabIndex={-1}
        className="zorbo-share-preview"
        {...useClickOutside(onClose)}
      >
        <img src={image.url} alt={tr(texts.picture)} />
        <div className="zorbo-share-actions">
          <button
            type="button"
            data-autofocus=""
            className="zorbo-settings-button"
            onClick={() => {
              // Nothing is awaited here, so a save counts as soon as it has been started, and no
              // status text follows.
              saveFile(image.file)
              onShared()
            }}
          >
            {tr(texts.save)}
          </button>
          <button
            type="button"
            className="zorbo-settings-button"
            onClick={() => copy(copyPicture(image.file), 'imageCopied')}
          >
            {tr(texts.copyImage)}
          </button>
          <button
            type="button"
            className="zorbo-settings-button"
            onClick={() => copy(copyText(text), 'textCopied')}
          >
            {tr(texts.copyText)}
          </button>
          <p role="status">{status && tr(texts[status])}</p>
          <button type="button" className="zorbo-settings-button" onClick={onClose}>
            {tr(shareWords.close)}
          </button>
        </div>
      </div>
    </div>,
    gameSection(),
  )
}
