import { setFacingAngle } from '#game/model/sets/facing.ts'
import { drawHeroPixel, drawHeroVector } from './hero.ts'

const steps = 32

/**
 * Draws the hero from all sides, in what he wears now, while the page has nothing else to do: his first spin then
 * finds every picture made. `scale` is the game's, in canvas pixels a unit. Answers how to stop.
 */
export function prepareSpins(scale: number, pixel: boolean, accessory: string | null): () => void {
  const ctx = document.createElement('canvas').getContext('2d')
  let step = 1
  let timer = ctx ? setTimeout(drawNext) : undefined
  return () => clearTimeout(timer)

  function drawNext() {
    ctx!.setTransform(scale, 0, 0, scale, 0, 0)
    setFacingAngle((step * 2 * Math.PI) / steps)
    try {
      const draw = pixel ? drawHeroPixel : drawHeroVector
      draw(ctx!, 0, 0, 0, 0, 0, false, false, accessory)
    } finally {
      setFacingAngle(0)
    }
    step++
    // Slower than the frames, so that each of them waits for one drawing at most.
    if (step < steps) timer = setTimeout(drawNext, 20)
  }
}
