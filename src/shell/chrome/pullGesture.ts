const refreshAtPixels = 70
const maxShownPixels = 110

interface PullEnvironment {
  /**
   * Returns whether touches on `target`, such as a dialog, must not pull the page. Without `target`, returns whether
   * pulling is disabled everywhere.
   */
  isBlocked: (target?: EventTarget | null) => boolean
  show: (pixels: number) => void
  refresh: () => void
}

/** Follows one finger that pulls the page down from its top. The indicator moves half as far as the finger. */
export function createPullGesture({ isBlocked, show, refresh }: PullEnvironment) {
  let startY: number | null = null
  let travel = 0

  function letGo(shownPixels: number) {
    startY = null
    travel = 0
    show(shownPixels)
  }

  return {
    start(y: number, scrollY: number, target: EventTarget | null) {
      startY = scrollY <= 0 && !isBlocked(target) ? y : null
      travel = 0
    },
    move(y: number, scrollY: number) {
      if (startY === null) return
      if (scrollY > 0) startY = null
      travel = startY === null ? 0 : Math.max(0, y - startY)
      show(Math.min(maxShownPixels, travel / 2))
    },
    end() {
      const refreshes = startY !== null && travel / 2 >= refreshAtPixels && !isBlocked()
      letGo(refreshes ? refreshAtPixels : 0)
      if (refreshes) refresh()
    },
    /** Called when the system takes over the touch, for example for a notification or a system gesture. */
    cancel: () => letGo(0),
  }
}

export function pullIndicator(shownPixels: number) {
  if (shownPixels <= 4) return null
  return {
    sign: shownPixels >= refreshAtPixels ? '↻' : '↓',
    offsetPixels: shownPixels - 40,
    degrees: shownPixels * 4,
  }
}
