import type { CarouselListener, CarouselRow } from '#game/kit/carousel/CarouselRow.ts'

type Row = Pick<CarouselRow, 'nearest' | 'neighbour' | 'isCentred' | 'wayTo' | 'centre'>
type Tile = HTMLElement | undefined

/** What the tiles of the row stand for. */
export interface Wearing {
  choose(tile: HTMLElement): void
  /** The tile that belongs in the middle of a row that rests at the given one, if it rested yet. */
  chosen(rested: Tile): Tile
}

/** A row that did not scroll for so many milliseconds has come to rest. */
const restMs = 220

/**
 * Chooses the tile that the player brings to rest in the middle of a carousel, by whatever means. What a script moves
 * there is not chosen, nor what lay there before.
 */
export class RestingChoice implements CarouselListener {
  /** The tile at which the row rested last. */
  private rested: Tile
  /** The tile that is on its way, if it is known already. */
  private target: Tile
  /** Who moves the row. */
  private mover: 'player' | 'script' | null = null
  private isHeld = false
  /** The last steps to the middle were asked for. */
  private isAligning = false
  private timer: ReturnType<typeof setTimeout> | undefined
  private readonly row: Row
  private readonly wearing: Wearing

  constructor(row: Row, wearing: Wearing) {
    this.row = row
    this.wearing = wearing
  }

  /** Brings a tile to the middle at once. It is not chosen. */
  place(tile: Tile): void {
    this.end()
    this.rested = tile
    if (!tile) return
    this.row.centre(tile, false)
    // A row that still has swing goes on by itself: then it is called back.
    this.mover = 'script'
    this.target = tile
    this.wait()
  }

  /** Something else was chosen, and not here. */
  follow(): void {
    const chosen = this.wearing.chosen(this.rested)
    if (chosen !== this.rested && !this.isHeld) this.place(chosen)
  }

  /** The player dressed him by other means: what was on its way to the middle is forgotten. */
  overrule(): void {
    if (this.mover === 'player' && !this.isHeld) this.place(this.wearing.chosen(this.rested))
  }

  /** The tiles or their room changed. */
  resized(): void {
    if (this.mover === 'player') return
    const isThere = this.rested?.isConnected
    this.place(isThere ? this.rested : this.wearing.chosen(undefined))
  }

  /** The keyboard, or a reader of the screen, goes to a tile by itself. */
  focused(tile: HTMLElement): void {
    if (this.mover !== 'player') this.place(tile)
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

  private rest(tile: Tile): void {
    const isPlayers = this.mover === 'player'
    const isNew = tile !== this.rested
    this.end()
    this.rested = tile
    if (!isPlayers) return
    if (tile && isNew) this.wearing.choose(tile)
    // He may wear something else by now, or could not put it on.
    this.follow()
  }

  private end(): void {
    clearTimeout(this.timer)
    this.mover = null
    this.target = undefined
    this.isAligning = false
  }
}
