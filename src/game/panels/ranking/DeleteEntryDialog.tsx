/*
 * Asks the player to confirm that their ranking entry should be deleted, and then deletes it
 * through the given board. The dialog starts by asking, switches to deleting while the request
 * runs, and either closes or shows an error. After an error the same button tries again, so the
 * states can repeat until the deletion succeeds or the player cancels.
 */
import { useState } from 'react'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { takeLostFocus } from '#game/kit/takeLostFocus.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import type { RankingBoard } from './rankingBoard.ts'

const texts = {
  name: trilingual('Excluir registro', 'Delete record', 'Eliminar registro'),
  question: trilingual(
    'Excluir seu registro do ranking?',
    'Delete your ranking record?',
    '¿Eliminar tu registro del ranking?',
  ),
  note: trilingual(
    'Não é possível desfazer. Seu progresso local permanece.',
    'This cannot be undone. Local progress is kept.',
    'No se puede deshacer. El progreso local permanece.',
  ),
  failed: trilingual(
    'Não foi possível excluir. Tente novamente.',
    'Could not delete. Try again.',
    'No se pudo eliminar. Inténtalo de nuevo.',
  ),
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  delete: trilingual('Excluir', 'Delete', 'Eliminar'),
}

interface DeleteEntryDialogProps {
  /**
   * Sends the deletion. The dialog itself changes no list of entries.
   */
  board: RankingBoard
  id: string
  onClose: () => void
}

export function DeleteEntryDialog({ board, id, onClose }: DeleteEntryDialogProps) {
  const { tr } = useI18n()
  const [state, setState] = useState<'asks' | 'deletes' | 'failed'>('asks')
  // Disables both buttons, so a second press can't send the same deletion again.
  const isDeleting = state === 'deletes'

  async function remove() {
    // Also removes the error of an earlier attempt, since that is shown only in the failed state.
    setState('deletes')
    // Relies on delete resolving to a false value when it fails. After a success no state is set,
    // because the parent is expected to take the dialog away.
    if (await board.delete(id)) onClose()
    else setState('failed')
  }
  return (
    <GameDialog title={tr(texts.question)} onClose={onClose}>
      <div role="alertdialog" aria-label={tr(texts.name)}>
        <p className="text-sm text-muted">{tr(texts.note)}</p>
        {state === 'failed' && (
          <p role="alert" className="mt-2 text-sm font-semibold text-rating-1">
            {tr(texts.failed)}
          </p>
        )}
        <div className="mt-4 grid grid-cols-2 gap-2">
          <button type="button" className="zorbo-settings-button" disabled={isDeleting} onClick={onClose}>
            {tr(texts.cancel)}
          </button>
          <button
            // While it was disabled, the button lost the focus.
            ref={state === 'failed' ? takeLostFocus : null}
            type="button"
            className="zorbo-settings-button zorbo-danger"
            disabled={isDeleting}
            onClick={remove}
          >
            {isDeleting ? '…' : tr(texts.delete)}
          </button>
        </div>
      </div>
    </GameDialog>
  )
}
