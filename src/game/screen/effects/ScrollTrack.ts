/*
 * Draws and drives a vertical scrollbar for one scrolling element. The constructor builds the bar
 * in a layer and binds its input, and `layOut` places it and sizes the thumb. Input handlers only
 * change the target's scroll position and styles, then call `schedule`; the thumb moves with the
 * next `layOut`. A press stores a `Drag` that later moves read, and ending it restores the styles
 * it overrode. `remove` undoes the changes to the target.
 */
import { scrollbarGeometry, scrollFromThumbDrag } from '#game/kit/scrollbarGeometry.ts'

const stepPixels = 40
/** Minimum padding beside the content, to make room for the bar. */
const minPadding = 16
/**
 * Shortest bar that is shown. `layOut` takes 8 pixels off the visible height, so an element needs
 * at least 32 visible pixels.
 */
const minTrack = 24
const colours = ['--card', '--primary', '--foreground', '--background']

/**
 * What a drag keeps from its start. `max` and `travel` stay fixed, so content that grows meanwhile
 * doesn't change how far the pointer scrolls.
 */
interface Drag {
  pointerId: number
  startY: number
  startScroll: number
  max: number
  travel: number
  /** The element's previous `scroll-snap-type`, restored after the drag. `behavior` is its `scroll-behavior`. */
  snapType: string
  behavior: string
}

interface Box {
  left: number
  right: number
  top: number
  bottom: number
}

/** The scrollbar of one element. */
export class ScrollTrack {
  private readonly target: HTMLElement
  private readonly schedule: () => void
  private readonly track = document.createElement('div')
  private readonly thumb = document.createElement('div')
  private drag: Drag | null = null

  constructor(target: HTMLElement, layer: HTMLElement, schedule: () => void) {
    this.target = target
    this.schedule = schedule
    const { track, thumb } = this
    track.className = 'zorbo-scroll-track zorbo-scroll-vertical'
    thumb.className = 'zorbo-scroll-thumb'
    track.tabIndex = 0
    for (const [name, value] of [
      ['role', 'scrollbar'],
      ['aria-label', 'Rolagem vertical'],
      ['aria-orientation', 'vertical'],
      ['aria-valuemin', '0'],
    ] as const) {
      track.setAttribute(name, value)
    }
    track.hidden = true
    track.append(thumb)
    layer.append(track)

    track.addEventListener('pointerdown', (event) => this.press(event))
    track.addEventListener('pointermove', (event) => this.move(event))
    // A released pointer fires both `pointerup` and `lostpointercapture`. The first ends the drag,
    // and the second then finds none.
    for (const type of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) {
      track.addEventListener(type, (event) => this.lift(event))
    }
    track.addEventListener('keydown', (event) => this.pressKey(event))
    // Can't be passive: `scrollBy` calls `preventDefault`, which a passive listener would ignore.
    track.addEventListener('wheel', (event) => this.scrollBy(event, event.deltaY), { passive: false })

    target.dataset.zorboScrollNative = 'true'
    // Keeps the inline padding, not the computed one, and does so before the change below, so that
    // `remove` can restore it.
    target.dataset.zorboScrollPad = target.style.paddingRight
    // A padding of 10px grows to 16px, while 24px stays. A value that isn't a number counts as 0.
    const padding = Number.parseFloat(getComputedStyle(target).paddingRight) || 0
    target.style.paddingRight = `${Math.max(padding, minPadding)}px`
  }

  remove(): void {
    this.endDrag()
    const { target } = this
    target.style.paddingRight = target.dataset.zorboScrollPad ?? ''
    delete target.dataset.zorboScrollNative
    delete target.dataset.zorboScrollPad
    this.track.remove()
  }

  /**
   * Places the bar along the visible part of its target. Hides it if there is nothing to scroll, or if something
   * covers the target.
   */
  layOut(root: HTMLElement): void {
    const { target, track, thumb } = this
    const visible = visibleBox(target, root)
    // Leaves 4 pixels free at each end: a target visible from 100 to 300 gets a bar of 192 pixels
    // that starts at 104.
    const length = Math.max(0, visible.bottom - visible.top - 8)
    const { clientHeight, scrollHeight, scrollTop } = target
    const geometry = scrollbarGeometry(clientHeight, scrollHeight, length, scrollTop)
    const isEmpty = visible.right <= visible.left || visible.bottom <= visible.top
    const style = getComputedStyle(target)
    // `isCovered` comes last, so the hit test only runs for a bar that would otherwise show.
    track.hidden =
      isEmpty ||
      geometry.max < 1 ||
      length < minTrack ||
      target.dataset.zorboNoscrollbar !== undefined ||
      !['auto', 'scroll'].includes(style.overflowY) ||
      root.querySelector('.zorbo-rungoals') !== null ||
      this.isCovered(visible)
    if (track.hidden) return

    // The game's section would cut off the bar of a dialog that reaches beyond it. Other dialogs scroll with the page.
    const dialog = target.closest('.zorbo-dialog-layer')
    const isFixed = dialog !== null && getComputedStyle(dialog).position === 'fixed'
    track.style.position = isFixed ? 'fixed' : ''
    // Window coordinates become offsets from the root, unless the bar is fixed. With the target's
    // right edge at 500 and the root's left edge at 100, `left` is 389.
    const origin = isFixed ? { left: 0, top: 0 } : root.getBoundingClientRect()
    for (const colour of colours) track.style.setProperty(colour, style.getPropertyValue(colour))
    track.style.left = `${visible.right - 11 - origin.left}px`
    track.style.top = `${visible.top + 4 - origin.top}px`
    track.style.height = `${length}px`
    thumb.style.height = `${geometry.thumb}px`
    thumb.style.transform = `translateY(${geometry.position}px)`
    track.setAttribute('aria-valuemax', String(Math.round(geometry.max)))
    track.setAttribute('aria-valuenow', String(Math.round(scrollTop)))
  }

  /**
   * Tests a single point near the right edge. For a box from 100 to 900 in a window 600 high, `y`
   * is 350. Ancestors and descendants of the target don't count as covering it.
   */
  private isCovered({ right, top, bottom }: Box): boolean {
    const { target, track } = this
    // The middle of what is in the window: there is nothing at a point outside it.
    const y = (Math.max(0, top) + Math.min(innerHeight, bottom)) / 2
    const stack = document.elementsFromPoint(right - 8, y)
    // Skips the layer, or the bar would count as covering its own target. The track has no parent
    // after `remove`, so `layOut` must not run any more by then.
    const first = stack.find((element) => !track.parentElement!.contains(element))
    return first !== undefined && !target.contains(first) && !first.contains(target)
  }

  private press(event: PointerEvent): void {
    if (event.button !== 0) return
    stop(event)
    const { target, track, thumb } = this
    const { clientHeight, scrollHeight, scrollTop, style } = target
    const box = track.getBoundingClientRect()
    const geometry = scrollbarGeometry(clientHeight, scrollHeight, box.height, scrollTop)
    const { max, travel } = geometry
    // Reads the inline styles before they are overwritten. Snapping or smooth scrolling would keep
    // the content from following the pointer directly.
    const { scrollSnapType: snapType, scrollBehavior: behavior } = style
    style.scrollSnapType = 'none'
    style.scrollBehavior = 'auto'
    // A press beside the thumb first centres the thumb on the pointer. With the bar's top at 100,
    // a thumb of 40 and a press at 250, the thumb should start 130 pixels down.
    if (!thumb.contains(event.target as Node)) {
      const start = event.clientY - box.top - geometry.thumb / 2
      target.scrollTop = scrollFromThumbDrag(0, start, max, travel)
    }
    // Stored after the jump above, so that the drag goes on from the new scroll position.
    this.drag = {
      pointerId: event.pointerId,
      startY: event.clientY,
      startScroll: target.scrollTop,
      max,
      travel,
      snapType,
      behavior,
    }
    // With the pointer captured, its moves reach the track even when it strays off the narrow bar.
    capture(track, event.pointerId)
    this.schedule()
  }

  private move(event: PointerEvent): void {
    const { drag } = this
    if (drag?.pointerId !== event.pointerId) return
    event.stopPropagation()
    const { startScroll, startY, max, travel } = drag
    // Uses the whole distance since the press, not the last step. A pointer that overshoots the
    // end and returns therefore meets the thumb at the same place again.
    this.target.scrollTop = scrollFromThumbDrag(startScroll, event.clientY - startY, max, travel)
    this.schedule()
  }

  private lift(event: PointerEvent): void {
    if (this.drag?.pointerId !== event.pointerId) return
    event.stopPropagation()
    this.endDrag()
  }

  /**
   * Does nothing without a drag, so `remove` can call it at any time.
   */
  private endDrag(): void {
    if (!this.drag) return
    const { snapType, behavior } = this.drag
    this.drag = null
    this.target.style.scrollSnapType = snapType
    this.target.style.scrollBehavior = behavior
    this.schedule()
  }

  private pressKey(event: KeyboardEvent): void {
    const { clientHeight, scrollHeight } = this.target
    // Home and End step by the full `scrollHeight` and rely on the browser to clamp. At 300 of
    // 1000, Home asks for -700 and gets 0.
    const steps = new Map([
      ['ArrowDown', stepPixels],
      ['ArrowRight', stepPixels],
      ['ArrowUp', -stepPixels],
      ['ArrowLeft', -stepPixels],
      ['PageDown', clientHeight],
      ['PageUp', -clientHeight],
      ['Home', -scrollHeight],
      ['End', scrollHeight],
    ])
    // Other keys keep their default action, so Tab still leaves the bar.
    const step = steps.get(event.key)
    if (step !== undefined) this.scrollBy(event, step)
  }

  private scrollBy(event: Event, pixels: number): void {
    stop(event)
    this.target.scrollTop += pixels
    this.schedule()
  }
}

/** Returns the visible part of an element. Its ancestors may clip it, unless it is fixed to the window. */
function visibleBox(target: HTMLElement, root: HTMLElement): Box {
  let box: Box = target.getBoundingClientRect()
  let { position } = getComputedStyle(target)
  // `position` belongs to the element below `parent`. A fixed ancestor thus still clips the box,
  // but nothing above it does.
  for (let parent = target.parentElement; parent && position !== 'fixed'; parent = parent.parentElement) {
    const style = getComputedStyle(parent)
    const clips = parent === root || style.overflowX !== 'visible' || style.overflowY !== 'visible'
    if (clips) box = intersect(box, parent.getBoundingClientRect())
    if (parent === root) break
    position = style.position
  }
  return box
}

/**
 * Boxes that don't meet give reversed edges: 0 to 10 and 20 to 30 become left 20, right 10.
 * `layOut` takes that as empty.
 */
function intersect(a: Box, b: Box): Box {
  return {
    left: Math.max(a.left, b.left),
    right: Math.min(a.right, b.right),
    top: Math.max(a.top, b.top),
    bottom: Math.min(a.bottom, b.bottom),
  }
}

function stop(event: Event): void {
  event.preventDefault()
  event.stopPropagation()
}

function capture(element: HTMLElement, pointerId: number): void {
  try {
    element.setPointerCapture(pointerId)
  } catch {
    // Ignored: the pointer has already been released, so it can't be captured.
  }
}
