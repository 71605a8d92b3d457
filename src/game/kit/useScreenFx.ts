import { useEffect, useState } from 'react'
import { settingsEvents } from '#game/model/announce.ts'
import { fxEvent, screenFxEvent } from '#game/model/settings/graphics.ts'
import { onWindow } from '#shell/onWindow.ts'

/** The screen effects that the game currently shows. */
export interface ScreenFx {
  filter?: string
  /** The strength of the CRT effect's scan lines, from 0 to 1. */
  crt?: number
  /** The prism effect's coloured stripes, as CSS values. */
  lcd?: { op: string; img: string; size: string }
}

export function useScreenFx(): ScreenFx {
  const [effects, setEffects] = useState<ScreenFx>({})
  useEffect(() => {
    let frame = 0
    const read = () => setEffects(readScreenFx())
    // Reads the effects in the next frame: when an event arrives, the elements they are read from haven't been updated
    // yet.
    const readSoon = () => {
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(read)
    }
    read()
    const stopListening = onWindow([fxEvent, screenFxEvent, ...settingsEvents], readSoon)
    return () => {
      cancelAnimationFrame(frame)
      stopListening()
    }
  }, [])
  return effects
}

function readScreenFx(): ScreenFx {
  const section = document.querySelector<HTMLElement>('.zorbo-game')
  if (!section) return {}
  const colour = section.dataset.screenColor === 'cinza' ? { filter: 'grayscale(1)' } : {}
  const oldScreen = section.querySelector('.crt-screen')
  if (oldScreen) return { ...colour, crt: Number(getComputedStyle(oldScreen).opacity) || 1 }
  const display = section.querySelector('.prisma-screen')
  if (!display) return colour
  const { opacity, backgroundImage, backgroundSize } = getComputedStyle(display)
  return { ...colour, lcd: { op: opacity, img: backgroundImage, size: backgroundSize } }
}
