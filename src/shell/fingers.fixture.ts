interface Touch {
  type: 'touchStart' | 'touchMove' | 'touchEnd'
  touchPoints: Point[]
}

interface Point {
  id: number
  x: number
  y: number
}

/**
 * Sends real touches with several fingers. The test browser's `click` always uses a mouse, and its `tap` only one
 * finger.
 */
export class Fingers {
  private readonly down = new Map<number, Point>()
  private readonly send: (touch: Touch) => Promise<unknown>

  /** `send` passes a touch to the browser's `Input.dispatchTouchEvent`. */
  constructor(send: (touch: Touch) => Promise<unknown>) {
    this.send = send
  }

  async press(id: number, x: number, y: number): Promise<void> {
    this.down.set(id, { id, x, y })
    await this.send({ type: 'touchStart', touchPoints: [...this.down.values()] })
  }

  /** Moves in several steps, because browsers detect a swipe's direction from the first ones. */
  async move(id: number, x: number, y: number): Promise<void> {
    const from = this.down.get(id)!
    for (const part of [0.1, 0.2, 0.4, 0.6, 0.8, 1]) {
      this.down.set(id, { id, x: from.x + part * (x - from.x), y: from.y + part * (y - from.y) })
      await this.send({ type: 'touchMove', touchPoints: [...this.down.values()] })
    }
  }

  async lift(id: number): Promise<void> {
    const touchPoints = [this.down.get(id)!]
    this.down.delete(id)
    await this.send({ type: 'touchEnd', touchPoints })
  }

  async liftAll(): Promise<void> {
    for (const id of this.down.keys()) await this.lift(id)
  }

  async swipe(fromX: number, fromY: number, toX: number, toY: number): Promise<void> {
    await this.press(0, fromX, fromY)
    await this.move(0, toX, toY)
    await this.lift(0)
  }
}
