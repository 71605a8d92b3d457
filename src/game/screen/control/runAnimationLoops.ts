/*
 * Matches the drawing to the game's mode: an animation loop during the climb and the lobby phases,
 * one still picture in the other modes. A subscription compares each new view with the last one,
 * so a change of mode swaps the loop, and changed settings refit the canvas. The returned function
 * ends both the subscription and the loop.
 */
import { writeHud } from '#game/screen/hud/writeHud.ts'
import type { Cancel, GameEnvironment } from './environment.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { startLobbyLoop } from './lobbyLoop.ts'
import type { Picture } from './picture.ts'
import { startPlayLoop } from './playLoop.ts'
import { isPlayfieldActive } from './runModes.ts'

/** Runs the current mode's animation loop, and releases the pointer when the playfield doesn't use it. */
export function runAnimationLoops(
  game: GameController,
  picture: Pick<Picture, 'draw' | 'fit' | 'pixelRatioCap' | 'layouts'>,
  elements: GameElements,
  { clock, audio, page }: Pick<GameEnvironment, 'clock' | 'audio' | 'page'>,
): Cancel {
  let stopLoop: Cancel = () => {}
  let shown = game.view()

  function startLoop(): void {
    stopLoop()
    // Forgets the stopped loop, so that it isn't cancelled again if the new mode starts none.
    stopLoop = () => {}
    const { mode } = game.view()
    if (mode === 'playing') {
      stopLoop = startPlayLoop(game, picture, clock, (level) => audio.setLevel(level))
    } else if (mode === 'ready' || mode === 'intro' || mode === 'start') {
      stopLoop = startLobbyLoop(game, picture, elements, clock, page)
    } else {
      game.pose = null
      picture.draw()
    }
    writeHud(game)
  }

  const unsubscribe = game.subscribe(() => {
    const before = shown
    shown = game.view()
    const { mode, countdown, settings, isFullScreen } = shown
    const isNewMode = mode !== before.mode
    // The countdown matters too: if it drops from 'ready' to null while the game stays paused, the
    // mode is unchanged, but the pointer must be released.
    if ((isNewMode || countdown !== before.countdown) && !isPlayfieldActive(mode, countdown !== null)) {
      game.steering.release()
    }
    if (isNewMode) startLoop()
    // Resizes the canvas in the next frame, when the page has its new layout.
    if (settings !== before.settings || isFullScreen !== before.isFullScreen)
      clock.onFrame(() => picture.fit())
  })
  startLoop()
  return () => {
    unsubscribe()
    stopLoop()
  }
}
