const maxThings = 200
/** A thing is repainted only after this time, because smaller movements wouldn't be noticed. */
const stepSeconds = 0.1
/** Anything that wasn't repainted for longer, perhaps because it was out of view, is repainted immediately. */
const maxStillSeconds = 1

/**
 * Lets moving things take turns. They take long to paint and most of them hardly move, so each frame repaints only the
 * one that has waited longest.
 */
export class Motion {
  /** When each thing was last painted, in seconds of the animation clock. */
  private readonly movedAt = new Map<string, number>()
  private next = ''
  private longestStill = { name: '', since: Infinity }

  nextFrame(): void {
    this.next = this.longestStill.name
    this.longestStill = { name: '', since: Infinity }
  }

  /**
   * Returns the animation time at which to draw a thing: the current time if it is the thing's turn, otherwise the time
   * of its last picture.
   */
  drawTimeOf(name: string, time: number): number {
    let since = this.movedAt.get(name) ?? Infinity
    const still = Math.abs(time - since)
    if (still > maxStillSeconds || (name === this.next && still >= stepSeconds)) {
      if (this.movedAt.size >= maxThings) this.movedAt.clear()
      this.movedAt.set(name, time)
      since = time
    }
    if (since < this.longestStill.since) this.longestStill = { name, since }
    return since
  }
}
