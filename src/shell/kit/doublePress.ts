import { isFromPointer } from './lastPointerDown.ts'

/** The longest time between two touches of a trembling finger. */
const pauseMs = 400
/** How many pixels apart such touches may be if they meet different buttons: less than from one small button to the next. */
const touchReach = 40
/** The same for a mouse, which hardly moves unless people move it to another button. */
const mouseReach = 10
/** How long a press may take to change its button, for example if the host has to respond first. */
const longestEffectMs = 3000
const buttons = 'a, button, label'

interface Press {
  /** The element with `data-quick-presses`, or else the button, or else the innermost element under the pointer. */
  pressed: Element
  /** What `pressed` looked like before the press. */
  look: string
  clientX: number
  clientY: number
  /** What `pressed` looks like on the screen. Undefined until the first frame after the press. */
  shownLook?: string
  /** When `shownLook` appeared on the screen. */
  shownAt: number
}

/** The last press that wasn't ignored. Undefined once it can no longer affect the next one. */
let latest: Press | undefined
/** When the newest press began. Its click may come much later, if the finger rests or the page is busy. */
let startedAt = 0
/** Whether the newest press began shortly after the one before. */
let isRapid = false

/**
 * If a press makes its button disappear or say something else, ignores further presses in the same place until people can
 * have seen the change. So a trembling finger never confirms a question, deletes the next entry or closes what it has
 * opened.
 *
 * The attribute `data-quick-presses` makes exceptions for an element and its content. With `all`, quick presses count even
 * if each one changes what is under the finger, as in a carousel. With `one`, only the first counts even if the button
 * stays the same, for example because a second press would add another entry.
 */
export function ignoreDoublePresses(): void {
  // Not only clicks: a busy browser sends none for some of the taps in a quick series.
  addEventListener('pointerdown', noteStart, true)
  addEventListener('click', checkPress, true)
  addEventListener('keydown', checkKey, true)
}

function noteStart({ timeStamp }: Event): void {
  isRapid = timeStamp - startedAt < pauseMs
  startedAt = timeStamp
}

function checkPress(press: MouseEvent): void {
  if (!isFromPointer(press)) {
    // Scripted presses always count.
    if (!press.isTrusted) return
    noteStart(press)
  }
  if (latest && meetsChange(press, latest) && !isSeen(latest)) {
    press.preventDefault()
    press.stopPropagation()
    return
  }
  latest = describePress(press)
  watchEffect(latest)
  setTimeout(forget, longestEffectMs, latest)
}

function forget(press: Press): void {
  if (press === latest) latest = undefined
}

/** Returns whether a press may meet what the press before it has changed. */
function meetsChange(press: MouseEvent, { pressed, look, clientX, clientY }: Press): boolean {
  const hasChanged = lookOf(pressed) !== look
  if (pressed.contains(press.target as Element)) {
    if (pressed.matches('[data-quick-presses="all"]')) return false
    // On a link, one press is enough, even if the next page is slow to open.
    return hasChanged || pressed.matches('a, [data-quick-presses="one"]')
  }
  // When a button changes or disappears, the page may move the focus to another one.
  if (!isFromPointer(press)) return hasChanged
  const reach = (press as Partial<PointerEvent>).pointerType === 'mouse' ? mouseReach : touchReach
  const isNear = Math.hypot(press.clientX - clientX, press.clientY - clientY) < reach
  // While the button stays the same and in its place, a press beside it is meant for another one.
  return isNear && (hasChanged || !pressed.contains(document.elementFromPoint(clientX, clientY)))
}

/** Returns whether people can have seen what the press changed before they began the newest one. */
function isSeen({ pressed, shownLook, shownAt }: Press): boolean {
  // A trembling finger may press five times within this time. But people who press on steadily have to get on.
  const pause = isRapid ? 3 * pauseMs : pauseMs
  return lookOf(pressed) === shownLook && startedAt - shownAt >= pause
}

function describePress({ target, clientX, clientY, timeStamp }: MouseEvent): Press {
  const element = target as Element
  // Browsers also send a label's clicks to its checkbox, which is in another place.
  const pressed = element.closest('[data-quick-presses]') ?? element.closest(buttons) ?? element
  return { pressed, look: lookOf(pressed), clientX, clientY, shownAt: timeStamp }
}

/** Returns a button's text and whether it is expanded. Empty if the button is gone. */
function lookOf(pressed: Element): string {
  if (!pressed.isConnected) return ''
  const text = pressed.matches(buttons) && (pressed.getAttribute('aria-label') ?? pressed.textContent)
  return `${text} ${pressed.getAttribute('aria-expanded') ?? pressed.closest('details')?.open}`
}

/** Keeps `shownLook` up to date. A slow phone takes up to a second to show the effect of a press. */
function watchEffect(press: Press): void {
  requestAnimationFrame(() => {
    const shownLook = lookOf(press.pressed)
    // Waits until the frame is visible.
    if (shownLook !== press.shownLook)
      setTimeout(() => Object.assign(press, { shownLook, shownAt: performance.now() }))
    if (press === latest) watchEffect(press)
  })
}

function checkKey(event: KeyboardEvent): void {
  // With other keys, people move the focus themselves.
  if (event.key !== 'Enter' && event.key !== ' ') latest = undefined
  // Browsers press a button again and again while Enter is held down.
  const isHeld = event.repeat && event.key === 'Enter'
  if (isHeld && event.target instanceof HTMLButtonElement) event.preventDefault()
}
