const maxTrackedObjects = 200
/** The minimum time between two repaints of an object. In less time, it moves too little for anyone to notice. */
const stepSeconds = 0.1
/** An object that hasn't been repainted for this long, perhaps because it was out of view, is repainted immediately. */
const maxStillSeconds = 1

/**
 * Lets moving objects take turns. Painting them takes a long time and most of them hardly move, so each frame repaints
 * only the one that has waited longest.
 */
export class Motion {
  /** When each object was last painted, in seconds of the animation clock. */
  private readonly movedAt = new Map<string, number>()
  private next = ''
  private longestStill = { name: '', since: Infinity }

  nextFrame(): void {
    this.next = this.longestStill.name
    this.longestStill = { name: '', since: Infinity }
  }

  /**
   * Returns the animation time at which to draw an object: the current time if the object is due to be repainted,
   * otherwise the time of its last picture.
   */
  drawTimeOf(name: string, time: number): number {
    let since = this.movedAt.get(name) ?? Infinity
    const still = Math.abs(time - since)
    if (still > maxStillSeconds || (name === this.next && still >= stepSeconds)) {
      if (this.movedAt.size >= maxTrackedObjects) this.movedAt.clear()
      this.movedAt.set(name, time)
      since = time
    }
    if (since < this.longestStill.since) this.longestStill = { name, since }
    return since
  }
}
