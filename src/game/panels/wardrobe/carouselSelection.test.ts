/*
 * Tests `CarouselSelection` on a simulated row, without a browser, for one main rule: once the row
 * stops, the tile in the middle is the one worn. `SimulatedRow` plays both the carousel and the
 * wardrobe, so calls from the selection move its position or change `worn`, and movement is
 * reported back through `scrolled`. Random sequences of moves run on fake timers, and a failing
 * one is shortened before it is reported. Fixed scenarios cover particular cases.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { seedRange } from '#game/model/histories.fixture.ts'
import { clamp } from '#game/model/numbers.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { CarouselSelection } from './CarouselSelection.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The distance in pixels from one tile to the next, so place 3 is centred when the row has
 * scrolled 312 pixels.
 */
const pitch = 104
const frameMs = 16
const tileCount = 12

interface SimulatedTile {
  place: number
  isConnected: boolean
}

/** A wardrobe of twelve pieces, whose row scrolls as in a browser: scripts can't stop its momentum. */
class SimulatedRow {
  readonly tiles: SimulatedTile[] = Array.from({ length: tileCount }, (_, index) => ({
    place: index,
    isConnected: true,
  }))
  readonly selection: CarouselSelection
  worn = 3
  /** How many times the row has changed the hero's look. */
  changes = 0
  private left = 0
  /**
   * The offset towards which the row is moving, or null while it stands still.
   */
  private goal: number | null = null
  /**
   * True while momentum from a swipe moves the row. During that time `centre` can't replace the
   * goal.
   */
  private hasSwing = false
  private isHeld = false

  constructor() {
    const row = {
      nearest: () => this.tiles[this.place()],
      neighbour: (tile: SimulatedTile, places: number) => this.tiles[clampPlace(tile.place + places)],
      // Within 46.8 pixels of the middle, which is a little less than half a pitch.
      isCentred: (tile: SimulatedTile) => Math.abs(this.scrollDistanceTo(tile)) < 0.45 * pitch,
      scrollDistanceTo: (tile: SimulatedTile) => this.scrollDistanceTo(tile),
      centre: (tile: SimulatedTile, isSmooth = true) => {
        // An instant move shifts the row even during momentum, but the goal of the momentum stays,
        // so the next frames carry the row on towards it.
        if (!isSmooth && this.left !== tile.place * pitch) this.scrollTo(tile.place * pitch)
        if (!this.hasSwing) this.goal = isSmooth ? tile.place * pitch : null
      },
    }
    const wearing = {
      choose: ({ place }: SimulatedTile) => {
        // Enforces that nothing is put on during a touch: a breach fails the test at once.
        if (this.isHeld) throw new Error('chose a tile while a finger was on the row')
        this.worn = place
        this.changes += 1
      },
      chosen: () => this.tiles[this.worn],
    }
    this.selection = new CarouselSelection(row as never, wearing as never)
    this.selection.follow()
  }

  place(): number {
    return clampPlace(this.left / pitch)
  }

  wait(ms: number): void {
    // Each frame runs the due timers first and then covers a quarter of the remaining way: of 104
    // pixels, 26 in the first frame. Below 4 pixels the row jumps to its goal, since it would
    // otherwise approach it without arriving.
    for (let passed = 0; passed < ms; passed += frameMs) {
      vi.advanceTimersByTime(frameMs)
      if (this.goal === null) continue
      const way = this.goal - this.left
      this.scrollTo(Math.abs(way) < 4 ? this.goal : this.left + way * 0.25)
      // Compared after scrolling, because the selection may have set another goal while it handled
      // the scroll.
      if (this.left === this.goal) this.stand()
    }
  }

  /** Drags the row with a finger, which then stays still for `restMs` before it is lifted. */
  swipe(places: number, restMs = 0, duringSwipe = () => {}): void {
    this.selection.hold()
    this.isHeld = true
    this.stand()
    this.selection.grabbed()
    // Half of the way is dragged. A finger lifted without a rest leaves the other half to
    // momentum, while after a rest the row just settles on the nearest place.
    this.scrollTo(this.left + (places * pitch) / 2)
    this.wait(50 + restMs)
    duringSwipe()
    this.isHeld = false
    this.selection.release()
    this.goal = clampPlace(this.left / pitch + (restMs === 0 ? places / 2 : 0)) * pitch
    this.hasSwing = true
  }

  press(place: number): void {
    this.selection.hold()
    this.stand()
    this.selection.release()
    const tile = this.tiles[clampPlace(place)]!
    // Follows the row component: a press accepted by the selection wears the tile, unless it is
    // worn already.
    if (this.selection.press(tile as never) && this.worn !== tile.place) this.worn = tile.place
  }

  /** Presses the button that takes everything off, or the one that puts on a complete set. */
  changeWholeLook(place: number): void {
    this.worn = clampPlace(place)
    // Cancelling precedes following, as in the component, where the event cancels the move and the
    // new `worn` triggers `follow`.
    this.selection.cancelMove()
    this.selection.follow()
  }

  /** Simulates another tab that changes the look. */
  wearElsewhere(place: number): void {
    this.worn = clampPlace(place)
    this.selection.follow()
  }

  private stand(): void {
    this.goal = null
    this.hasSwing = false
  }

  private scrollDistanceTo(tile: SimulatedTile): number {
    return tile.place * pitch - this.left
  }

  private scrollTo(left: number): void {
    this.left = left
    this.selection.scrolled()
  }
}

function clampPlace(place: number): number {
  return clamp(Math.round(place), 0, tileCount - 1)
}

/**
 * Each move takes a number from 0 up to 1 and scales it to its own range. For `flick`, 0.9 gives 8
 * × 0.9 − 4 = 3.2 places, and for `wait`, 0.2 gives 100 ms.
 */
const moves: Readonly<Record<string, (row: SimulatedRow, n: number) => void>> = {
  wait: (row, n) => row.wait(n * 500),
  flick: (row, n) => row.swipe(8 * n - 4),
  swipe: (row, n) => row.swipe(4 * n - 2, 600),
  'wear elsewhere beneath a finger': (row, n) =>
    row.swipe(n - 0.5, 300, () => row.wearElsewhere(n * tileCount)),
  press: (row, n) => row.press(row.place() + (n < 0.3 ? -1 : n > 0.7 ? 1 : 0)),
  step: (row, n) => row.selection.step(n < 0.5 ? -1 : 1),
  'wear elsewhere': (row, n) => row.wearElsewhere(n * tileCount),
  'dress otherwise': (row, n) => row.changeWholeLook(n * tileCount),
  resize: (row) => row.selection.resized(),
}

/** Runs the steps, and returns the fault found once the row has stopped, if any. */
function play(steps: readonly (readonly [move: string, n: number])[]): string | undefined {
  const row = new SimulatedRow()
  for (const [move, n] of steps) moves[move]!(row, n)
  row.wait(3000)
  const { changes } = row
  if (row.place() !== row.worn) return `shows ${row.place()}, but ${row.worn} is worn`
  // A resize after everything has settled may move the row but must not change the look.
  row.selection.resized()
  row.wait(3000)
  return row.changes === changes ? undefined : 'changed by itself'
}

test('the tile that rests in the middle is worn, regardless of the order of events', () => {
  const names = Object.keys(moves)
  const { histories, first } = seedRange(400)
  for (let seed = first; seed < first + histories; seed++) {
    const random = seededRandom(seed)
    const steps = Array.from({ length: 12 }, () => {
      return [names[Math.floor(random() * names.length)]!, random()] as const
    })
    const fault = play(steps)
    if (!fault) continue
    let shortest = steps
    // Leaves out one step at a time and keeps the shorter sequence if it still fails. The index
    // advances just when a step is needed, since after a removal the next step has taken its
    // place.
    for (let at = 0; at < shortest.length; ) {
      const tried = shortest.toSpliced(at, 1)
      if (play(tried)) shortest = tried
      else at += 1
    }
    expect.fail(`${play(shortest)} (seed ${seed}: ${JSON.stringify(shortest)})`)
  }
})

/** Regressions: sequences of steps that used to fail. */
test.each([
  [
    'everything is taken off while momentum moves the row',
    [
      ['flick', 0.9],
      ['wait', 0.2],
      ['wear elsewhere', 0],
    ],
  ],
  ['another tab changed the look while a finger was on the row', [['wear elsewhere beneath a finger', 0.6]]],
] as const)('when %s, the row returns to what is worn', (_, steps) => {
  expect(play(steps)).toBeUndefined()
})

test('if the row disappears, the tile pressed last is worn immediately, not one that it passes', () => {
  const row = new SimulatedRow()
  row.selection.step(1)
  row.selection.step(1)
  row.wait(60)
  row.selection.finish()
  // Two steps from place 3 lead to 5. A single change shows that place 4 was passed without being
  // worn.
  expect([row.worn, row.changes]).toEqual([5, 1])
})

test('a tile that only has the keyboard focus is not worn', () => {
  const row = new SimulatedRow()
  row.selection.focused(row.tiles[8] as never)
  row.wait(2000)
  // The focus brings tile 8 to the middle, yet 3 stays worn until the tile is pressed.
  expect([row.place(), row.worn]).toEqual([8, 3])
  row.press(8)
  expect(row.worn).toBe(8)
})
