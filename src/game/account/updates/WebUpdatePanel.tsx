/*
 * Draws the browser's update panel as a function of the state from the update engine. The panel
 * keeps no state itself: a press goes to the engine, the engine's new state comes back through
 * `useUpdateState`, and three helpers turn it into a bar, a label and a message. A new phase
 * therefore has to be considered in each helper, as well as in the `busy` and `pulse` conditions.
 */
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { handleUpdateButtonPress, type UpdateState, useUpdateState } from '#shell/updates/updateEngine.ts'
import { UpdateProgressButton } from './UpdateProgressButton.tsx'
import { fill, updateTexts } from './updateTexts.ts'

/**
 * Placeholders in braces are filled in when the message is chosen. In `available`, `{v}` stands
 * directly after the word, so its value brings its own colon and space, or is empty.
 */
const texts = {
  get: trilingual('Baixar e atualizar', 'Download & update', 'Descargar y actualizar'),
  apply: trilingual('Aplicar agora', 'Apply now', 'Aplicar ahora'),
  available: trilingual(
    'Nova versão do jogo disponível{v}. Seu progresso continua.',
    'New game version available{v}. Your progress stays.',
    'Nueva versión del juego disponible{v}. Tu progreso sigue.',
  ),
  ready: trilingual(
    'A atualização do jogo está pronta.',
    'The game update is ready.',
    'La actualización del juego está lista.',
  ),
  failed: trilingual(
    'Não foi possível atualizar agora. Tente de novo.',
    "Couldn't update right now. Try again.",
    'No se pudo actualizar ahora. Inténtalo de nuevo.',
  ),
  saved: trilingual(
    'Jogo v{v} atualizado e disponível sem internet.',
    'Game v{v} is up to date and available offline.',
    'Juego v{v} actualizado y disponible sin internet.',
  ),
  saving: trilingual(
    'Jogo v{v} atualizado. Salvando para uso sem internet… {n}%',
    'Game v{v} is up to date. Saving for offline use… {n}%',
    'Juego v{v} actualizado. Guardando para uso sin internet… {n}%',
  ),
  current: trilingual(
    'Jogo v{v} sem atualização disponível.',
    'Game v{v} has no available update.',
    'Juego v{v} sin actualización disponible.',
  ),
}

/** Lets players in a browser check for a newer version of the game and switch to it. */
export function WebUpdatePanel() {
  const { tr } = useI18n()
  const state = useUpdateState()
  const { phase } = state
  const message = messageOf(state)
  // The button ignores presses during `checking` and `downloading`, and pulses when the next step
  // is up to the player.
  return (
    <div data-web-update={phase} className="zorbo-update-card">
      <UpdateProgressButton
        label={tr(labelOf(state))}
        progress={progressOf(state)}
        busy={phase === 'checking' || phase === 'downloading'}
        pulse={phase === 'available' || phase === 'ready'}
        onClick={handleUpdateButtonPress}
      />
      {message && <p role="status">{tr(message)}</p>}
    </div>
  )
}

/** Returns the progress in percent, or null to show no bar. */
function progressOf({ phase, pct }: UpdateState): number | null {
  // A download without a known percentage counts as 0, here and in the label, so the bar and the
  // text agree.
  if (phase === 'downloading') return pct ?? 0
  // 0 draws an empty bar, whereas null draws none.
  if (phase === 'checking') return 0
  return phase === 'ready' ? 100 : null
}

function labelOf({ phase, pct }: UpdateState): LocalizedString {
  if (phase === 'downloading') return fill(updateTexts.downloading, { n: pct ?? 0 })
  if (phase === 'checking') return updateTexts.checking
  if (phase === 'available') return texts.get
  if (phase === 'ready') return texts.apply
  // Phases not handled above, such as `current` and `offline`, offer a new check.
  return phase === 'error' ? updateTexts.retry : updateTexts.check
}

function messageOf({ phase, next, saved }: UpdateState): LocalizedString | null {
  const v = GAME_VERSION
  if (phase === 'available') {
    // The number is left out if it is unknown or equals the running version. With 1.4 running, a
    // next version of 1.5 gives ": v1.5", while 1.4 gives an empty text.
    const isKnown = next?.game && next.game !== v
    return fill(texts.available, { v: isKnown ? `: v${next.game}` : '' })
  }
  if (phase === 'ready') return texts.ready
  if (phase === 'error') return texts.failed
  if (phase === 'offline') return updateTexts.offline
  // The remaining phases, such as `checking` and `downloading`, have no message, because the
  // button's label already tells what happens.
  if (phase !== 'current') return null
  // `saved` is either a percentage or a flag. The type test comes first so that 0 reads as "0%"
  // and not as false, and 35 isn't taken for finished.
  if (typeof saved === 'number') return fill(texts.saving, { v, n: saved })
  return fill(saved ? texts.saved : texts.current, { v })
}
