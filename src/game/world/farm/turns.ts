/** When each thing that moves was painted last, by the clock of what moves, in seconds. */
const movedAt = new Map<string, number>()
const mostThings = 200
/** Nobody sees smaller steps. */
const stepSeconds = 0.1
/** After so long it must have moved, wherever it was in the meantime. */
const mostStillSeconds = 1

let next = ''
let stillest = { name: '', since: Infinity }

/**
 * Things that move take long to paint, and most of them hardly move. So in each frame only that one does which has stood
 * still for longest. Called once a frame.
 */
export function letNextMove(): void {
  next = stillest.name
  stillest = { name: '', since: Infinity }
}

/** The moment at which the thing is to be shown. */
export function momentOf(name: string, time: number): number {
  let since = movedAt.get(name) ?? Infinity
  const still = Math.abs(time - since)
  if (still > mostStillSeconds || (name === next && still >= stepSeconds)) {
    if (movedAt.size >= mostThings) movedAt.clear()
    movedAt.set(name, time)
    since = time
  }
  if (since < stillest.since) stillest = { name, since }
  return since
}
