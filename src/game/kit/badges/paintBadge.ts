/*
 * Turns a picture number into a finished badge on a canvas. paintBadge sizes the canvas, finds the
 * achievement with that number, gets its style and motif, records the motif as paths and hands
 * everything to one of two painters, which both take the same BadgeParts. Each painter works from
 * back to front: frame, background disc, main shape, detail and, for unlocked badges only, a
 * highlight on the frame.
 */
import { activeAchievements, allAchievements } from '#game/model/achievements/table.ts'
import { badgeFrameShape } from './badgeFrame.ts'
import { BADGE_LEVEL_FRAMES } from './badgeLevels.data.ts'
import { badgeMetricArt } from './badgeMetricArt.ts'
import {
  BADGE_ART_PALETTES,
  BADGE_DISC_PALETTES,
  BADGE_FRAME_PALETTES,
  type BadgePalette,
} from './badgePalettes.data.ts'
import { badgeStyle } from './badgeStyle.ts'
import { artCircle, artStar } from './figures.ts'
import { fillBadgePath, rasterizeBadgePath } from './fillBadgePath.ts'
import { recordArtPath } from './pathRecorder.ts'

/** The side length of a badge, in its own units. */
const units = 64

/**
 * Paints the badge with this picture number on the whole canvas. Leaves the canvas empty if no badge has this number.
 */
export function paintBadge(
  context: CanvasRenderingContext2D,
  art: number,
  pixel: boolean,
  unlocked: boolean,
): void {
  const side = pixel ? units : 2 * units
  // Setting the size clears the canvas and resets the context, so it must come before the scale
  // and the smoothing flag, which would otherwise be lost.
  context.canvas.width = context.canvas.height = side
  context.scale(side / units, side / units)
  context.imageSmoothingEnabled = !pixel

  const hasArt = (entry: { art: number }) => entry.art === art
  const active = activeAchievements.find(hasArt)
  const entry = active ?? allAchievements.find(hasArt)
  if (!entry) return
  // The style is worked out within the list that the entry was found in: the active one if
  // possible, otherwise the full one.
  const { subject, stage, level } = badgeStyle(entry, active ? activeAchievements : allAchievements)
  const motif = badgeMetricArt(subject, stage)
  const paint = pixel ? paintPixelBadge : paintSmoothBadge
  paint(context, {
    frame: badgeFrameShape(level),
    main: recordArtPath(motif.p),
    detail: motif.detail ? recordArtPath(motif.detail) : [],
    metal: BADGE_FRAME_PALETTES[unlocked ? BADGE_LEVEL_FRAMES[level]! : 'locked'],
    colours: unlocked ? BADGE_ART_PALETTES[motif.c] : BADGE_FRAME_PALETTES.locked,
    ground: BADGE_DISC_PALETTES[unlocked ? 'earned' : 'locked'],
    unlocked,
  })
}

interface BadgeParts {
  frame: Path2D
  main: readonly Path2D[]
  detail: readonly Path2D[]
  metal: BadgePalette
  colours: BadgePalette
  ground: BadgePalette
  unlocked: boolean
}

function paintPixelBadge(
  context: CanvasRenderingContext2D,
  { frame, main, detail, metal, colours, ground, unlocked }: BadgeParts,
): void {
  const [, , , dark] = colours
  rasterizeBadgePath(context, [frame], metal)
  // The reversed colours put the highlight at the bottom right, so that the background looks sunk into the frame.
  rasterizeBadgePath(context, [disc()], [ground[3], ground[2], ground[1], ground[0], metal[0]], false)
  rasterizeBadgePath(context, main, colours, true, true)
  // Five equal colours make the shade irrelevant, so the detail comes out flat.
  rasterizeBadgePath(context, detail, [dark, dark, dark, dark, dark], false)
  if (!unlocked) return
  context.fillStyle = metal[0]
  // Even coordinates and a size of 2 fill exactly one cell each, which keeps the highlight on the
  // pixel grid.
  context.fillRect(16, 12, 2, 2)
  context.fillRect(14, 14, 2, 2)
}

function paintSmoothBadge(
  context: CanvasRenderingContext2D,
  { frame, main, detail, metal, colours, ground, unlocked }: BadgeParts,
): void {
  fillBadgePath(context, [frame], metal)
  const depth = context.createRadialGradient(28, 26, 2, 32, 32, 20)
  depth.addColorStop(0, ground[0])
  depth.addColorStop(1, ground[4])
  context.fillStyle = depth
  context.fill(disc())
  context.strokeStyle = metal[3]
  context.lineWidth = 1.5
  context.stroke(disc())

  fillBadgePath(context, main, colours)
  context.fillStyle = colours[4]
  for (const path of detail) context.fill(path)
  if (!unlocked) return
  const glint = new Path2D()
  artStar(17, 14, 3, 4, 0.9)(glint)
  context.fillStyle = metal[0]
  context.fill(glint)
}

/**
 * The disc is given in badge units and does not go through recordArtPath, so it keeps its radius
 * of 19 while motifs shrink to 0.88 of their size.
 */
function disc(): Path2D {
  const path = new Path2D()
  artCircle(32, 32, 19)(path)
  return path
}
