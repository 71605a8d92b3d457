import type { Rgb } from '#game/art/furs/patternKit.ts'
import { type Picture, type Run, TURN_ALPHA } from './picture.ts'

/** One row of a drawing, split into the part that goes around the head and the parts that stick out. */
export interface TurnRow {
  /** The part that turns as a cylinder, such as the crown of a hat. */
  ring: Run | null
  /** The parts that stick out and move around the head separately, such as ears and props. */
  pieces: readonly Run[]
  /** The ring's colour at the back, which the drawing doesn't show. */
  color: Rgb
}

interface DraftRow {
  runs: readonly Run[]
  ring: Run | null
  pieces: readonly Run[]
  isSolid: boolean
}

const black: Rgb = [0, 0, 0]

/** Splits each row into the part that goes around the head and the parts that stick out. Empty rows are null. */
export function rowRings(picture: Picture): (TurnRow | null)[] {
  const drafts = Array.from({ length: picture.rows }, (_, row) => draftRow(picture, row))
  const settled = drafts.map((draft, row) => draft && (draft.isSolid ? draft : followSolidRow(drafts, row)))
  dropShortRings(settled, Math.max(3, Math.round(picture.size / 24)))
  return settled.map(
    (draft, row) =>
      draft && {
        ring: draft.ring,
        pieces: draft.pieces,
        color: draft.ring ? ringColour(picture, row, draft.ring) : black,
      },
  )
}

function draftRow(picture: Picture, row: number): DraftRow | null {
  const tolerance = Math.max(2, Math.round(picture.size / 48))
  const runs = opaqueRuns(picture, row, tolerance)
  if (runs.length === 0) return null
  const span = runs.at(-1)![1] - runs[0]![0] + 1
  const longest = runs.reduce((best, run) => (lengthOf(run) > lengthOf(best) ? run : best))
  if (lengthOf(longest) >= 0.45 * span && lengthOf(longest) >= 2 * tolerance) {
    return { runs, ring: longest, pieces: runs.filter((run) => run !== longest), isSolid: true }
  }
  const covered = runs.reduce((sum, run) => sum + lengthOf(run), 0)
  const largestGap = Math.max(...runs.slice(1).map(([start], at) => start - runs[at]![1] - 1))
  const isBand = runs.length >= 3 && largestGap <= 0.3 * span && covered >= 0.25 * span
  return isBand
    ? { runs, ring: [runs[0]![0], runs.at(-1)![1]], pieces: [], isSolid: false }
    : { runs, ring: null, pieces: runs, isSolid: false }
}

function opaqueRuns({ size, pixels }: Picture, row: number, tolerance: number): Run[] {
  const runs: [number, number][] = []
  for (let column = 0; column < size; column++) {
    if (pixels[4 * (row * size + column) + 3]! < TURN_ALPHA) continue
    const last = runs.at(-1)
    if (last && column - last[1] <= tolerance) last[1] = column
    else runs.push([column, column])
  }
  return runs
}

/**
 * Shortens the `ring` of a row with gaps, such as a striped band, if it is much wider than the ring of the nearest
 * solid row.
 */
function followSolidRow(drafts: readonly (DraftRow | null)[], row: number): DraftRow {
  const draft = drafts[row]!
  const solidRing = draft.ring && nearestSolid(drafts, row)?.ring
  if (!solidRing) return draft
  const [middle, reach] = [middleOf(solidRing), 0.65 * lengthOf(solidRing)]
  const kept = draft.runs.filter((run) => Math.abs(middleOf(run) - middle) <= reach)
  if (kept.length === draft.runs.length) return draft
  if (kept.length < 2) return { ...draft, ring: null, pieces: draft.runs }
  const pieces = draft.runs.filter((run) => !kept.includes(run))
  return { ...draft, ring: [kept[0]![0], kept.at(-1)![1]], pieces }
}

function nearestSolid(drafts: readonly (DraftRow | null)[], row: number): DraftRow | null {
  for (let distance = 1; ; distance++) {
    const [below, above] = [drafts[row + distance], drafts[row - distance]]
    if (below?.isSolid) return below
    if (above?.isSolid) return above
    if (!below && !above) return null
  }
}

function dropShortRings(drafts: (DraftRow | null)[], minRows: number) {
  let start = 0
  for (let row = 0; row <= drafts.length; row++) {
    if (drafts[row]?.ring) continue
    if (row - start < minRows) {
      for (let short = start; short < row; short++) {
        const draft = drafts[short]!
        const pieces = [...draft.pieces, draft.ring!].sort(([a], [b]) => a - b)
        drafts[short] = { ...draft, ring: null, pieces }
      }
    }
    start = row + 1
  }
}

/** Returns the ring's mean colour, ignoring its edges and its middle if possible. */
function ringColour(picture: Picture, row: number, ring: Run): Rgb {
  const width = lengthOf(ring)
  return meanColour(picture, row, ring, 0.14 * width, 0.36 * width) ?? meanColour(picture, row, ring) ?? black
}

function meanColour(
  { size, pixels }: Picture,
  row: number,
  [start, end]: Run,
  nearest = 0,
  farthest = Infinity,
): Rgb | null {
  let [red, green, blue, count] = [0, 0, 0, 0]
  for (let column = start; column <= end; column++) {
    const fromEdge = Math.min(column - start, end - column)
    const at = 4 * (row * size + column)
    if (fromEdge < nearest || fromEdge > farthest || pixels[at + 3]! < TURN_ALPHA) continue
    red += pixels[at]!
    green += pixels[at + 1]!
    blue += pixels[at + 2]!
    count++
  }
  return count ? [red / count, green / count, blue / count] : null
}

function lengthOf([start, end]: Run): number {
  return end - start + 1
}

function middleOf([start, end]: Run): number {
  return (start + end) / 2
}
