import { endAbandonedDeletion } from '#game/account/cloud/deleteGameData.ts'
import { reportPlayerStats } from '#game/account/playerReport.ts'
import { isApkWrapper } from '#game/account/session/androidApp.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import {
  dailyOpenEvent,
  progressEvents,
  progressLeavingEvent,
  progressResetEvent,
  settingsEvents,
} from '#game/model/announce.ts'
import { loadLiveConfig } from '#game/model/live/load.ts'
import { isItch } from '#shell/channel.ts'
import { askBeforeLeaving, reloadPage } from '#shell/leaveQuestion.ts'
import { announceGameClosed, holdReload } from '#shell/reloadGuard.ts'
import { whenIdle } from '#shell/whenIdle.ts'
import { createAchievementRecorder } from './achievementRecorder.ts'
import { browserEnvironment } from './browserPage.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { keepPlaces, turnMs } from './keepPlaces.ts'
import { listenToPlayer } from './listenToPlayer.ts'
import { Picture } from './picture.ts'
import { runAnimationLoops } from './runAnimationLoops.ts'
import { isClimbOn } from './runModes.ts'

const reportEveryMs = 60_000
/** Firefox usually aborts a closing tab's script within 30 ms, but a busy device takes longer. */
const abortTimeoutMs = 250

/** Opens the game on the page. Returns a function that closes it. */
export function openGame(game: GameController, elements: GameElements, isBesideTest: boolean): () => void {
  const environment = browserEnvironment(elements)
  const { page } = environment
  const picture = new Picture(game, elements)
  const closing = new AbortController()
  const { signal } = closing
  const releaseReload = holdReload(() => game.view().mode !== 'ready')
  loadLiveConfig()
  void endAbandonedDeletion()
  game.draw = () => picture.draw()

  const stopLoops = runAnimationLoops(game, picture, elements, environment)
  game.open({ isBesideTest, isInStore: isItch(), isInApp: isApkWrapper() })

  listenToPlayer(game, elements, page, signal)
  scrollToClimb(game, elements, signal)
  if (elements.section.current) keepPlaces(elements.section.current, signal)
  watchSize(game, elements, picture, signal)
  watchPage(game, signal)
  const stopAsking = askBeforeLeaving(() => {
    const { mode } = game.view()
    return mode === 'intro' || isClimbOn(mode)
  })
  const recordAchievements = createAchievementRecorder(game)
  const achievementTimer = setInterval(() => game.view().mode === 'playing' && recordAchievements(), 1000)
  whenIdle(() => audioEngine.prepare())

  return () => {
    closing.abort()
    stopAsking()
    clearInterval(achievementTimer)
    game.close()
    stopLoops()
    releaseReload()
    announceGameClosed()
  }
}

/**
 * Scrolls the page to the canvas when a climb begins or the player resumes it, and also when the phone is rotated,
 * unless the player has scrolled away from the game.
 */
function scrollToClimb(game: GameController, { canvas }: GameElements, signal: AbortSignal): void {
  // Whether the game is in the middle of the window. Updated late: when the phone has just been rotated, this is still
  // the value from before the rotation.
  let isInMiddle = false
  const sight = new IntersectionObserver(
    (entries) => {
      isInMiddle = entries.at(-1)!.isIntersecting
    },
    { root: document, rootMargin: '-49% 0px' },
  )
  if (canvas.current) sight.observe(canvas.current)

  let { mode, isLandscapePhone, countdown, pauseSeconds } = game.view()
  const unfollow = game.subscribe(() => {
    const before = { mode, isLandscapePhone, countdown }
    ;({ mode, isLandscapePhone, countdown, pauseSeconds } = game.view())
    const begins = mode === 'intro' || mode === 'start'
    const isTurned = isLandscapePhone !== before.isLandscapePhone
    // Whether the player is resuming the climb. False if no pause time is left, because the climb then resumes by
    // itself.
    const isResumed = mode === 'paused' && countdown && !before.countdown && pauseSeconds > 0
    const isKept = isTurned && isInMiddle
    if (!isKept && !(begins && mode !== before.mode) && !isResumed) return
    // Set immediately, because the phone may be rotated before the scrolling has finished.
    isInMiddle = true
    const scroll = () => canvas.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
    // After a rotation, the page first needs its new layout.
    if (isKept) setTimeout(scroll, turnMs)
    else scroll()
  })
  signal.addEventListener('abort', () => {
    unfollow()
    sight.disconnect()
  })
}

function watchSize(
  game: GameController,
  elements: GameElements,
  picture: Picture,
  signal: AbortSignal,
): void {
  const fitPicture = () => picture.fit()
  const refit = () => {
    game.settings.adaptToWindow(innerWidth, innerHeight)
    fitPicture()
    // Browsers report a rotation before they have updated the layout, so the canvas is resized again two frames later.
    requestAnimationFrame(() => requestAnimationFrame(fitPicture))
    setTimeout(fitPicture, 300)
  }
  window.addEventListener('resize', refit, { signal })
  window.addEventListener('orientationchange', refit, { signal })
  screen.orientation?.addEventListener('change', refit, { signal })
  const observer = new ResizeObserver(fitPicture)
  if (elements.canvas.current) observer.observe(elements.canvas.current)
  signal.addEventListener('abort', () => observer.disconnect())
  refit()
}

function watchPage(game: GameController, signal: AbortSignal): void {
  const on = (target: EventTarget, type: string, action: () => void) =>
    target.addEventListener(type, action, { signal })
  for (const event of progressEvents) on(window, event, game.refreshProgress)
  for (const event of settingsEvents) on(window, event, game.settings.reload)
  on(window, progressLeavingEvent, game.endRun)
  on(window, progressResetEvent, reloadPage)
  on(window, 'zorbo-visuals-changed', () => game.handleLookChange())
  on(window, dailyOpenEvent, game.popups.openDaily)
  on(document, 'visibilitychange', () => document.hidden && game.pauses.force())
  window.addEventListener('pagehide', (event) => waitForAbort(game, event), { signal })
  on(window, 'pagehide', game.endRun)
  on(window, 'blur', () => game.pauses.handlePlayerLeft())
  on(window, 'focus', () => game.pauses.handlePlayerReturned())

  const report = () => document.hidden || reportPlayerStats()
  on(window, 'online', report)
  on(window, 'focus', report)
  const reports = setInterval(report, reportEveryMs)
  report()

  const theme = new MutationObserver(() => game.draw())
  theme.observe(document.documentElement, { attributeFilter: ['class'] })
  signal.addEventListener('abort', () => {
    clearInterval(reports)
    theme.disconnect()
  })
}

/**
 * When a tab closes, Firefox aborts one script, but lets the following ones run. So this function only waits to be
 * aborted. Otherwise, Firefox could abort the next listener, which pays out the run.
 */
function waitForAbort(game: GameController, { persisted }: PageTransitionEvent): void {
  // Firefox aborts no script of a page that enters the back/forward cache.
  if (persisted || !game.isRunUnpaid() || !navigator.userAgent.includes('Firefox')) return
  const end = performance.now() + abortTimeoutMs
  while (performance.now() < end);
}
