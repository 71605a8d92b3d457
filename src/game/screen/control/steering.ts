import { clamp } from '#game/model/numbers.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import type { GamePage } from './environment.ts'

/** The hero moves this many times as far as the finger. */
const touchGain = 1.3
/**
 * Keys can't resume the run for this long after the pointer lock was released, because the Escape that released it may
 * also arrive as a key press.
 */
const releaseGraceMs = 250

/** Distinguishes a pointer lock released by the player from one released by the game. */
export class PointerLockGuard {
  held = false
  releasedAt = Number.NEGATIVE_INFINITY

  /** Returns whether the player has just released the pointer lock. */
  observe(isLocked: boolean, now: number): boolean {
    const isReleased = this.held && !isLocked
    this.held = isLocked
    if (isReleased) this.releasedAt = now
    return isReleased
  }

  blocksResume(now: number): boolean {
    return now - this.releasedAt < releaseGraceMs
  }

  /**
   * Call this before the game itself releases the pointer lock. Otherwise, the player would seem to have released it.
   */
  releaseForUi(): void {
    this.held = false
  }
}

/** Stops the hero where he is. */
export function resetPointerTarget(world: Pick<GameWorld, 'targetX' | 'bx' | 'keyDir'>): void {
  world.targetX = world.bx
  world.keyDir = 0
}

/**
 * Returns the hero's target while a finger steers. The finger started at `anchor.x`, when the target was
 * `anchor.target`.
 */
export function touchTargetX(
  anchor: { x: number; target: number },
  clientX: number,
  boxWidth: number,
  worldWidth: number,
): number {
  if (boxWidth <= 0) return anchor.target
  const distance = ((clientX - anchor.x) / boxWidth) * worldWidth * touchGain
  return clamp(anchor.target + distance, 0, worldWidth)
}

interface Finger {
  id: number
  x: number
}

/** Turns input into the world's `keyDir` and `targetX`. Callers check whether a climb is running. */
export class Steering {
  /** How many steering events came from the player and from scripts. */
  inputs = { real: 0, fake: 0 }
  readonly guard = new PointerLockGuard()

  private mouseX: number | null = null
  private mouseOffset = 0
  private mouseSign = 1
  /**
   * The last target set by the mouse. If the world's target differs, keys, launches or the wind have changed it since.
   */
  private mouseTarget: number | null = null
  private touchSign = 1
  /** The canvas's position when the mouse last steered. `touchBox` is the same for the finger. */
  private mouseBox = ''
  private touchBox = ''
  /** Whether keys or the mouse have steered since the finger did. */
  private isFingerStale = false
  private isByFinger = false
  private anchor: (Finger & { target: number }) | null = null
  private lastTouch: Finger | null = null

  private readonly world: GameWorld
  private readonly page: GamePage

  constructor(world: GameWorld, page: GamePage) {
    this.world = world
    this.page = page
  }

  startRun(): void {
    this.mouseOffset = 0
    this.mouseTarget = null
  }

  lockPointer(): void {
    if (!this.isByFinger && !this.page.holdsPointer()) this.page.lockPointer()
  }

  /**
   * Records whether the player steers with a finger. If so, unlocks the pointer, because touches have no position while
   * it is locked.
   */
  recordInputDevice(isFinger: boolean): void {
    this.isByFinger = isFinger
    if (isFinger) this.unlockPointer()
  }

  /** Stops steering and unlocks the pointer. */
  release(): void {
    this.reanchor()
    this.unlockPointer()
  }

  private unlockPointer(): void {
    this.guard.releaseForUi()
    if (this.page.holdsPointer()) this.page.unlockPointer()
  }

  /** Stops the hero where he is. The next mouse movement moves him from that position. */
  reanchor(): void {
    resetPointerTarget(this.world)
    this.anchor = null
    this.mouseOffset = this.mouseX === null ? 0 : this.world.bx - this.mouseSign * this.worldX(this.mouseX)
    this.mouseTarget = this.world.targetX
    this.mouseBox = this.getCanvasBoxKey()
  }

  countInput(isTrusted: boolean): void {
    if (isTrusted) this.inputs.real += 1
    else this.inputs.fake += 1
  }

  pressKey(direction: -1 | 1): void {
    this.world.keyDir = direction
    this.isFingerStale = true
  }

  releaseKey(direction: -1 | 1): void {
    if (this.world.keyDir === direction) this.world.keyDir = 0
  }

  /** Records the mouse's position while the pointer isn't locked, even if no climb is running. */
  recordMouse(clientX: number): void {
    this.mouseX = clientX
  }

  moveMouse(clientX: number): void {
    const { world } = this
    world.keyDir = 0
    this.isFingerStale = true
    if (world.locked) return
    if (clientX <= 3 || clientX >= this.page.width() - 4) {
      world.keyDir = clientX <= 3 ? -1 : 1
      // NaN makes the next mouse movement start from the hero's current target, so that he doesn't jump when the mouse
      // returns from the window's edge.
      this.mouseTarget = Number.NaN
      return
    }
    const sign = world.inverted ? -1 : 1
    const x = sign * this.worldX(clientX)
    const canvasBoxKey = this.getCanvasBoxKey()
    const isMoved =
      this.mouseTarget !== null && (this.mouseTarget !== world.targetX || canvasBoxKey !== this.mouseBox)
    if (isMoved || sign !== this.mouseSign) this.mouseOffset = world.targetX - x
    this.mouseSign = sign
    this.mouseBox = canvasBoxKey
    world.targetX = this.clampToWorld(x + this.mouseOffset)
    this.mouseTarget = world.targetX
  }

  /** Steers by the movement of a locked pointer, because a locked pointer has no position. */
  moveLocked(movementX: number): void {
    const { world } = this
    const width = this.page.canvasBox()?.width ?? 0
    world.keyDir = 0
    this.isFingerStale = true
    if (world.locked || width <= 0) return
    const distance = (movementX / width) * world.worldWidth
    world.targetX = this.clampToWorld(world.targetX + (world.inverted ? -distance : distance))
  }

  /** Records a finger or pen that went down or moved anywhere on the game. */
  recordTouch(finger: Finger, isDown: boolean): void {
    if (isDown || !this.lastTouch || this.lastTouch.id === finger.id) this.lastTouch = finger
  }

  takeAnchor({ id, x }: Finger, target = this.world.bx): void {
    this.anchor = { id, x, target }
    this.touchBox = this.getCanvasBoxKey()
    this.isFingerStale = false
  }

  holdsAnchor(id: number): boolean {
    return this.anchor?.id === id
  }

  liftTouch(id: number): void {
    if (this.anchor?.id === id) this.anchor = null
    if (this.lastTouch?.id === id) this.lastTouch = null
  }

  moveTouch(finger: Finger): void {
    const { world } = this
    world.keyDir = 0
    if (world.locked) {
      this.takeAnchor(finger)
      return
    }
    if (!this.anchor) {
      this.takeAnchor(finger)
      world.targetX = world.bx
    }
    if (!this.holdsAnchor(finger.id)) return
    const sign = world.inverted ? -1 : 1
    if (this.isFingerStale || sign !== this.touchSign || this.touchBox !== this.getCanvasBoxKey()) {
      this.takeAnchor(finger, world.targetX)
    }
    this.touchSign = sign
    const anchor = this.anchor!
    const width = this.page.canvasBox()?.width ?? 0
    // With reversed controls, mirrors the finger's position around the anchor, from which its movement is measured.
    const x = world.inverted ? 2 * anchor.x - finger.x : finger.x
    world.targetX = touchTargetX(anchor, x, width, world.worldWidth)
  }

  /** Lets the finger that pressed Play steer as soon as the climb begins. */
  anchorHeldFinger(): void {
    const { anchor, lastTouch } = this
    const finger = anchor && anchor.id !== lastTouch?.id ? anchor : lastTouch
    if (finger) this.takeAnchor(finger)
  }

  private worldX(clientX: number): number {
    const box = this.page.canvasBox()
    return box && box.width > 0 ? ((clientX - box.left) / box.width) * this.world.worldWidth : 0
  }

  private getCanvasBoxKey(): string {
    const box = this.page.canvasBox()
    return [box?.left, box?.width, this.world.worldWidth].join()
  }

  private clampToWorld(x: number): number {
    return clamp(x, 0, this.world.worldWidth)
  }
}
