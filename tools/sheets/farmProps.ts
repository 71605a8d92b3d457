import { Pen } from '#game/art/paint/pen.ts'
import { FARM_SEASON_DECOR } from '#game/world/farm/farmDecor.data.ts'
import { drawFarmProp, drawFarmPropPixel, FARM_PROP_KINDS } from '#game/world/farm/props/farmProps.ts'
import { drawKeyProp, drawKeyPropPixel } from '#game/world/farm/props/keyProps.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * The farm's decor, one season per row: three props in both styles. Pixel art is also drawn at the game's resolution.
 */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : Object.keys(FARM_SEASON_DECOR),
  columns: [
    ...[0.4, 1.3].map((time) => column(`vector ${time} s`, time, false, 3, 1)),
    column('pixel, one unit a pixel', 0.4, true, 1, 3),
    // At another moment, or this column would show the sprites of the previous one, shrunk.
    column('pixel, in play', 1.3, true, 167 / 360, 6),
  ],
})
export default describe

function column(title: string, time: number, pixel: boolean, scale: number, magnified: number): SheetColumn {
  return {
    title,
    width: 150,
    height: 52,
    origin: [0, 0],
    scale,
    magnified,
    background: '#bfe3c0',
    draw(ctx, row) {
      const { props, c } = FARM_SEASON_DECOR[row as keyof typeof FARM_SEASON_DECOR]
      for (const [at, kind] of props.entries()) {
        const pen = new Pen(ctx, pixel, time)
        pen.frame(25 + 50 * at, 49, 1, (own) => {
          if (FARM_PROP_KINDS.includes(kind)) {
            ;(pixel ? drawFarmPropPixel : drawFarmProp)(own.ctx, kind, 0, 0, time, at)
          } else if (pixel) {
            drawKeyPropPixel(kind, 0, 0, 0, c[0], c[1], c[2], at, own)
          } else {
            drawKeyProp(own.ctx, kind, 0, 0, 0, c[0], c[1], c[2], at, time)
          }
        })
      }
    },
  }
}
