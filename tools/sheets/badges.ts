import { paintBadge } from '#game/kit/badges/paintBadge.ts'
import { activeAchievements, allAchievements } from '#game/model/achievements/table.ts'
import type { DescribeSheet } from './sheet.ts'

/**
 * The badges of achievements in both styles. Each row is a list of metrics, such as `height,streak`. By default, rows
 * have ten badges.
 *
 *   --size=48      the size in pixels
 *   --locked=1     badges as they look before they are earned
 *   --retired=1    with badges that can't be earned any more
 */
const describe: DescribeSheet = (lists, { size = '48', locked, retired }) => {
  const badges = retired ? allAchievements : activeAchievements
  const inTens = Array.from({ length: Math.ceil(badges.length / 10) }, (_, n) =>
    badges.slice(10 * n, 10 * n + 10),
  )
  const named = lists.map((list) => badges.filter(({ metric }) => list.split(',').includes(metric)))
  const rows = new Map(
    (lists.length > 0 ? named : inTens).map((row) => [row.map(({ metric }) => metric).join(', '), row]),
  )
  const side = Number(size)
  const step = side + 4
  return {
    rows: [...rows.keys()],
    columns: [false, true].map((pixel) => ({
      title: pixel ? 'pixel' : 'vector',
      width: step * Math.max(...[...rows.values()].map(({ length }) => length)),
      height: step,
      origin: [2, 2],
      scale: 1,
      background: '#b9d7e2',
      draw(context, row) {
        const badge = document.createElement('canvas').getContext('2d')!
        context.imageSmoothingEnabled = !pixel
        context.imageSmoothingQuality = 'high'
        for (const [place, { art }] of rows.get(row)!.entries()) {
          paintBadge(badge, art, pixel, !locked)
          context.drawImage(badge.canvas, step * place, 0, side, side)
        }
      },
    })),
  }
}
export default describe
