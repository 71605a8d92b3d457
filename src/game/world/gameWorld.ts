import { drawBackdrop } from './draw/drawBackdrop.ts'
import { drawWorld } from './draw/drawWorld.ts'
import type { PresentationPose } from './sim/types.ts'
import { WorldSim } from './sim/worldSim.ts'

/** A run of the game: its rules and its drawing code. */
export class GameWorld extends WorldSim {
  /** Draws the run on a canvas of this size. Set `backdropApart` if a separate canvas shows the backdrop. */
  draw(
    ctx: CanvasRenderingContext2D,
    canvasWidth: number,
    canvasHeight: number,
    night: boolean,
    backdropApart = false,
    pose?: PresentationPose | null,
  ): void {
    drawWorld(this, ctx, canvasWidth, canvasHeight, night, backdropApart, pose ?? undefined)
  }

  /**
   * Draws the backdrop on a separate, wider canvas behind the game's. `scale` is the number of game canvas pixels per
   * world unit; `gameHeight` and `gameTop` are in pixels of the backdrop canvas.
   */
  drawBackdrop(
    ctx: CanvasRenderingContext2D,
    canvasWidth: number,
    _canvasHeight: number,
    scale: number,
    gameHeight: number,
    gameTop: number,
    night: boolean,
    cameraY = 0,
    pose?: PresentationPose | null,
  ): void {
    const game = { scale, height: gameHeight, top: gameTop }
    drawBackdrop(this, ctx, canvasWidth, game, night, cameraY, pose ?? undefined)
  }
}
