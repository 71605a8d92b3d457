import { useLayoutEffect, useRef } from 'react'
import { renderWhenSeen } from '#game/world/hero/runAvatar.ts'
import { paintBadge } from './paintBadge.ts'

interface BadgeCanvasProps {
  /** The number of the achievement's picture. */
  art: number
  pixel: boolean
  /** Earned. A locked badge is grey. */
  unlocked: boolean
  /** In CSS pixels. */
  size?: number
}

/** The badge of an achievement. */
export function BadgeCanvas({ art, pixel, unlocked, size = 58 }: BadgeCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current!
    return renderWhenSeen(element, () => {
      const context = element.getContext('2d')
      if (context) paintBadge(context, art, pixel, unlocked)
    })
  }, [art, pixel, unlocked])
  return (
    // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas takes no focus
    <canvas
      ref={canvas}
      width={128}
      height={128}
      aria-hidden="true"
      style={{ width: size, height: size, imageRendering: pixel ? 'pixelated' : 'auto' }}
    />
  )
}
