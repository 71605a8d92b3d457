/*
 * Draws the overlay of a paused climb and passes the player's choices to the game. `shown.pause`
 * picks one view: the pause card, the deck, the achievements, the countdown or the end. The
 * components keep no pause state of their own; they call the game's methods and render again from
 * the state that `useGame` returns. On the card, the button that ends the run and the question
 * that confirms it take turns, and the focus has to move along with them.
 */
import { useEffect, useRef } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { formatClock } from '#game/kit/formatClock.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { PlayButton } from '#game/kit/PlayButton.tsx'
import { useAutoFocus } from '#game/kit/useAutoFocus.ts'
import { openGoalsPanel } from '#game/panels/goals/openGoalsPanel.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { AchievementsDialog, CardsCatalog } from '#game/screen/stage/lazyPanels.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { CountdownText } from './CountdownText.tsx'
import { PauseRunPanel } from './PauseRunPanel.tsx'

const texts = {
  testDone: trilingual('O teste terminou!', 'The test is done!', '¡La prueba terminó!'),
  goOn: trilingual(
    'O Zorbo ainda quer continuar subindo.',
    'Zorbo still wants to keep climbing.',
    'Zorbo todavía quiere seguir subiendo.',
  ),
  resume: trilingual('Continuar', 'Continue', 'Continuar'),
  cards: trilingual('Cartas desta partida', "This run's cards", 'Cartas de esta partida'),
  deck: trilingual('CARTAS DESTA PARTIDA', "THIS RUN'S CARDS", 'CARTAS DE ESTA PARTIDA'),
  resumesIn: trilingual('Volta sozinho em', 'Resumes in', 'Vuelve solo en'),
  budget: trilingual(
    'Pausa total de até 5 min por partida. Depois o jogo volta sozinho.',
    'Up to 5 min of pause per run. Then the game resumes by itself.',
    'Hasta 5 min de pausa por partida. Luego el juego vuelve solo.',
  ),
  end: trilingual('Encerrar partida', 'End run', 'Terminar partida'),
  endNow: trilingual('Encerrar a partida agora?', 'End the run now?', '¿Terminar la partida ahora?'),
  counted: trilingual(
    'Suas cenouras e pontos até aqui serão contabilizados.',
    'Your carrots and points so far will be counted.',
    'Tus zanahorias y puntos hasta aquí se contarán.',
  ),
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  confirm: trilingual('Encerrar', 'End run', 'Terminar'),
  over: trilingual('Fim!', 'Done!', '¡Fin!'),
}

/** The overlay shown while a climb is paused. */
export function PauseScreen() {
  const { game, state, shown } = useGame()
  const { tr } = useI18n()
  // Nothing is mounted while no pause view is shown, so whatever the card remembers, such as
  // `wasAsked`, starts afresh with the next pause.
  if (!shown.pause) return null
  return (
    <div data-shows={shown.pause} className={`zorbo-pause ${shown.coversPage ? 'fixed' : 'absolute'}`}>
      {shown.pause === 'card' && (
        <div className="zorbo-pause-clock">{!state.isTestFinished && <PauseClock />}</div>
      )}
      <div className="zorbo-pause-screen">
        {shown.pause === 'end' && <p className="zorbo-countdown">{tr(texts.over)}</p>}
        {shown.pause === 'countdown' && <CountdownText />}
        {shown.pause === 'achievements' && <AchievementsDialog isModal onClose={game.closePanel} />}
        {shown.pause === 'deck' && (
          <CardsCatalog levels={state.cards} title={tr(texts.deck)} onClose={game.closePanel} />
        )}
        {shown.pause === 'card' && <PauseCard />}
      </div>
    </div>
  )
}

function PauseCard() {
  // Several of the game's methods are passed on bare as click handlers, here and in the components
  // below. They must therefore work without being called on `game`, and put up with a click event
  // as their argument.
  const { game, state } = useGame()
  const { tr } = useI18n()
  const { isTestFinished, run, cards } = state
  // When the card opens, the focus goes to the button that continues, so the keyboard can resume
  // the run at once.
  const resume = useAutoFocus<HTMLButtonElement>(true)
  // Remembers that the question was open at some time while this card is mounted. A ref is enough,
  // since the change of `asksToEnd` already renders the card again.
  const wasAsked = useRef(false)
  // On the first render the value is still false, so `EndButton` doesn't take the focus from the
  // button that continues. After the question has been shown it is true, and a cancelled question
  // hands the focus back to `EndButton`.
  useEffect(() => {
    if (state.asksToEnd) wasAsked.current = true
  }, [state.asksToEnd])
  // The deck button needs an adventure and at least one card above level 0; levels such as 0, 0
  // and 2 are enough. A finished test hides the button all the same.
  const hasDeck = state.adventure && Object.values(cards).some((level) => level > 0)
  return (
    <>
      {isTestFinished && (
        <div className="zorbo-pause-news">
          <p>{tr(texts.testDone)}</p>
          <p>{tr(texts.goOn)}</p>
        </div>
      )}
      <div className="flex items-center justify-center gap-2">
        <PlayButton ref={resume} onClick={game.pressPlay}>
          {tr(texts.resume)}
        </PlayButton>
        {hasDeck && !isTestFinished && (
          <button
            type="button"
            className="zorbo-key"
            title={tr(texts.cards)}
            aria-label={tr(texts.cards)}
            onClick={() => {
              // Opening the deck plays its sound here, before the panel replaces the card.
              audioEngine.sfx('ui')
              game.openPanel('deck')
            }}
          >
            <GoalIcon kind="cards" size={24} />
          </button>
        )}
      </div>
      {run && (
        <PauseRunPanel
          engine={game.world}
          evidence={run.counters}
          look={run.look}
          start={run.achievementsBefore}
          onGoals={openGoalsPanel}
          onAchievements={() => game.openPanel('achievements')}
        />
      )}
      {!isTestFinished && (state.asksToEnd ? <EndRunDialog /> : <EndButton takesFocus={wasAsked.current} />)}
    </>
  )
}

function PauseClock() {
  const { pauseSeconds } = useGame().state
  const { tr } = useI18n()
  // Rounds up to full minutes, so the hidden text changes just once in 60 seconds: from 120 down
  // to 61 seconds it stays at 2:00, and at 60 it becomes 1:00. A live region is read out when its
  // text changes, so the exact seconds must stay outside it.
  const fullMinutes = Math.ceil(pauseSeconds / 60) * 60
  return (
    <p title={tr(texts.budget)}>
      {tr(texts.resumesIn)} <b className="font-display tabular-nums">{formatClock(pauseSeconds)}</b>
      {/* Screen readers read this out once a minute, not every second. */}
      <span aria-live="polite" className="sr-only">
        {tr(texts.resumesIn)} {formatClock(fullMinutes)}
      </span>
    </p>
  )
}

/** The button that asks whether to end the run. It gets the focus back if the player cancels. */
function EndButton({ takesFocus }: { takesFocus: boolean }) {
  const { game } = useGame()
  const { tr } = useI18n()
  // The button is mounted again whenever the question closes, and `takesFocus` tells that case
  // from the card's first opening.
  const button = useAutoFocus<HTMLButtonElement>(takesFocus)
  return (
    <button ref={button} type="button" className="zorbo-link mx-auto min-h-10" onClick={game.askToEndRun}>
      {tr(texts.end)}
    </button>
  )
}

/**
 * Escape is caught on the dialog itself and works through bubbling, so the focus has to be inside.
 * It does the same as the cancel button.
 */
function EndRunDialog() {
  const { game } = useGame()
  const { tr } = useI18n()
  // The focus starts on the harmless choice, so pressing Enter straight away keeps the run. It
  // also puts the focus where Escape is heard.
  const cancel = useAutoFocus<HTMLButtonElement>(true)
  return (
    <div
      role="dialog"
      aria-label={tr(texts.endNow)}
      className="zorbo-end-question"
      onKeyDown={({ key }) => key === 'Escape' && game.keepRun()}
    >
      <p className="font-bold">{tr(texts.endNow)}</p>
      <p className="text-sm">{tr(texts.counted)}</p>
      <div className="mt-2 flex justify-center gap-2">
        <button ref={cancel} type="button" className="zorbo-settings-button" onClick={game.keepRun}>
          {tr(texts.cancel)}
        </button>
        <button type="button" className="zorbo-settings-button zorbo-danger" onClick={game.endRun}>
          {tr(texts.confirm)}
        </button>
      </div>
    </div>
  )
}
