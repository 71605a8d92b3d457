const maxTrackedObjects = 200
/** The minimum time between two repaints of an object. In less time, it moves too little for anyone to notice. */
const stepSeconds = 0.1
/** An object that hasn't been repainted for this long, perhaps because it was out of view, is repainted immediately. */
const maxStillSeconds = 1

/**
 * Lets moving objects take turns. Painting them takes a long time and most of them hardly move, so each frame repaints
 * only those that have waited longest.
 */
export class Motion {
  /** When each object was last painted, in seconds of the animation clock. */
  private readonly movedAt = new Map<string, number>()
  private next: readonly string[] = []
  private still: { name: string; since: number }[] = []

  /** Begins a frame that repaints up to `count` objects. */
  nextFrame(count: number): void {
    this.next = this.still
      .sort((a, b) => a.since - b.since)
      .slice(0, count)
      .map(({ name }) => name)
    this.still = []
  }

  /**
   * Returns the animation time at which to draw an object: the current time if the object is due to be repainted,
   * otherwise the time of its last picture.
   */
  drawTimeOf(name: string, time: number): number {
    let since = this.movedAt.get(name) ?? Infinity
    const still = Math.abs(time - since)
    if (still > maxStillSeconds || (this.next.includes(name) && still >= stepSeconds)) {
      if (this.movedAt.size >= maxTrackedObjects) this.movedAt.clear()
      this.movedAt.set(name, time)
      since = time
    }
    this.still.push({ name, since })
    return since
  }
}
