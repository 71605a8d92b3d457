/*
 * Lets a player submit a finished run under a nickname, or explains why the run doesn't count.
 * RankingSubmitForm first rules out runs that can't be ranked and then shows NameForm, which
 * passes the run to joinRanking. That either reports the new entry, returns a problem for the
 * player to resolve, or hands back the key of a queued result. The key replaces the form with a
 * note until useQueuedResult learns the outcome. A refusal brings the form back with a message.
 */
import { type FormEvent, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import {
  type JoiningRun,
  type JoinProblem,
  joinRanking,
  readNickname,
} from '#game/account/ranking/joinRanking.ts'
import { newDeletionToken } from '#game/account/ranking/scoreSubmissionOf.ts'
import { useQueuedResult } from '#game/account/ranking/useQueuedResult.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { sanitizeNickname } from '#game/model/requests/nickname.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

const texts = {
  heading: trilingual('Você entrou para o ranking?', 'Did you make the ranking?', '¿Entraste al ranking?'),
  name: trilingual('Digite seu nome', 'Enter your name', 'Escribe tu nombre'),
  join: trilingual('Entrar no ranking', 'Join ranking', 'Entrar al ranking'),
  builder: trilingual(
    'Partida casual com elementos do Construtor: progresso salvo, mas fora do ranking.',
    "Casual run with Builder elements: progress saved, but it doesn't count for the ranking.",
    'Partida casual con elementos del Constructor: progreso guardado, pero fuera del ranking.',
  ),
  relics: trilingual(
    'Partida casual com relíquias: cenouras, gemas, conquistas e recordes pessoais foram salvos, mas o resultado não conta para o ranking.',
    "Casual run with relics: carrots, gems, achievements and personal bests were saved, but this result doesn't count for the ranking.",
    'Partida casual con reliquias: zanahorias, gemas, logros y récords personales se guardaron, pero el resultado no cuenta para el ranking.',
  ),
  saved: trilingual('Pontuação salva!', 'Score saved!', '¡Puntuación guardada!'),
  sentLater: trilingual(
    'Ela será enviada ao ranking assim que a internet voltar.',
    "It will be sent to the ranking as soon as you're back online.",
    'Se enviará al ranking en cuanto vuelva internet.',
  ),
}

/**
 * The keys are the problems that joinRanking can return. The satisfies clause makes a problem
 * without a text a type error.
 */
const problems = {
  ticket: trilingual(
    'Esta partida não tinha uma ficha reservada. Seu progresso está salvo no aparelho; conecte-se para reservar fichas para as próximas partidas.',
    'This run had no reserved ticket. Your progress is saved locally; connect to reserve tickets for future runs.',
    'Esta partida no tenía ficha reservada. Tu progreso está guardado; conéctate para reservar fichas para próximas partidas.',
  ),
  relics: trilingual(
    'Partidas com relíquias não contam para o ranking.',
    "Runs with relics don't count for the ranking.",
    'Las partidas con reliquias no cuentan para el ranking.',
  ),
  name: trilingual(
    'Nome não permitido. Escolha outro apelido.',
    'Name not allowed. Please choose another nickname.',
    'Nombre no permitido. Elige otro apodo.',
  ),
  invalid: trilingual(
    'Não foi possível validar este resultado.',
    "This result couldn't be validated.",
    'No se pudo validar este resultado.',
  ),
  full: trilingual(
    'Você está sem conexão, e não há espaço no aparelho para salvar a pontuação. Tente de novo quando a internet voltar.',
    'You’re offline, and there isn’t enough space on this device to save your score. Try again once you’re back online.',
    'No tienes conexión, y no hay espacio en el dispositivo para guardar la puntuación. Inténtalo de nuevo cuando vuelva internet.',
  ),
} satisfies Record<JoinProblem, LocalizedString>

interface RankingSubmitFormProps extends JoiningRun {
  /** Called once the ranking has accepted the result. */
  onDone: (id: string, position: number) => void
}

/** The form that submits a finished run to the ranking, or a note that explains why it can't be submitted. */
export function RankingSubmitForm(props: RankingSubmitFormProps) {
  const { tr } = useI18n()
  const { stats, cards, appearance } = props
  // Set while the result waits in the queue, and null while the form is shown.
  const [queuedKey, setQueuedKey] = useState<string | null>(null)
  // Kept here and not in NameForm, which is unmounted while a result is queued. After a refusal,
  // the newly mounted form could not otherwise show the message.
  const [problem, setProblem] = useState<JoinProblem | null>(null)
  // Hooks must run in the same order on every render, so this call has to stay above the early
  // returns.
  useQueuedResult(queuedKey, {
    onAccepted: props.onDone,
    // Clearing the key mounts a new NameForm, which also creates a new deletion token for the next
    // attempt.
    onRefused: () => {
      setQueuedKey(null)
      setProblem('invalid')
    },
  })

  // The relics recorded with the run take precedence, even if that list is empty. Only without
  // such a record does a run with cards fall back to the relics that are active now, and a run
  // without cards counts as having none.
  const relics = appearance?.relics ?? (cards ? activeRelics() : [])
  // A run below one metre, such as 0.5, gets neither a form nor a note. The checks that follow go
  // from the run's own limits to the state of its submission, so a run with Builder elements shows
  // that note even if it also has relics.
  if (stats.height < 1) return null
  if (appearance?.custom) return <Note>{tr(texts.builder)}</Note>
  if (relics.length > 0) return <Note>{tr(texts.relics)}</Note>
  if (queuedKey) {
    return (
      <Note>
        <b className="block">{tr(texts.saved)}</b>
        {tr(texts.sentLater)}
      </Note>
    )
  }
  return <NameForm run={props} problem={problem} onProblem={setProblem} onQueued={setQueuedKey} />
}

function Note({ children }: { children: ReactNode }) {
  return (
    <div role="status" className="flex gap-2 rounded-2xl bg-soft p-3 text-left text-sm">
      <GoalIcon kind="trophy" size={20} />
      <p>{children}</p>
    </div>
  )
}

/**
 * Holds the nickname and the busy state of one submission, while the problem and the queue key go
 * up to the parent because they must outlive this form.
 */
function NameForm({
  run,
  problem,
  onProblem,
  onQueued,
}: {
  run: RankingSubmitFormProps
  problem: JoinProblem | null
  onProblem: (problem: JoinProblem | null) => void
  onQueued: (key: string) => void
}) {
  const { tr } = useI18n()
  // Passes the function itself, so the stored nickname is read once on mounting and not on each
  // render.
  const [name, setName] = useState(readNickname)
  const [isBusy, setIsBusy] = useState(false)
  // Created once per mounted form, so each retry carries the same token. If the server stored a
  // run but its response was lost, the second attempt can be recognized as the same submission.
  const [deletionToken] = useState(newDeletionToken)
  const form = useRef<HTMLFormElement>(null)
  // The cleanup of a layout effect runs before React removes the form from the page. In a normal
  // effect it could run after the removal, when the focus has already been lost and the check
  // below would fail.
  useLayoutEffect(() => {
    // Captured now, because the ref may already be cleared when the cleanup runs.
    const element = form.current
    return () => {
      // When the focused form disappears, moves the focus to "Play again".
      if (!element?.contains(document.activeElement)) return
      // Finds nothing if the form is used outside a results card, and the focus is then left
      // alone.
      const next = element.closest('.zorbo-results-card')?.querySelector<HTMLElement>('.zorbo-play-btn')
      next?.focus({ preventScroll: true })
    }
  }, [])
  // A submission may wait long for its ticket or response, and the parent may pass a new callback
  // meanwhile. The ref lets the pending call reach the latest one, and still works after the form
  // is unmounted.
  const latestOnDone = useRef(run.onDone)
  useEffect(() => {
    latestOnDone.current = run.onDone
  })

  async function send(event: FormEvent) {
    // Keeps the browser from submitting the form itself, which would reload the page.
    event.preventDefault()
    // Trims the ends and collapses inner whitespace, so "  Ana   Maria " becomes "Ana Maria".
    const nickname = name.trim().replace(/\s+/g, ' ')
    // The busy check is needed because the button is then only marked with aria-disabled and can
    // still submit, as can the Enter key. Really disabling it could take the focus away from a
    // keyboard user.
    if (!nickname || isBusy) return
    setIsBusy(true)
    // Removes the old message first, so that the same problem occurring twice appears as a new
    // alert.
    onProblem(null)
    // Resolves with a problem, or with null if there is nothing for the player to correct. In the
    // queued case, onQueued makes the parent replace this form with the note.
    const problem = await joinRanking(run, nickname, deletionToken, {
      onJoined: (id, position) => latestOnDone.current(id, position),
      onQueued,
    })
    onProblem(problem)
    // After a success, the form stays disabled: there is nothing left to do.
    if (problem) setIsBusy(false)
  }

  // Each edit passes through sanitizeNickname, so the field shows the filtered name at once. A
  // name of spaces alone disables the button.
  return (
    <form ref={form} onSubmit={send} className="w-full text-left">
      <p className="flex items-center gap-1.5 text-sm font-bold">
        <GoalIcon kind="trophy" size={18} />
        {tr(texts.heading)}
      </p>
      <div className="mt-1.5 flex flex-wrap gap-2">
        <input
          value={name}
          aria-label={tr(texts.name)}
          placeholder={tr(texts.name)}
          autoComplete="nickname"
          enterKeyHint="send"
          className="min-h-11 min-w-0 flex-[99_1_10rem] rounded-xl border bg-background px-3 text-base"
          onChange={(event) => setName(sanitizeNickname(event.target.value))}
        />
        <button
          type="submit"
          disabled={name.trim() === ''}
          aria-disabled={isBusy}
          // The minimum width keeps the button from shrinking while it is busy.
          className="min-h-11 min-w-35 grow rounded-xl bg-primary px-3 text-sm font-bold text-on-primary transition hover:bg-primary-strong disabled:opacity-50 aria-disabled:opacity-50"
        >
          {isBusy ? '…' : tr(texts.join)}
        </button>
      </div>
      {problem && (
        <p role="alert" className="mt-1.5 text-sm font-semibold text-rating-1">
          {tr(problems[problem])}
        </p>
      )}
    </form>
  )
}
