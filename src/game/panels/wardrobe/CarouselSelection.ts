import type { CarouselListener, CarouselRow } from '#game/kit/carousel/CarouselRow.ts'

type Row = Pick<CarouselRow, 'nearest' | 'neighbour' | 'isCentred' | 'scrollDistanceTo' | 'centre'>
type Tile = HTMLElement | undefined

/** Callbacks for dressing the hero in a tile's piece, and for finding the tile of the piece he is wearing. */
export interface Wearing {
  choose(tile: HTMLElement): void
  /**
   * Returns the tile that belongs in the middle. `rested` is the tile that was there when the row last stopped, if any.
   */
  chosen(rested: Tile): Tile
}

/** The row counts as stopped after this many milliseconds without scrolling. */
const scrollEndMs = 220

/**
 * Chooses the tile that stops in the middle of a carousel after the player has scrolled it. Tiles that were already
 * there, or that a script moves there, aren't chosen.
 */
export class CarouselSelection implements CarouselListener {
  /** The tile that was in the middle when the row last stopped. */
  private rested: Tile
  /** The tile that is moving to the middle, if known. */
  private target: Tile
  /** What is moving the row: the player, a script, or nothing. */
  private mover: 'player' | 'script' | null = null
  private isHeld = false
  /** Whether the row is making its final scroll, which puts the tile exactly in the middle. */
  private isAligning = false
  private timer: ReturnType<typeof setTimeout> | undefined
  private readonly row: Row
  private readonly wearing: Wearing

  constructor(row: Row, wearing: Wearing) {
    this.row = row
    this.wearing = wearing
  }

  /** Immediately moves a tile to the middle, without choosing it. */
  place(tile: Tile): void {
    this.end()
    this.rested = tile
    if (!tile) return
    this.row.centre(tile, false)
    // The row's momentum may still carry it past this tile. Once the row stops, `settle` moves it back.
    this.mover = 'script'
    this.target = tile
    this.wait()
  }

  /** Moves the tile of the worn piece to the middle after the look has changed outside the row. */
  follow(): void {
    const chosen = this.wearing.chosen(this.rested)
    if (chosen !== this.rested && !this.isHeld) this.place(chosen)
  }

  /**
   * Called when another control has changed the look. If the player has just scrolled to another tile, it isn't chosen,
   * and the row returns to the tile of the worn piece.
   */
  cancelMove(): void {
    if (this.mover === 'player' && !this.isHeld) this.place(this.wearing.chosen(this.rested))
  }

  /** Called when the tiles or the row's width have changed. */
  resized(): void {
    if (this.mover === 'player') return
    const isThere = this.rested?.isConnected
    this.place(isThere ? this.rested : this.wearing.chosen(undefined))
  }

  /** Called when the keyboard or a screen reader moves to a tile. */
  focused(tile: HTMLElement): void {
    if (this.mover !== 'player') this.place(tile)
  }

  scrolled(): void {
    this.mover ??= 'player'
    this.wait()
  }

  /** Called when the player scrolls the row by hand. This cancels an earlier press on a tile. */
  grabbed(): void {
    this.mover = 'player'
    this.target = undefined
    this.isAligning = false
    this.wait()
  }

  /** Called when a touch or mouse press begins. Nothing is chosen until it ends. */
  hold(): void {
    this.isHeld = true
    clearTimeout(this.timer)
  }

  release(): void {
    if (!this.isHeld) return
    this.isHeld = false
    if (this.mover) this.wait()
  }

  /** Moves a pressed tile to the middle. Returns whether the tile was already there. */
  press(tile: HTMLElement): boolean {
    const isThere = this.row.isCentred(tile) && (this.target ?? tile) === tile
    if (isThere) {
      this.end()
      this.rested = tile
    } else {
      this.moveTo(tile)
    }
    return isThere
  }

  step(places: number): void {
    const from = this.target ?? this.row.nearest()
    const next = from && this.row.neighbour(from, places)
    if (next) this.moveTo(next)
  }

  /** Called when the row is about to disappear. Immediately chooses the tile that is moving to the middle. */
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
    if (!this.isHeld) this.timer = setTimeout(() => this.settle(), scrollEndMs)
  }

  private settle(): void {
    const tile = this.target ?? this.row.nearest()
    if (tile && Math.abs(this.row.scrollDistanceTo(tile)) > 0.5 && !this.isAligning) {
      this.target = tile
      this.isAligning = true
      this.row.centre(tile)
      this.wait()
    } else {
      this.rest(tile)
    }
  }

  private rest(tile: Tile): void {
    const wasMovedByPlayer = this.mover === 'player'
    const isNew = tile !== this.rested
    this.end()
    this.rested = tile
    if (!wasMovedByPlayer) return
    if (tile && isNew) this.wearing.choose(tile)
    // Moves back to the worn piece if the chosen one couldn't be put on, or if the look has changed in the meantime.
    this.follow()
  }

  private end(): void {
    clearTimeout(this.timer)
    this.mover = null
    this.target = undefined
    this.isAligning = false
  }
}
