const maxTrackedObjects = 200
/** The minimum time between two repaints of an object. In less time, it moves too little for anyone to notice. */
const stepSeconds = 0.12

/**
 * Lets moving objects take turns. Painting them takes a long time and most of them hardly move, so each frame repaints
 * only those that have waited longest.
 */
export class Motion {
  /** When each object was last painted, in seconds of the animation clock. */
  private readonly movedAt = new Map<string, number>()
  private next: readonly string[] = []
  /** The objects in view, and for how long each has stayed still. */
  private inView: { name: string; stillSeconds: number }[] = []

  /** Begins a frame that repaints up to `count` objects. */
  nextFrame(count: number): void {
    this.next = this.inView
      .sort((a, b) => b.stillSeconds - a.stillSeconds)
      .slice(0, count)
      .map(({ name }) => name)
    this.inView = []
  }

  /**
   * Returns the animation time at which to draw an object: the current time if the object is due to be repainted,
   * otherwise the time of its last picture.
   */
  drawTimeOf(name: string, time: number): number {
    let movedAt = this.movedAt.get(name)
    // `Math.abs`, because the climb has its own clock, which may be behind the lobby's.
    if (movedAt === undefined || (this.next.includes(name) && Math.abs(time - movedAt) >= stepSeconds)) {
      if (this.movedAt.size >= maxTrackedObjects) this.movedAt.clear()
      this.movedAt.set(name, time)
      movedAt = time
    }
    this.inView.push({ name, stillSeconds: Math.abs(time - movedAt) })
    return movedAt
  }
}
