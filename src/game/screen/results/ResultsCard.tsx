/*
 * Shows the outcome of a finished run: headline, height, score, one line of comparison with
 * earlier bests, statistics and placement. The values come from one `RunResults` object, while the
 * game context decides whether and how the card is shown. If the run was not placed yet, a form
 * offers to send it to the ranking and reports the resulting place back to the game together with
 * the run. The button at the end starts the next run.
 */
import type { ReactNode } from 'react'
import { Confetti } from '#game/kit/Confetti.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { storageFullText } from '#game/kit/notSaved.ts'
import { RunHero } from '#game/kit/previews/RunHero.tsx'
import { useAutoFocus } from '#game/kit/useAutoFocus.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { RankingSubmitForm } from '#game/panels/ranking/RankingSubmitForm.tsx'
import { SeasonResultLink } from '#game/panels/seasons/SeasonResultLink.tsx'
import { ShareButton } from '#game/panels/share/ShareButton.tsx'
import type { RunResults } from '#game/screen/control/gameState.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { OwnedCardChips } from '#game/screen/hud/OwnedCards.tsx'
import { RunStatsList } from '#game/screen/pause/RunStatsList.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/**
 * `short` and `ofBest` go around the number of missing metres, and together they must read as one
 * sentence in each language: "Only 40 m short of your best!"
 */
const texts = {
  record: trilingual('Novo recorde!', 'New record!', '¡Nuevo récord!'),
  end: trilingual('Fim da partida', 'Run complete', 'Fin de partida'),
  score: trilingual('Pontuação', 'Score', 'Puntuación'),
  bestHeight: trilingual('Novo recorde pessoal!', 'New personal best!', '¡Nuevo récord personal!'),
  bestScore: trilingual('Nova melhor pontuação!', 'New best score!', '¡Nueva mejor puntuación!'),
  short: trilingual('Faltaram só', 'Only', '¡Te faltaron solo'),
  ofBest: trilingual('m para o recorde!', 'm short of your best!', 'm para tu récord!'),
  placed: trilingual('Você ficou em', 'You placed', 'Quedaste en'),
  again: trilingual('Jogar novamente', 'Play again', 'Jugar de nuevo'),
}

/** Shows how a run went, and the button for the next one. */
export function ResultsCard({ results, hasFocus }: { results: RunResults; hasFocus: boolean }) {
  const { game, state, shown } = useGame()
  const { tr } = useI18n()
  // The ref goes to the button for the next run, so that the keyboard can start it directly when
  // the card has the focus.
  const again = useAutoFocus<HTMLButtonElement>(hasFocus)
  const { run, stats, gems, cards, placement, isBestHeight, isBestScore } = results
  const { look } = run
  // One record of either sort is enough for the trophy and the headline. Comparison then says
  // which one it was.
  const isRecord = isBestHeight || isBestScore
  // The card is hidden by an attribute instead of being left out, so its children stay mounted and
  // keep their state, such as that of the ranking form. The placement line and the form depend on
  // different fields: `placement` holds the position to show, and `wasPlaced` removes the form.
  return (
    <div
      hidden={!shown.resultsVisible}
      className={`zorbo-results ${shown.coversPage ? 'fixed' : 'absolute'} ${state.lobbyReturn === 'leaving' ? 'zorbo-leaving' : ''}`}
    >
      <Confetti />
      <article data-record={isRecord} className="zorbo-results-card">
        <div className="zorbo-results-body">
          <RunHero look={look} size={150} />
          <h2>
            <GoalIcon kind={isRecord ? 'trophy' : 'target'} size={22} />
            {tr(isRecord ? texts.record : texts.end)}
          </h2>
          <p className="zorbo-results-height">
            {formatCount(stats.height)}
            <small>m</small>
          </p>
          <p className="flex items-center justify-center gap-2">
            {tr(texts.score)} <b className="font-display tabular-nums">{formatCount(stats.score)}</b>
            <ShareButton stats={stats} appearance={look} pos={placement?.pos} up />
          </p>
          <Comparison results={results} />
          {results.isRefused && <p className="zorbo-not-saved">{tr(storageFullText)}</p>}
          <RunStatsList
            stats={stats}
            gems={gems}
            stars={results.stars}
            earned={results.earned}
            streakRecord={results.isBestStreak}
          />
          {cards && <OwnedCardChips levels={cards} pixel={isPixelFx(state.settings.style)} />}
          {placement && (
            <Line icon="medal">
              {tr(texts.placed)} #{placement.pos}
            </Line>
          )}
          {!results.wasPlaced && <Submission results={results} />}
          <SeasonResultLink onShop={(season) => game.openPanel('shop', season)} />
        </div>
        <button ref={again} type="button" className="zorbo-play-btn" onClick={game.pressPlayAgain}>
          {tr(texts.again)}
        </button>
      </article>
    </div>
  )
}

/** Shows one line if the run set a record or came close to the best height. Otherwise shows nothing. */
function Comparison({ results }: { results: RunResults }) {
  const { tr } = useI18n()
  const { isBestHeight, isBestScore, metresShort, bestHeight } = results
  // Near means within 150 m or a quarter of the best height, whichever is more. With a best of 400
  // the limit is 150, with a best of 2000 it is 500. Zero metres short does not count as near.
  const isNear = metresShort > 0 && metresShort <= Math.max(150, 0.25 * bestHeight)
  // The order of these checks sets the priority. A run with a new best score that also came close
  // to the best height shows the near miss, not the score.
  if (isBestHeight) return <Line icon="star">{tr(texts.bestHeight)}</Line>
  if (isNear) {
    return (
      <Line icon="bolt">
        {tr(texts.short)} {formatCount(metresShort)} {tr(texts.ofBest)}
      </Line>
    )
  }
  // If this is no best score either, the result is `false`, for which React renders nothing.
  return isBestScore && <Line icon="trophy">{tr(texts.bestScore)}</Line>
}

function Line({ icon, children }: { icon: 'star' | 'bolt' | 'trophy' | 'medal'; children: ReactNode }) {
  return (
    <p className="zorbo-results-line">
      <GoalIcon kind={icon} size={20} />
      {children}
    </p>
  )
}

/**
 * Connects the ranking form to one run. The form gets the ticket that the results hold, and also a
 * function that reads `run.ticket` when it is called, so a ticket set on the run after the results
 * were made can still be found.
 */
function Submission({ results }: { results: RunResults }) {
  const { game } = useGame()
  const { run, stats, gems, cards, ticket } = results
  // The three gem counts are sent as one sum. `cards` is null for a run without cards, which the
  // form receives as undefined and the placement as `adv: false`. `onDone` keeps hold of this run,
  // so an answer that comes late is still assigned to the run it belongs to.
  return (
    <RankingSubmitForm
      stats={stats}
      session={ticket}
      lateSession={() => run.ticket}
      inputs={run.inputs}
      cards={cards ?? undefined}
      gems={gems.ruby + gems.emerald + gems.diamond}
      appearance={run.look}
      onDone={(id, pos) => game.showPlacement(run, { id, pos, adv: cards !== null })}
    />
  )
}
