const maxThings = 200
/** Nobody sees smaller steps. */
const stepSeconds = 0.1
/** After so long it must have moved, wherever it was in the meantime. */
const maxStillSeconds = 1

/**
 * Things that move take long to paint, and most of them hardly move. So in each frame only that one does which has stood
 * still for longest.
 */
export class Motion {
  /** When each thing was painted last, by the clock of what moves, in seconds. */
  private readonly movedAt = new Map<string, number>()
  private next = ''
  private stillest = { name: '', since: Infinity }

  nextFrame(): void {
    this.next = this.stillest.name
    this.stillest = { name: '', since: Infinity }
  }

  /** The moment at which the thing is to be shown. */
  momentOf(name: string, time: number): number {
    let since = this.movedAt.get(name) ?? Infinity
    const still = Math.abs(time - since)
    if (still > maxStillSeconds || (name === this.next && still >= stepSeconds)) {
      if (this.movedAt.size >= maxThings) this.movedAt.clear()
      this.movedAt.set(name, time)
      since = time
    }
    if (since < this.stillest.since) this.stillest = { name, since }
    return since
  }
}
