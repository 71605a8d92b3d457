import { useLayoutEffect, useRef } from 'react'
import { renderWhenVisible } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { paintBadge } from './paintBadge.ts'

interface BadgeCanvasProps {
  /** The number of the achievement's picture. */
  art: number
  pixel: boolean
  /** Whether the badge was earned. Locked badges are grey. */
  unlocked: boolean
  /** In CSS pixels. */
  size?: number
}

/** Paints an achievement's badge once it comes into view. */
export function BadgeCanvas({ art, pixel, unlocked, size = 58 }: BadgeCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current!
    return renderWhenVisible(element, () => {
      const context = element.getContext('2d')
      if (context) paintBadge(context, art, pixel, unlocked)
    })
  }, [art, pixel, unlocked])
  return <PictureCanvas ref={canvas} size={size} side={128} pixel={pixel} />
}
