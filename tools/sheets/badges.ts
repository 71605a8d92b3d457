import { paintBadge } from '#game/kit/badges/paintBadge.ts'
import { activeAchievements, allAchievements } from '#game/model/achievements/table.ts'
import type { DescribeSheet } from './sheet.ts'

/**
 * The badges of achievements in both styles, ten to a row, or one row for each metric that is named.
 *
 *   --size=48      the size in pixels
 *   --locked=1     not earned yet
 *   --hidden=1     with those that nobody earns any more
 */
const describe: DescribeSheet = (metrics, { size = '48', locked, hidden }) => {
  const badges = hidden ? allAchievements : activeAchievements
  const groups =
    metrics.length > 0
      ? metrics.map((name) => [name, badges.filter(({ metric }) => metric === name)] as const)
      : Array.from({ length: Math.ceil(badges.length / 10) }, (_, n) => {
          const row = badges.slice(10 * n, 10 * n + 10)
          return [row.map(({ metric }) => metric).join(', '), row] as const
        })
  const side = Number(size)
  const widest = Math.max(...groups.map(([, row]) => row.length))
  const rows = new Map(groups)
  return {
    rows: [...rows.keys()],
    columns: [false, true].map((pixel) => ({
      title: pixel ? 'pixel' : 'vector',
      width: widest * (side + 4),
      height: side + 4,
      origin: [0, 0],
      scale: 1,
      background: '#ffffff',
      draw(context, row) {
        for (const [at, { art }] of rows.get(row)!.entries()) {
          const canvas = document.createElement('canvas')
          paintBadge(canvas.getContext('2d')!, art, pixel, !locked)
          context.imageSmoothingEnabled = !pixel
          context.imageSmoothingQuality = 'high'
          context.drawImage(canvas, at * (side + 4) + 2, 2, side, side)
        }
      },
    })),
  }
}
export default describe
