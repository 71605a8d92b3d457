import { useLayoutEffect, useRef } from 'react'
import { areSetsLoaded } from '#game/art/sets/loadedSets.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { useFxMode } from '#game/model/settings/usePixelArtMode.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import type { ZorboAvatarProps } from '#game/world/ZorboAvatar.tsx'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { runAvatar } from './runAvatar.ts'

/** Shows the hero in any look, drawn as in the game. */
export function AvatarCanvas({
  size = 40,
  skin = null,
  fur,
  accessory = null,
  trail = null,
  relics,
  style,
  framed = false,
  still = false,
  lazy = false,
}: ZorboAvatarProps) {
  const fxMode = useFxMode()
  const pixel = style === undefined ? isPixelFx(fxMode) : style === 'pixel' || style === 'crt'
  const canvas = useRef<HTMLCanvasElement>(null)
  const relicIds = relics?.join() ?? ''

  useLayoutEffect(() => {
    const isStill = (still && !relicIds) || matchMedia('(prefers-reduced-motion: reduce)').matches
    const look = {
      size,
      pixel,
      skin,
      fur,
      accessory,
      trail,
      relics: relicIds ? relicIds.split(',') : [],
      framed,
    }
    const run = () => runAvatar(canvas.current!, look, { still: isStill, lazy })
    return areSetsLoaded() || ![skin, accessory, trail].some(isOfSet) ? run() : runOnceSetsLoaded(run)
  }, [size, pixel, skin, fur, accessory, trail, relicIds, framed, still, lazy])

  return (
    // A canvas can't change its context's settings, so switching the style creates a new canvas.
    <PictureCanvas key={String(pixel)} ref={canvas} size={size} pixel={pixel} />
  )
}

function isOfSet(id: string | null): boolean {
  return /^(trail_)?[zh]r?_/.test(id ?? '')
}

/**
 * Starts the avatar with `run` once the artwork of the item sets has loaded or failed to load. Returns a function that
 * stops the avatar, or prevents it from starting.
 */
function runOnceSetsLoaded(run: () => () => void): () => void {
  let isStopped = false
  let stop = () => {}
  whenNoTestRuns()
    .then(() => import('#game/art/sets/allSets.ts'))
    .catch(() => {})
    .then(() => {
      if (!isStopped) stop = run()
    })
  return () => {
    isStopped = true
    stop()
  }
}
