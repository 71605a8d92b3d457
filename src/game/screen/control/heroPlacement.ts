import type { PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'
import type { GameElements } from './gameElements.ts'
import { easeTowards } from './lobbyPose.ts'

/**
 * How the lobby's camera makes room for the controls: the hero's scale (1 by default), and the camera's vertical shift
 * in world units.
 */
interface HeroPlacement {
  size: number
  cameraY: number
}

type World = Pick<WorldSim, 'zorboScreen' | 'pixel'>

/** Returns the hero's height with his ears or headwear, in world units. */
export function heroHeight({ pixel }: Pick<World, 'pixel'>): number {
  return pixel ? 65 : 52
}

/** How often to check which of the lobby's controls would cover the hero. They rarely change. */
const checkIntervalMs = 200

/** The hero's width in world units. */
const heroWidth = 44
/** Space between the hero and the controls above and below him, in CSS pixels. */
const margin = 4
/** The hero never gets smaller than this, so that players still recognise him. */
const minSize = 0.45

const lobbyControls =
  '.zorbo-controls :is(.zorbo-key, .zorbo-pills > *), .zorbo-home :is(.zorbo-chip, .zorbo-share, .zorbo-modes, .zorbo-play-btn), .zorbo-dock, .zorbo-global-notice'

/** Keeps the lobby's hero where no control covers him. He glides there when the controls change. */
export function createHeroPlacer(world: World, elements: GameElements) {
  let checkedAt = Number.NEGATIVE_INFINITY
  let wanted: HeroPlacement = { size: 1, cameraY: 0 }
  let { size, cameraY } = wanted
  return {
    update(defaultPose: PresentationPose, now: number, isNewLayout: boolean, isStill: boolean): void {
      if (!isNewLayout && now - checkedAt < checkIntervalMs) return
      checkedAt = now
      wanted = findPlacement(world, defaultPose, elements)
      if (isNewLayout || isStill) ({ size, cameraY } = wanted)
    },
    step(passedMs: number): HeroPlacement & { isMoving: boolean } {
      size = easeTowards(wanted.size, size, passedMs)
      cameraY = easeTowards(wanted.cameraY, cameraY, passedMs)
      return { size, cameraY, isMoving: size !== wanted.size || cameraY !== wanted.cameraY }
    },
  }
}

/** Finds the largest vertical gap between the controls above and below the hero, and fits him into it. */
function findPlacement(
  world: World,
  defaultPose: PresentationPose,
  { section, canvas }: GameElements,
): HeroPlacement {
  const picture = canvas.current
  if (!picture || !section.current) return { size: 1, cameraY: 0 }
  const box = picture.getBoundingClientRect()
  const perPixel = picture.height / box.height
  const placeOf = (pose: PresentationPose) =>
    world.zorboScreen(picture.width, picture.height, { ...pose, hop: 0 })
  const defaultPlace = placeOf(defaultPose)
  const centre = box.left + defaultPlace.x / perPixel
  const halfWidth = (heroWidth * defaultPlace.s) / perPixel / 2

  const gap = { top: box.top, bottom: box.top }
  let free = box.top
  const controls = findControlBoxes(section.current, centre - halfWidth, centre + halfWidth)
  for (const { top, bottom } of [...controls, { top: box.bottom, bottom: box.bottom }]) {
    if (top - free > gap.bottom - gap.top) Object.assign(gap, { top: free, bottom: top })
    free = Math.max(free, bottom)
  }
  const ceiling = (gap.top + margin - box.top) * perPixel
  const floor = (gap.bottom - margin - box.top) * perPixel
  const height = heroHeight(world) * defaultPlace.s
  const size = Math.max(minSize, Math.min(1, (floor - ceiling) / height))
  const feet = Math.min(floor, Math.max(defaultPlace.y, ceiling + height * size))
  const smaller = placeOf({ ...defaultPose, zoom: (defaultPose.zoom ?? 1) * size })
  return { size, cameraY: (feet - smaller.y) / smaller.s }
}

/** Returns the boxes of all controls that overlap the range from `left` to `right`, sorted from top to bottom. */
function findControlBoxes(section: HTMLElement, left: number, right: number): DOMRect[] {
  return [...section.querySelectorAll(lobbyControls)]
    .map((element) => element.getBoundingClientRect())
    .filter((box) => box.width > 0 && box.left < right && box.right > left)
    .sort((a, b) => a.top - b.top)
}
