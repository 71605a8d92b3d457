import { Trash2 } from 'lucide-react'
import { useState } from 'react'
import { deleteGameData } from '#game/account/cloud/deleteGameData.ts'
import { currentUserId } from '#game/account/session/signedIn.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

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

/** The confirmation prompt. `account` is the account that would be deleted too; null if nobody is signed in. */
interface Question {
  account: string | null
}

/**
 * A button that deletes the progress on this device, or the whole account if the player is signed in. Asks for
 * confirmation first.
 */
export function DeleteGameData() {
  const { tr } = useI18n()
  /**
   * Undefined until the question is first shown, `asking` while the game checks who is signed in, and null after the
   * player cancels, so that the button gets the focus back.
   */
  const [question, setQuestion] = useState<'asking' | Question | null>()
  const [isBusy, setIsBusy] = useState(false)
  const [hasFailed, setHasFailed] = useState(false)

  async function ask() {
    setHasFailed(false)
    setQuestion('asking')
    const account = await currentUserId()
    setQuestion((asked) => asked && { account })
  }
  async function confirm(asked: Question) {
    setIsBusy(true)
    setHasFailed(false)
    const account = await currentUserId()
    if (account && account !== asked.account) {
      // Somebody has signed in from another tab since the question was asked. Asks again, because their account would
      // be deleted too.
      setQuestion({ account })
      setIsBusy(false)
      return
    }
    try {
      await deleteGameData(asked)
    } catch {
      setIsBusy(false)
      setHasFailed(true)
    }
  }
  if (!question) {
    return (
      <button
        ref={question === null ? takeFocus : undefined}
        type="button"
        className="zorbo-settings-button text-rating-1"
        onClick={ask}
      >
        <Trash2 aria-hidden size={17} />
        {tr(texts.title)}
      </button>
    )
  }
  const isKnown = question !== 'asking'
  const { question: title, explanation } = texts[isKnown && question.account ? 'account' : 'device']
  return (
    <div role="alertdialog" aria-label={tr(texts.title)} className="rounded-xl border border-rating-1 p-3">
      <p className="font-bold">{tr(title)}</p>
      <p className="mt-1 text-sm text-muted">{tr(explanation)}</p>
      {hasFailed && (
        <p role="alert" className="mt-2 text-sm font-semibold text-rating-1">
          {tr(texts.failed)}
        </p>
      )}
      <div className="mt-3 grid grid-cols-2 gap-2">
        <button
          ref={takeFocus}
          type="button"
          className="zorbo-settings-button"
          disabled={isBusy}
          onClick={() => setQuestion(null)}
        >
          {tr(texts.cancel)}
        </button>
        <button
          type="button"
          className="zorbo-settings-button bg-rating-1! text-background"
          disabled={isBusy || !isKnown}
          onClick={() => isKnown && confirm(question)}
        >
          {isBusy ? '…' : tr(texts.delete)}
        </button>
      </div>
    </div>
  )
}

/** Focuses the new button, which also scrolls it into view. The button that was pressed is gone. */
function takeFocus(button: HTMLButtonElement | null): void {
  button?.focus()
}
