import type { CarouselListener, CarouselRow } from '#game/kit/carousel/CarouselRow.ts'

type Row = Pick<CarouselRow, 'nearest' | 'neighbour' | 'isCentred' | 'wayTo' | 'centre'>

/** A row that did not scroll for so many milliseconds has come to rest. */
const restMs = 220

/**
 * Chooses the tile that the player brings to rest in the middle of a carousel, by whatever means. What a script moves
 * there is not chosen, nor what lies there already.
 */
export class RestingChoice implements CarouselListener {
  /** The tile at which the row rested last. */
  private rested: HTMLElement | undefined
  /** The tile that was pressed, while it is on its way. */
  private target: HTMLElement | undefined
  /** Who moves the row. */
  private mover: 'player' | 'script' | null = null
  private isHeld = false
  /** The last steps to the middle were asked for. */
  private isAligning = false
  private timer: ReturnType<typeof setTimeout> | undefined
  private readonly row: Row
  private readonly choose: (tile: HTMLElement) => void

  constructor(row: Row, choose: (tile: HTMLElement) => void) {
    this.row = row
    this.choose = choose
  }

  /** Brings a tile to the middle at once. It is not chosen. */
  place(tile: HTMLElement | undefined): void {
    this.end()
    this.rested = tile
    if (!tile || Math.abs(this.row.wayTo(tile)) < 0.5) return
    this.mover = 'script'
    this.row.centre(tile, false)
    this.wait()
  }

  /** Brings a tile to the middle, unless the player moves the row just now. */
  show(tile: HTMLElement | undefined): void {
    if (this.mover !== 'player') this.place(tile)
  }

  resized(): void {
    this.show(this.rested)
  }

  scrolled(): void {
    this.mover ??= 'player'
    this.wait()
  }

  /** The player moves the row by hand: what was pressed before counts no more. */
  grabbed(): void {
    this.mover = 'player'
    this.target = undefined
    this.isAligning = false
    this.wait()
  }

  /** Nothing is chosen beneath a finger that still rests there. */
  hold(): void {
    this.isHeld = true
    clearTimeout(this.timer)
  }

  release(): void {
    if (!this.isHeld) return
    this.isHeld = false
    if (this.mover) this.wait()
  }

  /** Answers true for the tile in the middle, which ends whatever was pending; any other one is brought there. */
  press(tile: HTMLElement): boolean {
    const isThere = this.row.isCentred(tile) && (this.target ?? tile) === tile
    if (!isThere) {
      this.moveTo(tile)
      return false
    }
    this.end()
    this.rested = tile
    return true
  }

  step(places: number): void {
    const from = this.target ?? this.row.nearest()
    const next = from && this.row.neighbour(from, places)
    if (next) this.moveTo(next)
  }

  /** Chooses at once what is on its way, for the row is about to go. */
  finish(): void {
    if (this.mover === 'player') this.rest(this.target ?? this.row.nearest())
    this.end()
  }

  private moveTo(tile: HTMLElement): void {
    this.grabbed()
    this.target = tile
    this.row.centre(tile)
  }

  private wait(): void {
    clearTimeout(this.timer)
    if (!this.isHeld) this.timer = setTimeout(() => this.settle(), restMs)
  }

  private settle(): void {
    const tile = this.target ?? this.row.nearest()
    if (tile && Math.abs(this.row.wayTo(tile)) > 0.5 && !this.isAligning) {
      this.target = tile
      this.isAligning = true
      this.row.centre(tile)
      this.wait()
    } else {
      this.rest(tile)
    }
  }

  private rest(tile: HTMLElement | undefined): void {
    const isNew = this.mover === 'player' && tile !== this.rested
    this.end()
    this.rested = tile
    if (isNew && tile) this.choose(tile)
  }

  private end(): void {
    clearTimeout(this.timer)
    this.mover = null
    this.target = undefined
    this.isAligning = false
  }
}
