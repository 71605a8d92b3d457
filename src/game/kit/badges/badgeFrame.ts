import { artCircle, artPoly, artStar, figures } from './figures.ts'
import type { DrawFigures } from './pathRecorder.ts'

const cog = Array.from({ length: 24 }, (_, i) => {
  const angle = (i * Math.PI) / 12
  const radius = i % 2 ? 26 : 29
  return [32 + radius * Math.cos(angle), 32 + radius * Math.sin(angle)]
})

/** The frame of each badge level. Each has its own shape, so that colour isn't the only difference. */
const frames: readonly DrawFigures[] = [
  artCircle(32, 32, 27),
  artPoly(...cog.flat()),
  artPoly(32, 3, 56, 13, 54, 38, 32, 61, 10, 38, 8, 13),
  artStar(32, 32, 30, 8, 24),
  figures(
    artStar(32, 33, 26, 12, 26 * 0.86),
    // Wings and a crown. All polygons have the same winding direction; otherwise, they would cut holes in the star.
    artPoly(6, 18, 16, 26, 14, 40, 2, 30),
    artPoly(62, 30, 50, 40, 48, 26, 58, 18),
    artPoly(22, 6, 27, 11, 32, 3, 37, 11, 42, 6, 40, 14, 24, 14),
  ),
]

export function badgeFrameShape(level: number): Path2D {
  const frame = new Path2D()
  frames[level]!(frame)
  return frame
}
