import { browserClock } from './browserClock.ts'
import type { GamePage } from './environment.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { PlayerInput } from './playerInput.ts'
import { fixButtonPresses } from './presses.ts'

const textFields = 'input, textarea, [contenteditable]:not([contenteditable="false"])'
const controls = 'button, a, select, summary, [tabindex="0"]'

/** Passes key, mouse and touch events from the page to the game. */
export function listenToPlayer(
  game: GameController,
  { section: sectionRef, canvas }: GameElements,
  page: GamePage,
  signal: AbortSignal,
): void {
  const section = sectionRef.current
  if (!section) return
  const input = new PlayerInput(game, page, browserClock)
  const isIn = (event: Event, selector: string) =>
    event.target instanceof Element && event.target.closest(selector) !== null
  // Touches on the run's cards at the edge of the canvas also steer, unless they scroll the cards.
  const isOnSteeringArea = (event: PointerEvent) =>
    event.target === canvas.current || (event.pointerType !== 'mouse' && isIn(event, '.zorbo-owned'))

  window.addEventListener('keydown', () => input.recordOpenDialog(), { signal, capture: true })
  window.addEventListener(
    'keydown',
    (event) => input.keyDown(event, isIn(event, `${textFields}, [role="dialog"]`), isIn(event, controls)),
    { signal },
  )
  window.addEventListener('keyup', (event) => input.keyUp(event), { signal })
  window.addEventListener('pointermove', (event) => event.pointerType === 'mouse' && input.mouseMove(event), {
    signal,
  })
  window.addEventListener('pointerdown', () => game.pauses.handlePlayerReturned(), { signal })
  document.addEventListener('mouseout', (event) => event.relatedTarget || input.mouseLeave(), { signal })
  document.addEventListener('pointerlockchange', () => input.checkPointerLock(), { signal })

  section.addEventListener(
    'pointerdown',
    (event) => {
      const isPlay = game.view().mode === 'ready' && isIn(event, '.zorbo-home .zorbo-play-btn')
      input.press(event, isPlay ? 'play' : isOnSteeringArea(event) ? 'picture' : 'other')
      // Captures the pointer, so that the finger that pressed Play can go on to steer.
      if (isPlay && event.pointerType !== 'mouse' && event.isTrusted) capture(section, event.pointerId)
    },
    { signal },
  )
  section.addEventListener(
    'pointermove',
    (event) => {
      if (event.pointerType === 'mouse') return
      if (isOnSteeringArea(event) || game.steering.holdsAnchor(event.pointerId)) input.touchMove(event)
      else game.steering.recordTouch({ id: event.pointerId, x: event.clientX }, false)
    },
    { signal },
  )
  for (const type of ['pointerup', 'pointercancel'] as const) {
    section.addEventListener(type, (event) => event.pointerType === 'mouse' || input.lift(event), { signal })
  }
  section.addEventListener('contextmenu', (event) => isIn(event, textFields) || event.preventDefault(), {
    signal,
  })
  section.addEventListener('click', () => game.popups.recordPress(), { signal, capture: true })
  fixButtonPresses(game, section, signal)
  preventPageScroll(section, () => canvas.current, signal)
}

function capture(section: HTMLElement, pointerId: number): void {
  try {
    section.setPointerCapture(pointerId)
  } catch {
    // Ignored: the finger has already been lifted, so its pointer can't be captured.
  }
}

/** Prevents pull-to-refresh and the swipe back to the previous page. */
function preventPageScroll(
  section: HTMLElement,
  playfield: () => HTMLElement | null,
  signal: AbortSignal,
): void {
  const scrollers = `.zorbo-visual-list, [role="dialog"], ${textFields}`
  let startY = 0
  window.addEventListener(
    'touchstart',
    (event) => {
      startY = event.touches[0]?.clientY ?? 0
    },
    { signal, passive: true },
  )
  window.addEventListener(
    'touchmove',
    (event) => {
      const target = event.target as Element
      if (target.closest?.(scrollers)) return
      if (section.contains(target) && target !== playfield()) return
      const isPull = (event.touches[0]?.clientY ?? 0) > startY
      if (scrollY <= 0 && isPull && event.cancelable) event.preventDefault()
    },
    { signal, passive: false },
  )
  // Disables overscrolling, and with it the swipe back to the previous page. This only works if scrollable elements in
  // the game let their overscroll reach the page.
  const ends = [document.documentElement, document.body].flatMap(({ style }) =>
    (['overscrollBehaviorX', 'overscrollBehaviorY'] as const).map((way) => ({
      style,
      way,
      before: style[way],
    })),
  )
  for (const { style, way } of ends) style[way] = 'none'
  signal.addEventListener('abort', () => {
    for (const { style, way, before } of ends) style[way] = before
  })
}
