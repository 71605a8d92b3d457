import { cloneClass } from './glitchExit.ts'
import { ScrollTrack } from './ScrollTrack.ts'

/** How long the scrollbars keep following their elements after an animation has started. */
const followMs = 320

/**
 * Adds a scrollbar to `layer` for everything that scrolls inside `root`, now or later. Returns a function that removes
 * all scrollbars.
 */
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
      if (root.contains(target) && scrolls(target)) continue
      sizes.unobserve(target)
      track.remove()
      tracks.delete(target)
    }
    for (const element of added) {
      if (!root.contains(element) || layer.contains(element)) continue
      // Also observes the children of scrolling elements: the content can grow while the element keeps its size.
      if (tracks.has(element.parentElement!)) sizes.observe(element)
      findScrollers(element)
    }
    added.clear()
  }

  function findScrollers(target: Element): void {
    if (!(target instanceof HTMLElement) || layer.contains(target)) return
    // The flickering copy of a closed dialog needs no scrollbar.
    if (target.classList.contains(cloneClass)) return
    const { scrollbarWidth, contentVisibility } = getComputedStyle(target)
    if (!tracks.has(target) && scrollbarWidth !== 'none' && scrolls(target)) {
      tracks.set(target, new ScrollTrack(target, layer, schedule))
      for (const element of [target, ...target.children]) sizes.observe(element)
    }
    // Skips the rows of long lists: they never scroll, and inspecting them would make the browser lay out even rows
    // that are out of view.
    if (contentVisibility === 'auto') return
    for (const child of target.children) findScrollers(child)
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
  // In a window of another size, other elements may scroll.
  const rescan = () => {
    for (const child of root.children) added.add(child)
    hasChanged = true
    follow()
  }
  const listening = new AbortController()
  const { signal } = listening
  root.addEventListener('scroll', schedule, { signal, capture: true, passive: true })
  root.addEventListener('animationstart', follow, { signal })
  root.addEventListener('animationend', schedule, { signal })
  window.addEventListener('resize', rescan, { signal })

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

function scrolls(element: Element): boolean {
  return ['auto', 'scroll'].includes(getComputedStyle(element).overflowY)
}

/**
 * Elements that are never searched for scrollable content. They appear as the climb begins, when every millisecond
 * counts.
 */
const ignoredSelector = '.zorbo-score, .zorbo-cooldowns'

/**
 * Returns whether a node may scroll or contain something that does. Text nodes and canvases can't, and they change
 * often.
 */
function mayScroll(node: Node): node is Element {
  return node instanceof Element && !(node instanceof HTMLCanvasElement) && !node.closest(ignoredSelector)
}
