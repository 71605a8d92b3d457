import { type CarouselDepth, carouselGap, carouselTileStyle } from './carouselDepth.ts'

interface Tile {
  element: HTMLElement
  /** Distance from the row's left end, in pixels. */
  centre: number
  width: number
  /** The last value written. Reading it back from `style` may return it in another notation. */
  transform?: string
}

/** Callbacks for a row's events. */
export interface CarouselListener {
  /** Called after every scroll, whether the player or the code caused it. */
  scrolled(): void
  /** Called when a finger, the wheel or a dragging mouse moves the row. */
  grabbed(): void
  /** Called when the row's width has changed. */
  resized(): void
}

/** Pixels that the mouse must move before it drags the row instead of clicking. */
const dragThreshold = 4
/** After a swipe on an arrow, the row coasts as far as its last speed would take it in this many milliseconds. */
const coastMs = 150

const keys: Readonly<Record<string, number | undefined>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
}

/**
 * Turns a scrolling row of buttons into a carousel. Its tiles recede towards the ends, and a mouse can drag it. The row
 * is a single tab stop, and the arrow keys press the previous or next tile. Call `measure` whenever the tiles change.
 */
export class CarouselRow {
  listener: CarouselListener | undefined
  private tiles: Tile[] = []
  private tabStop: HTMLElement | undefined
  private frame = 0
  private readonly list: HTMLElement
  private readonly depth: CarouselDepth
  private readonly closing = new AbortController()

  constructor(list: HTMLElement, depth: CarouselDepth) {
    this.list = list
    this.depth = depth
    this.addScrollListeners()
    this.enableMouseDrag()
    this.enableSwipeOnArrows()
    list.addEventListener('keydown', (event) => this.handleKeyDown(event), this.closing)
  }

  close(): void {
    this.closing.abort()
    cancelAnimationFrame(this.frame)
  }

  measure(): void {
    this.tiles = [...this.list.querySelectorAll<HTMLElement>(':scope > button')].map((element) => {
      const { offsetLeft, offsetWidth: width } = element
      return { element, centre: offsetLeft + width / 2, width }
    })
    this.tabStop = undefined
    for (const { element } of this.tiles) element.tabIndex = -1
    this.layOutSoon()
  }

  /** Returns the tile closest to the middle of the view. */
  nearest(): HTMLElement | undefined {
    return this.nearestTo(this.viewCentre())
  }

  private nearestTo(middle: number): HTMLElement | undefined {
    const away = ({ centre }: Tile) => Math.abs(centre - middle)
    return this.tiles.reduce<Tile | undefined>(
      (best, tile) => (best && away(best) <= away(tile) ? best : tile),
      undefined,
    )?.element
  }

  isCentred(tile: HTMLElement): boolean {
    return Math.abs(this.scrollDistanceTo(tile)) < 0.45 * (tile.offsetWidth + carouselGap)
  }

  /** Returns the tile that is `places` away, or the last one in that direction. */
  neighbour(tile: HTMLElement, places: number): HTMLElement | undefined {
    const place = this.tiles.findIndex(({ element }) => element === tile) + places
    return this.tiles[Math.max(0, Math.min(place, this.tiles.length - 1))]?.element
  }

  /** Returns how many pixels the row must scroll to centre the tile. */
  scrollDistanceTo(tile: HTMLElement): number {
    const found = this.tiles.find(({ element }) => element === tile)
    return found ? found.centre - this.viewCentre() : 0
  }

  centre(tile: HTMLElement, isSmooth = true): void {
    const isInstant = !isSmooth || matchMedia('(prefers-reduced-motion: reduce)').matches
    // Avoids `scrollBy`, because browsers may snap the row back to the previous tile afterwards.
    const left = this.list.scrollLeft + this.scrollDistanceTo(tile)
    this.list.scrollTo({ left, behavior: isInstant ? 'instant' : 'smooth' })
    this.layOutSoon()
  }

  private viewCentre(): number {
    return this.list.scrollLeft + this.list.clientWidth / 2
  }

  private layOutSoon(): void {
    cancelAnimationFrame(this.frame)
    this.frame = requestAnimationFrame(() => this.layOut())
  }

  private layOut(): void {
    const middle = this.viewCentre()
    for (const tile of this.tiles) {
      const { element, centre, width } = tile
      const look = carouselTileStyle((centre - middle) / (width + carouselGap), this.depth)
      const mark = String(look.isCentred)
      if (element.dataset.centered !== mark) element.dataset.centered = mark
      if (tile.transform === look.transform) continue
      tile.transform = look.transform
      element.style.transform = look.transform
      element.style.opacity = String(look.opacity)
    }
    const nearest = this.nearestTo(middle)
    if (nearest === this.tabStop) return
    if (this.tabStop) this.tabStop.tabIndex = -1
    if (nearest) nearest.tabIndex = 0
    this.tabStop = nearest
  }

  private addScrollListeners(): void {
    const { list, closing } = this
    const passive = { passive: true, signal: closing.signal }
    const scrolled = () => {
      this.layOutSoon()
      this.listener?.scrolled()
    }
    list.addEventListener('scroll', scrolled, passive)
    list.addEventListener('touchmove', () => this.listener?.grabbed(), passive)
    list.addEventListener(
      'wheel',
      ({ deltaX, shiftKey }) => (deltaX || shiftKey) && this.listener?.grabbed(),
      passive,
    )

    let { clientWidth } = list
    const observer = new ResizeObserver(() => {
      if (clientWidth === list.clientWidth) return
      clientWidth = list.clientWidth
      this.measure()
      this.listener?.resized()
    })
    observer.observe(list)
    closing.signal.addEventListener('abort', () => observer.disconnect())
  }

  /**
   * Lets players start a swipe on the arrows that cover the list's ends. Browsers only handle swipes on the list
   * itself.
   */
  private enableSwipeOnArrows(): void {
    const { list, closing } = this
    const row = list.parentElement!
    const passive = { passive: true, signal: closing.signal }
    let last: { x: number; at: number; speed: number } | null = null

    const start = ({ target, touches, timeStamp: at }: TouchEvent) => {
      last = list.contains(target as Node) ? null : { x: touches[0]!.clientX, at, speed: 0 }
    }
    const move = ({ touches, timeStamp: at }: TouchEvent) => {
      if (!last) return
      const x = touches[0]!.clientX
      const moved = last.x - x
      last = { x, at, speed: moved / Math.max(1, at - last.at) }
      list.dataset.dragging = 'true'
      list.scrollLeft += moved
      this.listener?.grabbed()
    }
    const end = () => {
      if (last?.speed) list.scrollTo({ left: list.scrollLeft + last.speed * coastMs, behavior: 'smooth' })
      last = null
      delete list.dataset.dragging
    }

    row.addEventListener('touchstart', start, passive)
    row.addEventListener('touchmove', move, passive)
    row.addEventListener('touchend', end, passive)
    row.addEventListener('touchcancel', end, passive)
  }

  private enableMouseDrag(): void {
    const { list, closing } = this
    let drag: { x: number; offset: number; hasMoved: boolean } | null = null
    let isClickOfDrag = false

    const start = ({ pointerType, button, clientX }: PointerEvent) => {
      if (pointerType === 'mouse' && button === 0) {
        drag = { x: clientX, offset: list.scrollLeft, hasMoved: false }
      }
    }
    const move = ({ pointerId, buttons, clientX }: PointerEvent) => {
      if (!drag) return
      if (buttons === 0) return end()
      const moved = clientX - drag.x
      if (!drag.hasMoved) {
        if (Math.abs(moved) <= dragThreshold) return
        drag.hasMoved = true
        list.dataset.dragging = 'true'
        list.setPointerCapture(pointerId)
      }
      this.listener?.grabbed()
      list.scrollLeft = drag.offset - moved
    }
    const end = () => {
      isClickOfDrag = drag?.hasMoved ?? false
      drag = null
      delete list.dataset.dragging
      // Waits for the click that browsers send right after a drag, because `blockClickAfterDrag` must block it.
      setTimeout(() => {
        isClickOfDrag = false
      })
    }
    const blockClickAfterDrag = (event: MouseEvent) => {
      if (isClickOfDrag) event.stopPropagation()
      isClickOfDrag = false
    }

    list.addEventListener('pointerdown', start, closing)
    list.addEventListener('pointermove', move, closing)
    list.addEventListener('pointerup', end, closing)
    list.addEventListener('pointercancel', end, closing)
    list.addEventListener('click', blockClickAfterDrag, { capture: true, signal: closing.signal })
    list.addEventListener('dragstart', (event) => event.preventDefault(), closing)
  }

  private handleKeyDown(event: KeyboardEvent): void {
    const places = keys[event.key]
    const tile = this.tiles.find(({ element }) => element === event.target)?.element
    if (!places || !tile) return
    event.preventDefault()
    const next = this.neighbour(tile, places)
    if (!next || next === tile) return
    // Clicks the tile before focusing it. In the wardrobe, focusing it first would move the row without an animation.
    next.click()
    next.focus({ preventScroll: true })
  }
}
