import { cloneClass } from './glitchExit.ts'
import { ScrollTrack } from './ScrollTrack.ts'

/** How long the bars follow what moves after the start of an animation. */
const followMs = 320

/** Finds what scrolls below the root, now and later, and draws its bars in the layer. Answers how to undo all of it. */
export function watchScrollers(root: HTMLElement, layer: HTMLElement): () => void {
  const tracks = new Map<Element, ScrollTrack>()
  const added = new Set<Element>()
  let hasChanged = false
  let followsUntil = 0
  let frame = 0

  const schedule = () => {
    frame ||= requestAnimationFrame(update)
  }
  const sizes = new ResizeObserver(schedule)

  function update(): void {
    frame = 0
    if (hasChanged) scan()
    for (const track of tracks.values()) track.layOut(root)
    if (performance.now() < followsUntil) schedule()
  }

  function scan(): void {
    hasChanged = false
    for (const [target, track] of tracks) {
      if (root.contains(target)) continue
      sizes.unobserve(target)
      track.remove()
      tracks.delete(target)
    }
    for (const element of added) {
      if (!root.contains(element) || layer.contains(element)) continue
      // What a target holds may grow without the target doing so.
      if (tracks.has(element.parentElement!)) sizes.observe(element)
      consider(element)
    }
    added.clear()
  }

  function consider(target: Element): void {
    if (!(target instanceof HTMLElement) || layer.contains(target)) return
    // What is only left to go away is no longer scrolled.
    if (target.classList.contains(cloneClass)) return
    const { overflowY, scrollbarWidth, contentVisibility } = getComputedStyle(target)
    if (!tracks.has(target) && scrollbarWidth !== 'none' && ['auto', 'scroll'].includes(overflowY)) {
      tracks.set(target, new ScrollTrack(target, layer, schedule))
      for (const element of [target, ...target.children]) sizes.observe(element)
    }
    // The rows of a long list are laid out when they come into sight. They have no bars, and to ask them costs that work.
    if (contentVisibility === 'auto') return
    for (const child of target.children) consider(child)
  }

  const changes = new MutationObserver((mutations) => {
    for (const { target, addedNodes, removedNodes } of mutations) {
      if (layer.contains(target)) continue
      for (const node of addedNodes) if (mayScroll(node)) added.add(node)
      hasChanged ||= added.size > 0 || [...removedNodes].some(mayScroll)
    }
    if (hasChanged) schedule()
  })
  changes.observe(root, { childList: true, subtree: true })
  sizes.observe(root)

  const follow = () => {
    followsUntil = performance.now() + followMs
    schedule()
  }
  const listening = new AbortController()
  const { signal } = listening
  root.addEventListener('scroll', schedule, { signal, capture: true, passive: true })
  root.addEventListener('animationstart', follow, { signal })
  root.addEventListener('animationend', schedule, { signal })
  window.addEventListener('resize', schedule, { signal })

  for (const child of root.children) added.add(child)
  scan()
  schedule()
  return () => {
    cancelAnimationFrame(frame)
    changes.disconnect()
    sizes.disconnect()
    listening.abort()
    for (const track of tracks.values()) track.remove()
  }
}

/** What lies over the climb would be asked as it begins, when every millisecond is seen. */
const neverScrolls = '.zorbo-score, .zorbo-cooldowns'

/** The numbers over the climb are texts, the tiles of a shelf get their pictures one by one: all that changes often. */
function mayScroll(node: Node): node is Element {
  return node instanceof Element && !(node instanceof HTMLCanvasElement) && !node.closest(neverScrolls)
}
