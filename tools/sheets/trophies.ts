/*
 * Shows the trophy scene at a few moments by drawing it on a canvas of its own and copying that
 * into the cell.
 */
import { drawTrophyScene } from '#game/kit/badges/drawTrophyScene.ts'
import { TROPHY_CANVAS_HEIGHT, TROPHY_CANVAS_WIDTH } from '#game/kit/badges/trophyScene.ts'
import type { DescribeSheet } from './sheet.ts'

/** The hero on his podium in both styles. Rows are animation times, in seconds. */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : ['0', '0.4', '0.7', '1.5', '2.6'],
  columns: [false, true].map((pixel) => ({
    title: pixel ? 'pixel' : 'vector',
    width: TROPHY_CANVAS_WIDTH,
    height: TROPHY_CANVAS_HEIGHT,
    origin: [0, 0],
    scale: pixel ? 1 : 3,
    ...(pixel && { magnified: 3 }),
    background: '#e6f6fa',
    draw(context, moment) {
      const scene = document.createElement('canvas').getContext('2d')!
      // The cell's scale, which includes the zoom for vector art: 3 at zoom 1, 6 at zoom 2. The
      // scene gets that many pixels per unit and is copied at its size in units, so the cell's
      // transform brings it back to one pixel for one.
      const { a: scale } = context.getTransform()
      scene.canvas.width = TROPHY_CANVAS_WIDTH * scale
      scene.canvas.height = TROPHY_CANVAS_HEIGHT * scale
      drawTrophyScene(scene, scale, pixel, Number(moment))
      context.drawImage(scene.canvas, 0, 0, TROPHY_CANVAS_WIDTH, TROPHY_CANVAS_HEIGHT)
    },
  })),
})
export default describe
