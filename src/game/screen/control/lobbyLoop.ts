import { lastWardrobeInput } from '#game/kit/wardrobeInput.ts'
import { shouldSkipFrame } from '#game/model/performance.ts'
import { pushTrailPoint } from '#game/model/sets/trailRecorder.ts'
import type { Cancel, Clock, GamePage } from './environment.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { createHeroPlacer } from './heroPlacement.ts'
import { easeTowards, INTRO_CAMERA_MS, introPose, introWeights } from './lobbyPose.ts'
import type { Picture } from './picture.ts'
import { coversLobby } from './visibleParts.ts'
import { layOutWardrobe } from './wardrobeLayout.ts'

const coveredPollMs = 120
const wardrobeZoom = 1.8
/** Limits the lobby to about 30 frames per second while only the hero's breathing and the weather are animated. */
const idleFrameMs = 30
/** Drawing pauses for this long after input in the wardrobe, so that its rows scroll smoothly. */
const inputPauseMs = 160

/** Animates the hero in the lobby, and his flight into the climb. Returns a function that stops it. */
export function startLobbyLoop(
  game: GameController,
  picture: Pick<Picture, 'layouts'>,
  elements: GameElements,
  clock: Clock,
  page: GamePage,
): Cancel {
  const { world } = game
  const lobby = animateLobby(game, picture, elements)
  let last = Number.NEGATIVE_INFINITY
  let drawnAt = Number.NEGATIVE_INFINITY
  resetLobby(elements)

  function frame(now: number): void {
    const { mode, panel, settings } = game.view()
    const isCovered = mode === 'ready' && coversLobby(panel)
    if (isCovered) lobby.finishEntrance()
    if (page.isHidden() || isCovered) {
      cancel = clock.after(coveredPollMs, () => frame(clock.now()))
      return
    }
    cancel = clock.onFrame(frame)
    if (shouldSkipFrame(now - last, settings.frameCap)) return
    const passedMs = Math.min(100, now - last)
    last = now

    const isStill = page.prefersReducedMotion()
    const { intro } = game
    const elapsed = intro ? now - intro.startedAt : 0
    const length = intro?.lengthMs ?? 1
    const pose = introPose(
      elapsed,
      length,
      world.viewHeight,
      now / 1000,
      now - game.lookChangedAt,
      isStill,
      game.relics,
      intro?.from ?? null,
    )
    game.pose = pose
    let isMoving = mode === 'intro' || pose.hop > 0
    if (mode === 'intro') fadeOutLobby(elements, pose.progress)
    else isMoving = lobby.show(pose, now, passedMs, isStill) || isMoving

    if (world.trail && pose.hop > 0) pushTrailPoint(world.trailPts, world.bx, -pose.hop - 10, pose.time)
    else world.trailPts.length = 0
    if (isMoving || (now - lastWardrobeInput.at > inputPauseMs && now - drawnAt >= idleFrameMs)) {
      drawnAt = now
      game.draw()
    }
    if (mode === 'intro' && (isStill || elapsed >= length)) game.endIntro()
  }

  let cancel = clock.onFrame(frame)
  return () => cancel()
}

type Pose = ReturnType<typeof introPose>

/** Animates the lobby's controls and its camera, until the next climb. */
function animateLobby(game: GameController, picture: Pick<Picture, 'layouts'>, elements: GameElements) {
  const { world } = game
  const heroPlacer = createHeroPlacer(world, elements)
  let layout = -1
  let placeBrand = createBrandPlacer(elements)
  return {
    /**
     * Skips the rest of the lobby's entrance animation. Panels that cover the lobby pause the animation, but the dock
     * below them must be usable.
     */
    finishEntrance(): void {
      if (game.view().splash !== 'gone' || game.splashFadedAt === 0) return
      game.splashFadedAt = 0
      fadeInLobby(elements, 1)
      placeBrand(introWeights(INTRO_CAMERA_MS, false))
    },

    /** Moves the controls and the camera for one frame. Returns whether the camera is still moving. */
    show(pose: Pose, now: number, passedMs: number, isStill: boolean): boolean {
      const { panel } = game.view()
      const sinceSplash = game.splashFadedAt === 0 ? INTRO_CAMERA_MS : now - game.splashFadedAt
      const weights = introWeights(sinceSplash, isStill)
      const target = panel === 'wardrobe' ? 1 : 0
      game.wardrobeShare = easeTowards(target, game.wardrobeShare, passedMs)
      const isNewLayout = layout !== picture.layouts
      layout = picture.layouts
      if (panel === null) {
        const defaultPose = { ...pose }
        moveCamera(defaultPose, 0, world.viewHeight)
        heroPlacer.update(defaultPose, now, isNewLayout, isStill)
      }
      const placement = heroPlacer.step(passedMs)
      moveCamera(pose, isStill ? 0 : game.wardrobeShare, world.viewHeight)
      // The wardrobe hides the lobby's controls, so the hero doesn't have to make room for them.
      const lobbyShare = 1 - (isStill ? target : game.wardrobeShare)
      pose.zoom *= 1 + (placement.size - 1) * lobbyShare
      pose.cameraY += placement.cameraY * lobbyShare + (1 - weights.camera) * world.viewHeight * 2.4

      if (isNewLayout) placeBrand = createBrandPlacer(elements)
      fadeInLobby(elements, weights.controls)
      placeBrand(weights)
      if (panel === 'wardrobe') layOutWardrobe(game, elements)
      return weights.camera < 1 || game.wardrobeShare !== target || placement.isMoving
    },
  }
}

/**
 * Moves the lobby's camera: `near` is 1 for a close-up in the wardrobe, and 0 for the lobby, where the hero stands a
 * little lower.
 */
function moveCamera(pose: Pose, near: number, viewHeight: number): void {
  pose.zoom += (wardrobeZoom - pose.zoom) * near
  pose.cameraY += ((viewHeight * 0.1) / wardrobeZoom - pose.cameraY) * near
  pose.cameraY += viewHeight * 0.07 * (1 - near)
}

function resetLobby({ home, dock, rightControls }: GameElements): void {
  for (const { current } of [home, dock, rightControls]) {
    if (!current) continue
    Object.assign(current.style, { opacity: '1', pointerEvents: '', transform: '', display: '' })
    current.inert = false
    delete current.dataset.arriving
  }
}

/** Fades the lobby's controls in. They can be pressed once `weight` is 1. */
function fadeInLobby({ home, dock, rightControls }: GameElements, weight: number): void {
  const opacity = String(weight)
  const isArriving = weight < 1
  for (const { current } of [home, dock]) {
    if (!current) continue
    Object.assign(current.style, { opacity, pointerEvents: isArriving ? 'none' : '' })
    current.toggleAttribute('data-arriving', isArriving)
  }
  const controls = rightControls.current
  if (!controls) return
  controls.style.opacity = opacity
  controls.inert = isArriving
}

function fadeOutLobby({ home, dock }: GameElements, progress: number): void {
  fade(home.current, 1 - 2.5 * progress, `translateY(${48 * progress}px) scale(${1 - 0.08 * progress})`)
  fade(dock.current, 1 - 3 * progress, `translateY(${70 * progress}px)`)
}

function fade(element: HTMLElement | null, opacity: number, transform: string): void {
  if (!element || element.style.display === 'none') return
  // Hides the element once it is fully transparent, so that it delays neither the flight nor the climb's first frame.
  const display = opacity > 0 ? '' : 'none'
  Object.assign(element.style, { opacity: String(Math.max(0, opacity)), transform, display })
}

/** Returns a function that moves the wordmark from the middle of the game area to the upper left corner. */
function createBrandPlacer({ brand }: GameElements) {
  let offset: { x: number; y: number; scale: number } | null = null
  return ({ dock, logo }: { dock: number; logo: number }) => {
    const element = brand.current
    const field = element?.offsetParent
    if (!element || !field) return
    offset ??= offsetFromCentre(field, element)
    const left = 1 - dock
    element.style.transform = `translate(${offset.x * left}px, ${offset.y * left}px) scale(${1 + (offset.scale - 1) * left})`
    element.style.opacity = String(logo)
    element.dataset.docked = String(dock === 1)
  }
}

function offsetFromCentre(field: Element, { offsetWidth, offsetHeight }: HTMLElement) {
  return {
    x: (field.clientWidth - offsetWidth) / 2 - 8,
    y: field.clientHeight * 0.4 - offsetHeight / 2 - 8,
    scale: Math.min(2.8, Math.max(1, (field.clientWidth - 48) / Math.max(1, offsetWidth))),
  }
}
