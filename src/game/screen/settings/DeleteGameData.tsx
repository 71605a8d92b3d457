/*
 * Lets the player delete the progress on the device or the whole account, after a confirmation.
 * The state is in the shared `deletion` observable instead of the component, so a deletion goes on
 * and stays visible if the settings close and open again. It is undefined at first, null after
 * cancelling, and otherwise an object with the account in question and the status. Pressing the
 * first button asks, and pressing Delete confirms for exactly the account that was shown.
 */
import { Trash2 } from 'lucide-react'
import { useEffect } from 'react'
import {
  askBeforeDeletion,
  confirmDeletion,
  deletion,
  forgetQuestion,
} from '#game/account/cloud/deleteGameData.ts'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { trilingual } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'

/**
 * `device` and `account` are the two versions of the question. They promise different things, so
 * the one shown has to match what will be deleted.
 */
const texts = {
  title: trilingual('Excluir dados do jogo', 'Delete game data', 'Eliminar datos del juego'),
  device: {
    question: trilingual('Excluir todo o progresso?', 'Delete all progress?', '¿Eliminar todo el progreso?'),
    explanation: trilingual(
      'Cenouras, gemas, roupas, relíquias, conquistas e recordes deste aparelho serão apagados. A conta e o ranking, não. Não é possível desfazer.',
      'The carrots, gems, outfits, relics, achievements and records on this device will be erased. Your account and the ranking will not. This cannot be undone.',
      'Se borrarán las zanahorias, gemas, trajes, reliquias, logros y récords de este dispositivo. La cuenta y el ranking, no. No se puede deshacer.',
    ),
  },
  account: {
    question: trilingual(
      'Excluir conta e todos os dados?',
      'Delete account and all data?',
      '¿Eliminar la cuenta y todos los datos?',
    ),
    explanation: trilingual(
      'A conta e todo o progresso (cenouras, gemas, roupas e conquistas), inclusive o que está salvo na nuvem, serão excluídos para sempre. O ranking público não será apagado.',
      'Your account and all its progress (carrots, gems, outfits and achievements), including the cloud save, will be deleted for good. The public ranking will not be erased.',
      'La cuenta y todo su progreso (zanahorias, gemas, trajes y logros), incluido lo guardado en la nube, se eliminarán para siempre. El ranking público no se borrará.',
    ),
  },
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  delete: trilingual('Excluir', 'Delete', 'Eliminar'),
  failed: trilingual(
    'Não foi possível concluir a exclusão. Conecte-se e tente novamente.',
    'Could not finish deletion. Connect and try again.',
    'No se pudo completar. Conéctate e inténtalo otra vez.',
  ),
}

/**
 * A button that deletes the progress on this device, or the whole account if the player is signed in. Asks for
 * confirmation first.
 */
export function DeleteGameData() {
  const { tr } = useI18n()
  const asked = useObservable(deletion)
  // The effect does nothing on mounting. It returns `forgetQuestion` as its cleanup, which runs
  // when the settings close.
  useEffect(() => forgetQuestion, [])
  // Covers both undefined and null. The difference matters for the focus: after Cancel the button
  // takes it back, but when the settings first open it does not.
  if (!asked) {
    return (
      <button
        ref={asked === null ? takeFocus : undefined}
        type="button"
        className="zorbo-settings-button text-rating-1"
        onClick={askBeforeDeletion}
      >
        <Trash2 aria-hidden size={17} />
        {tr(texts.title)}
      </button>
    )
  }
  // While `account` is undefined, the question for the device shows and Delete stays disabled.
  // Other values without an account, such as null, can be confirmed.
  const { account, status } = asked
  // Both buttons are disabled during a deletion, so it can be neither started twice nor dismissed.
  const isBusy = status === 'running'
  const { question, explanation } = texts[account ? 'account' : 'device']
  // A new question has no status and puts the focus on Cancel, so pressing Enter again deletes
  // nothing. Once there is a status, the box is scrolled into view instead. The account is handed
  // to `confirmDeletion`, which can then notice that somebody else has signed in since and ask
  // again.
  return (
    <div
      // When the settings open again, scrolls to the deletion that is running or has failed.
      ref={status && scrollToElement}
      role="alertdialog"
      aria-label={tr(texts.title)}
      className="rounded-xl border border-rating-1 p-3"
    >
      <p className="font-bold">{tr(question)}</p>
      <p className="mt-1 text-sm text-muted">{tr(explanation)}</p>
      {status === 'failed' && (
        <p role="alert" className="mt-2 text-sm font-semibold text-rating-1">
          {tr(texts.failed)}
        </p>
      )}
      <div className="mt-3 grid grid-cols-2 gap-2">
        <button
          ref={status ? undefined : takeFocus}
          type="button"
          className="zorbo-settings-button"
          disabled={isBusy}
          onClick={() => deletion.set(null)}
        >
          {tr(texts.cancel)}
        </button>
        <button
          type="button"
          className="zorbo-settings-button bg-rating-1! text-background"
          disabled={isBusy || account === undefined}
          onClick={() => account !== undefined && confirmDeletion(account)}
        >
          {isBusy ? '…' : tr(texts.delete)}
        </button>
      </div>
    </div>
  )
}

/** Focuses the new button, which also scrolls it into view. The button that was pressed is gone. */
function takeFocus(button: HTMLButtonElement | null): void {
  // React also calls a ref with null when the button goes away. The function is defined outside
  // the component so that it stays the same between renders. A new one each time would take the
  // focus again on each render.
  button?.focus()
}
