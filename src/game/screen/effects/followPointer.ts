/*
 * Keeps a drawn cursor at the mouse and lets its leaf swing. Pointer events place the cursor at
 * once and leave a `push`, which the animation loop in `swing` turns into a damped swing. Movement
 * starts the loop, and it ends once the leaf is almost still.
 */
import { clamp } from '#game/model/numbers.ts'

const frameMs = 1000 / 60
const maxDegrees = 22

/** Moves a drawn cursor with the mouse while it is over the section. Returns a function that stops this. */
export function followPointer(section: HTMLElement, cursor: HTMLElement): () => void {
  const leaf = cursor.querySelector<SVGElement>('[data-leaf]')
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches
  let last: { x: number; y: number } | null = null
  let push = 0
  let angle = 0
  let speed = 0
  let frame = 0
  let frameAt = 0

  function swing(now: number): void {
    // Time counted in frames of 60 per second: 0.5 at 120 Hz, at most 2 after a delay, and 1 if no
    // time has passed.
    const frames = Math.min(2, (now - frameAt) / frameMs || 1)
    frameAt = now
    // The leaf is pulled back towards 0 and loses speed. From rest, a push of 3 over one frame
    // gives a speed and an angle of 2.16.
    speed = (speed + (push - 0.12 * angle) * frames) * 0.72 ** frames
    angle = clamp(angle + speed * frames, -maxDegrees, maxDegrees)
    // Each push counts once, or the leaf would stay bent after the mouse stops.
    push = 0
    if (leaf) leaf.style.transform = `rotate(${isStill ? 0 : angle}deg)`
    // A `frame` of 0 tells `follow` that it must start the loop again.
    frame = Math.abs(angle) + Math.abs(speed) > 0.04 ? requestAnimationFrame(swing) : 0
  }

  function follow(event: PointerEvent): void {
    const { clientX: x, clientY: y } = event
    const box = section.getBoundingClientRect()
    const isOver = x >= box.left && x <= box.right && y >= box.top && y <= box.bottom
    const isMouse = event.pointerType === 'mouse' && document.pointerLockElement === null
    // During a drag, the cursor is also visible outside the section.
    cursor.hidden = !isMouse || (event.buttons === 0 && !isOver)
    if (cursor.hidden) return
    const { x: lastX, y: lastY } = last ?? { x, y }
    last = { x, y }
    cursor.style.transform = `translate(${x - box.left}px, ${y - box.top}px)`
    // Moving 10 right and 4 down gives 0.96. The first move after entering gives 0.
    push = clamp((x - lastX + 0.5 * (y - lastY)) * 0.08, -3, 3)
    if (frame) return
    frameAt = performance.now()
    frame = requestAnimationFrame(swing)
  }

  function leave(event: PointerEvent): void {
    if (event.buttons !== 0) return
    cursor.hidden = true
    // Forgets the position, so that entering elsewhere doesn't jolt the leaf.
    last = null
  }

  section.dataset.carrotCursor = 'true'
  // Listens in the capture phase, because handlers such as the scrollbar's stop the event from
  // bubbling.
  window.addEventListener('pointermove', follow, true)
  section.addEventListener('pointerleave', leave)
  return () => {
    delete section.dataset.carrotCursor
    window.removeEventListener('pointermove', follow, true)
    section.removeEventListener('pointerleave', leave)
    cancelAnimationFrame(frame)
    cursor.hidden = true
  }
}
