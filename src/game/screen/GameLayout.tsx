/*
 * Lays out the game's section: a canvas, with the score, the pause button and one centred layer of
 * menus above it. `shown` decides which of these parts are rendered, `state` supplies their
 * values, and presses go to methods of `game`, so the component keeps no state of its own. The
 * height and the time are empty in the markup, because `game.hud` holds refs to their elements.
 * The centred layer lets presses through to the canvas and takes them again on its children, so
 * its empty area doesn't block the canvas.
 */
import { useGame } from './gameParts.ts'

/** Everything that the player sees of the game. */
export function GameLayout() {
  // `offer` can be missing, so without one no cards are listed, even if `shown.draft` is set.
  // `state.isFullScreen` changes two elements together: the section is fixed over the page, with
  // `fixed!` overriding `relative`, and the inner box drops its 28rem width limit. Handlers such
  // as `game.pressPlay` are passed unbound, so they must work without a receiver.
  const { game, parts, state, shown } = useGame()
  const { offer } = state
  return (
    <section
      ref={parts.section}
      aria-label="Zorbo Climb"
      className={`zorbo-game relative flex flex-1 flex-col overflow-hidden text-[#123a4c] ${state.isFullScreen ? 'fixed! inset-0 z-40 bg-[#7cc8ec]' : ''}`}
    >
      <div
        className={`relative mx-auto min-h-[32rem] w-full flex-1 ${state.isFullScreen ? '' : 'max-w-[28rem]'}`}
      >
        <canvas
          ref={parts.canvas}
          className="absolute inset-0 size-full"
          style={{ touchAction: shown.touchAction }}
        />
        {shown.scoreBar && (
          <p className="pointer-events-none absolute top-2 left-1/2 -translate-x-1/2 font-game text-2xl tabular-nums">
            <b ref={game.hud.refs.height} /> m · <span ref={game.hud.refs.time} />
          </p>
        )}
        {shown.pauseButton && (
          <button
            type="button"
            aria-label="Pausar"
            className="absolute top-2 left-2 bg-white p-2"
            onClick={game.pauses.request}
          >
            II
          </button>
        )}
        <div className="pointer-events-none absolute inset-0 flex flex-col items-center justify-center gap-3 *:pointer-events-auto">
          {shown.overlay === 'home' && (
            <>
              <button type="button" onClick={() => game.switchGameMode(!state.adventure)}>
                {state.adventure ? 'Roguelike' : 'Clássico'}
              </button>
              <button
                type="button"
                className="zorbo-play-btn touch-none rounded-2xl bg-[#ff8a1f] px-8 py-3 font-game text-3xl text-[#2b1400]"
                onClick={game.pressPlay}
                onPointerDown={(event) => event.pointerType !== 'mouse' && game.pressPlay()}
              >
                Escalar!
              </button>
            </>
          )}
          {(shown.draft || shown.openingPicks) &&
            offer?.cards.map(({ id, name }) => (
              <button type="button" key={id} className="bg-white p-3" onClick={() => game.cards.pick(id)}>
                {name.pt}
              </button>
            ))}
          {state.countdown && (
            <p className="font-game text-5xl">{state.countdown === 'go' ? 'Vai!' : 'Pronto?'}</p>
          )}
          {shown.pause === 'card' && (
            <>
              <button type="button" className="zorbo-play-btn bg-white p-3" onClick={game.pressPlay}>
                Continuar
              </button>
              <button type="button" onClick={game.endRun}>
                Encerrar partida
              </button>
            </>
          )}
          {shown.results && (
            <>
              <p className="font-game text-5xl">{state.results?.stats.height} m</p>
              <button type="button" className="zorbo-play-btn bg-white p-3" onClick={game.pressPlayAgain}>
                Jogar novamente
              </button>
            </>
          )}
        </div>
      </div>
    </section>
  )
}
