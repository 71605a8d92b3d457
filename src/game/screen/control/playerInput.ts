import type { Clock, GamePage } from './environment.ts'
import type { GameController } from './gameController.ts'
import { isPlayfieldActive } from './runModes.ts'

const directions: ReadonlyMap<string, -1 | 1> = new Map([
  ['ArrowLeft', -1],
  ['a', -1],
  ['A', -1],
  ['ArrowRight', 1],
  ['d', 1],
  ['D', 1],
])
const scrollKeys: readonly string[] = [' ', 'ArrowUp', 'ArrowDown']

type Key = Pick<
  KeyboardEvent,
  'key' | 'repeat' | 'isTrusted' | 'ctrlKey' | 'altKey' | 'metaKey' | 'preventDefault'
>
type Pointer = Pick<PointerEvent, 'pointerId' | 'pointerType' | 'clientX' | 'movementX' | 'isTrusted'>

/** Applies key, mouse and touch events to the game. */
export class PlayerInput {
  private readonly game: GameController
  private readonly page: GamePage
  private readonly clock: Clock
  private hadDialog = false

  constructor(game: GameController, page: GamePage, clock: Clock) {
    this.game = game
    this.page = page
    this.clock = clock
  }

  /**
   * Records whether a dialog is open. Call this before any other key handler runs, because Escape may close the dialog.
   */
  recordOpenDialog(): void {
    this.hadDialog = this.page.hasDialog()
  }

  /**
   * `isElsewhere` means that the key belongs to a text field or dialog, `isOnControl` that a button or link has the
   * focus.
   */
  keyDown(event: Key, isElsewhere: boolean, isOnControl: boolean): void {
    const { game } = this
    const isPlaying = game.view().mode === 'playing'
    game.pauses.handlePlayerReturned()
    if (isElsewhere || event.ctrlKey || event.altKey || event.metaKey) return
    if (event.key === 'p' || event.key === 'Escape') {
      if (event.repeat) return
      if (isPlaying) {
        event.preventDefault()
        game.pauses.request()
      } else if (this.mayResume()) {
        event.preventDefault()
        game.pressPlay()
      }
      return
    }
    if (!isPlaying) return
    game.steering.countInput(event.isTrusted)
    const direction = directions.get(event.key)
    if (direction) game.steering.pressKey(direction)
    if (direction || (scrollKeys.includes(event.key) && !isOnControl)) event.preventDefault()
  }

  keyUp({ key }: Pick<KeyboardEvent, 'key'>): void {
    const direction = directions.get(key)
    if (direction) this.game.steering.releaseKey(direction)
  }

  /** Called when the pointer lock may have been gained or lost. Returns whether the game has it. */
  checkPointerLock(): boolean {
    const { game, page } = this
    const isHeld = page.holdsPointer()
    const { steering } = game
    const { mode, countdown } = game.view()
    if (isHeld && !isPlayfieldActive(mode, countdown !== null)) {
      // Releases the pointer lock, because the browser granted it after the game had stopped needing it.
      steering.guard.releaseForUi()
      page.unlockPointer()
      return false
    }
    if (steering.guard.observe(isHeld, this.clock.now())) game.pauses.handlePointerUnlock()
    return isHeld
  }

  mouseMove(event: Pointer): void {
    const { game } = this
    const { steering } = game
    const isLocked = this.checkPointerLock()
    if (!isLocked) steering.recordMouse(event.clientX)
    if (game.view().mode !== 'playing') return
    steering.countInput(event.isTrusted)
    if (isLocked) steering.moveLocked(event.movementX)
    else steering.moveMouse(event.clientX)
  }

  mouseLeave(): void {
    if (this.checkPointerLock() || this.game.view().mode !== 'playing') return
    this.game.steering.reanchor()
    this.game.pauses.request()
  }

  /** Handles a press anywhere on the game. Only a press on the canvas requests the pointer lock. */
  press(event: Pointer, target: 'picture' | 'play' | 'other'): void {
    const { game } = this
    const { steering } = game
    const { mode, countdown } = game.view()
    game.pauses.handlePlayerReturned()
    game.unlockSound()
    const isMouse = event.pointerType === 'mouse'
    steering.recordInputDevice(!isMouse)
    if (isMouse) {
      if (target === 'picture' && (mode === 'playing' || countdown)) steering.lockPointer()
      return
    }
    const finger = { id: event.pointerId, x: event.clientX }
    steering.recordTouch(finger, true)
    if (target === 'picture' || target === 'play' || mode === 'intro') steering.takeAnchor(finger)
    if (target === 'picture' && mode === 'playing') this.touchMove(event)
  }

  touchMove(event: Pointer): void {
    const { steering } = this.game
    const finger = { id: event.pointerId, x: event.clientX }
    steering.recordTouch(finger, false)
    if (this.game.view().mode !== 'playing') return
    steering.countInput(event.isTrusted)
    steering.moveTouch(finger)
  }

  lift(event: Pointer): void {
    this.game.unlockSound()
    this.game.steering.liftTouch(event.pointerId)
  }

  private mayResume(): boolean {
    const { pauses, steering } = this.game
    return pauses.waitsForPlayer && !this.hadDialog && !steering.guard.blocksResume(this.clock.now())
  }
}
