import { cameraAnchorY, metresOf } from '#game/model/altitude.ts'
import { type BuilderElement, customElements, type Point } from './elements.ts'

/** The state of the run that determines whether and where elements appear. */
interface SpawnerMoment {
  /** The run's clock in seconds. */
  time: number
  altitude: number
  cameraY: number
  viewHeight: number
  worldWidth: number
}

/** An element that touched the hero, and its position. */
interface ElementTouch extends Point {
  kind: 'enemy' | 'collectible'
  value: number
}

interface LiveElement {
  element: BuilderElement
  originX: number
  spawnY: number
  /** Seconds. */
  age: number
}

const maxLive = 6
const maxAge = 30

/** Adds operators' enemies and collectibles to a run, and reports which ones the hero touches. */
export class CustomSpawner {
  /**
   * Whether operators' content affected this run: the hero touched an element, or an operator is trying out a drawing.
   */
  used = false
  live: readonly LiveElement[] = []
  /**
   * The time of each element's next appearance, in seconds on the run's clock. Only contains elements that can appear
   * at the current altitude.
   */
  private readonly next = new Map<string, number>()
  private readonly random: () => number

  constructor(random: () => number = Math.random) {
    this.random = random
  }

  reset(): void {
    this.live = []
    this.next.clear()
    this.used = false
  }

  step(
    dt: number,
    time: number,
    altitude: number,
    heroX: number,
    heroY: number,
    cameraY: number,
    viewHeight: number,
    worldWidth: number,
    elements = customElements,
  ): ElementTouch[] {
    const moment = { time, altitude, cameraY, viewHeight, worldWidth }
    for (const element of elements) this.spawnWhenDue(element, moment)
    const touches: ElementTouch[] = []
    const bottom = cameraY + 0.38 * viewHeight
    this.live = this.live.filter((object) => {
      object.age += dt
      const { kind, value, width } = object.element
      const { x, y } = this.pos(object, heroX)
      const reach = Math.max(10, width / 2)
      const touched = Math.abs(x - heroX) < reach && Math.abs(y - (heroY - 20)) < reach + 10
      if (touched) {
        this.used = true
        touches.push({ kind: kind === 'enemy' ? 'enemy' : 'collectible', value, x, y })
      }
      return !touched && y <= bottom + 120 && object.age <= maxAge
    })
    return touches
  }

  /** Returns the object's current position. Collectibles hover where they appeared. */
  pos({ element, originX, spawnY, age }: LiveElement, heroX: number): Point {
    const offset = customMotionOffset(element, age, originX, heroX)
    const y = element.kind === 'collectible' ? Math.sin(2 * age) * 4 : offset.y
    return { x: offset.x, y: spawnY + y }
  }

  private spawnWhenDue(element: BuilderElement, moment: SpawnerMoment): void {
    const { id, interval, minAltitude, maxAltitude } = element
    const metres = metresOf(moment.altitude)
    if (metres < minAltitude || metres > maxAltitude) {
      this.next.delete(id)
      return
    }
    const due = this.next.get(id) ?? moment.time + Math.min(1.5, interval)
    // If there are already `maxLive` objects, wait until one of them is gone.
    const spawns = moment.time >= due && this.live.length < maxLive
    this.next.set(id, spawns ? moment.time + interval : due)
    if (!spawns) return
    const originX = 20 + this.random() * Math.max(1, moment.worldWidth - 40)
    this.live = [...this.live, { element, originX, spawnY: this.spawnY(element, moment), age: 0 }]
  }

  private spawnY({ kind, template }: BuilderElement, { cameraY, viewHeight }: SpawnerMoment): number {
    const top = cameraY - cameraAnchorY * viewHeight
    if (kind === 'collectible') return top + viewHeight * (0.08 + this.random() * 0.27)
    // Start 100 units higher: patrolling and orbiting elements move around a point 100 units below their origin.
    if (template === 'patrol' || template === 'orbit') return top + viewHeight * 0.12 - 100
    return top - 40
  }
}

/** Returns an element's position after `t` seconds: x in world coordinates, y relative to where it appeared. */
export function customMotionOffset(
  { template, speed, amplitude }: Pick<BuilderElement, 'template' | 'speed' | 'amplitude'>,
  t: number,
  originX: number,
  targetX: number,
): Point {
  switch (template) {
    case 'zigzag':
      return { x: originX + Math.sin(2 * t) * amplitude, y: t * speed }
    case 'patrol':
      return { x: originX + Math.sin(t) * amplitude, y: 100 }
    case 'follow':
      return { x: originX + (targetX - originX) * Math.min(1, (t * speed) / 300), y: t * speed }
    case 'orbit':
      return { x: originX + Math.cos(t) * amplitude, y: 100 + Math.sin(t) * amplitude }
    default:
      return { x: originX, y: t * speed }
  }
}
