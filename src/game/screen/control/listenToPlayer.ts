import { browserClock } from './browserClock.ts'
import type { GameController } from './gameController.ts'
import type { GameParts } from './gameParts.ts'
import { PlayerInput } from './playerInput.ts'
import type { GamePage } from './surroundings.ts'

const textFields = 'input, textarea, [contenteditable]:not([contenteditable="false"])'
const controls = 'button, a, select, summary, [tabindex]'

/** Brings what the page hears from keys, mouse and fingers to the game. */
export function listenToPlayer(
  game: GameController,
  { section: sectionPart, canvas }: GameParts,
  page: GamePage,
  signal: AbortSignal,
): void {
  const section = sectionPart.current
  if (!section) return
  const input = new PlayerInput(game, page, browserClock)
  const isIn = (event: Event, selector: string) =>
    event.target instanceof Element && event.target.closest(selector) !== null

  window.addEventListener('keydown', () => input.beforeKey(), { signal, capture: true })
  window.addEventListener(
    'keydown',
    (event) => input.keyDown(event, isIn(event, `${textFields}, [role="dialog"]`), isIn(event, controls)),
    { signal },
  )
  window.addEventListener('keyup', (event) => input.keyUp(event), { signal })
  window.addEventListener('pointermove', (event) => event.pointerType === 'mouse' && input.mouseMove(event), {
    signal,
  })
  window.addEventListener('pointerdown', () => game.pauses.comeBack(), { signal })
  document.addEventListener('mouseout', (event) => event.relatedTarget || input.mouseLeave(), { signal })
  document.addEventListener('pointerlockchange', () => input.checkPointerLock(), { signal })

  section.addEventListener(
    'pointerdown',
    (event) => {
      const isPlay = game.view().mode === 'ready' && isIn(event, '.zorbo-play-btn')
      const isPicture = event.target === canvas.current
      input.press(event, isPlay ? 'play' : isPicture ? 'picture' : 'other')
      // The finger that pressed Play steers from there on.
      if (isPlay && event.pointerType !== 'mouse' && event.isTrusted) capture(section, event.pointerId)
    },
    { signal },
  )
  section.addEventListener(
    'pointermove',
    (event) => {
      if (event.pointerType === 'mouse') return
      const steers = event.target === canvas.current || game.steering.holdsAnchor(event.pointerId)
      if (steers) input.touchMove(event)
      else game.steering.noteTouch({ id: event.pointerId, x: event.clientX }, false)
    },
    { signal },
  )
  for (const type of ['pointerup', 'pointercancel'] as const) {
    section.addEventListener(type, (event) => event.pointerType === 'mouse' || input.lift(event), { signal })
  }
  section.addEventListener('contextmenu', (event) => isIn(event, textFields) || event.preventDefault(), {
    signal,
  })
  section.addEventListener('click', () => game.popups.notePress(), { signal, capture: true })
  ignoreBlindPresses(game, section, signal)
  keepPageStill(section, signal)
}

/**
 * A press does only what could be seen when it began: the finger that pressed Play, or still steers as the run ends,
 * lies on whatever appears beneath it.
 */
function ignoreBlindPresses(game: GameController, section: HTMLElement, signal: AbortSignal): void {
  const whatIsSeen = () => {
    const { mode, popup, offer } = game.view()
    return { mode, popup, offer: offer?.takesPresses ? offer.id : undefined }
  }
  let pressed = whatIsSeen()
  const notePress = () => {
    pressed = whatIsSeen()
  }
  const checkClick = (event: MouseEvent) => {
    const { mode, popup, offer } = game.view()
    // A click without a count comes from the keyboard.
    const seen = event.detail === 0 ? whatIsSeen() : pressed
    const isNew = seen.mode !== mode || (popup && seen.popup !== popup) || (offer && seen.offer !== offer.id)
    if (isNew) {
      event.stopPropagation()
      event.preventDefault()
    }
  }
  section.addEventListener('pointerdown', notePress, { signal, capture: true })
  section.addEventListener('click', checkClick, { signal, capture: true })
}

function capture(section: HTMLElement, pointerId: number): void {
  try {
    section.setPointerCapture(pointerId)
  } catch {
    // The finger is gone already.
  }
}

/** Pulling down on the playfield neither reloads nor scrolls the page. */
function keepPageStill(section: HTMLElement, signal: AbortSignal): void {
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
      if (section.contains(target) && !(target instanceof HTMLCanvasElement)) return
      const isPull = (event.touches[0]?.clientY ?? 0) > startY
      if (scrollY <= 0 && isPull && event.cancelable) event.preventDefault()
    },
    { signal, passive: false },
  )
  const roots = [document.documentElement, document.body]
  const before = roots.map(({ style }) => style.overscrollBehaviorY)
  for (const { style } of roots) style.overscrollBehaviorY = 'none'
  signal.addEventListener('abort', () => {
    for (const [index, { style }] of roots.entries()) style.overscrollBehaviorY = before[index]!
  })
}
