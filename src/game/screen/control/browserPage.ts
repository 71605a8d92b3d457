import { takeRankingTicket } from '#game/account/ranking/tickets.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { haptic } from '#game/kit/haptics.ts'
import { recordOwnershipAchievements } from '#game/model/achievements/recorders.ts'
import { announce } from '#game/model/announce.ts'
import { itchPageUrl } from '#shell/channel.ts'
import { isTestRunning } from '#shell/testRunning.ts'
import { browserClock } from './browserClock.ts'
import type { GameEnvironment, GamePage } from './environment.ts'
import type { GameElements } from './gameElements.ts'
import { dismissDailyReward, isDue } from './lobbyNews.ts'
import { achievementProgressSince, settleRun } from './settleRun.ts'

/** Returns the `GamePage` for the real page. Tests use a simulated one. */
export function browserPage(section: () => HTMLElement | null, canvas: () => HTMLElement | null): GamePage {
  // Created only once, because every frame reads it, and creating a media query is slow.
  const stillness = matchMedia('(prefers-reduced-motion: reduce)')
  return {
    isHidden: () => document.hidden,
    isInView() {
      const { top = Infinity, bottom = Infinity } = canvas()?.getBoundingClientRect() ?? {}
      const middle = (top + bottom) / 2
      return middle > 0 && middle < innerHeight
    },
    isMeasuring: isTestRunning,
    hasDialog: () => document.querySelector('[role="dialog"][aria-modal="true"]') !== null,
    prefersReducedMotion: () => stillness.matches,
    canvasBox: () => canvas()?.getBoundingClientRect() ?? null,
    width: () => innerWidth,
    holdsPointer: () => document.pointerLockElement !== null && document.pointerLockElement === section(),
    lockPointer() {
      if (matchMedia('(pointer: fine)').matches) ignoreRejection(() => section()?.requestPointerLock?.())
    },
    unlockPointer: () => document.exitPointerLock(),
    openStorePage() {
      const url = itchPageUrl()
      // Ignores the error if the store's frame forbids navigating the top window.
      if (url) ignoreRejection(() => window.top?.location.assign(url))
    },
    notifyStoreOfExit: () =>
      ignoreRejection(() => window.parent.postMessage({ type: 'zorbo:close', url: itchPageUrl() }, '*')),
    closeOtherPanels: () => announce('zorbo:close-panels'),
  }
}

async function ignoreRejection(action: () => unknown): Promise<void> {
  try {
    await action()
  } catch {}
}

/** Connects the game to the browser's clock, sound and page, and to the player's stored progress. */
export function browserEnvironment(elements: GameElements): GameEnvironment {
  return {
    clock: browserClock,
    audio: audioEngine,
    page: browserPage(
      () => elements.section.current,
      () => elements.canvas.current,
    ),
    settleRun,
    achievementProgressSince,
    isDue,
    dismissDailyReward,
    recordOwnership: recordOwnershipAchievements,
    takeTicket: takeRankingTicket,
    haptic,
  }
}
