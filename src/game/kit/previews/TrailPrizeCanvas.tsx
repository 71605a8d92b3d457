import { useLayoutEffect, useRef } from 'react'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { setTrailShown } from '#game/world/hero/heroPose.ts'
import { sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { animateTrail, trailBackground } from './animateTrail.ts'

/** The side length of the drawing, in its own units. */
const units = 80
/** How far above the hero's feet the trail begins. */
const trailStartHeight = 10
/** Small enough for the hero's ears to stay in the picture at the top of a jump. */
const heroScale = 0.72

/** The hero bouncing left and right, leaving a trail. */
export function TrailPrizeCanvas({ id, size }: { id: string; size: number }) {
  const pixel = usePixelArtMode()
  const canvas = useRef<HTMLCanvasElement>(null)

  useLayoutEffect(() => {
    const element = canvas.current!
    const side = sharpCanvasSize(size)
    element.width = element.height = side
    const draw = pixel ? drawHeroPixel : drawHeroVector
    return animateTrail(element, {
      trail: id,
      pixel,
      scale: side / units,
      placeAt: (seconds) => ({
        x: 45 + 22 * Math.sin(1.8 * seconds),
        y: 70 - trailStartHeight - 26 * Math.abs(Math.sin(2.6 * seconds)),
      }),
      paintRunner: (ctx, { x, y }, seconds) => {
        const speed = Math.cos(2.6 * seconds) > 0 ? -400 : 300
        ctx.translate(x, y + trailStartHeight)
        ctx.scale(heroScale, heroScale)
        setTrailShown(true)
        try {
          draw(ctx, 0, 0, speed, 0, seconds, false, false, null)
        } finally {
          setTrailShown(false)
        }
      },
    })
  }, [id, size, pixel])

  return <PictureCanvas ref={canvas} size={size} pixel={pixel} className={trailBackground} />
}
