import { audioEngine } from '#game/audio/audioEngine.ts'
import type { SfxName } from '#game/audio/effectRecipes.ts'
import { lastPointerDown } from '#shell/kit/lastPointerDown.ts'
import './celebrate.css'
import { gameSection } from './gameSection.ts'

const rays = 8
const burstMs = 900
/** Older presses can't have caused the celebration, so their position isn't used. */
const maxPressAgeMs = 1500

/** Plays a sound, and shows a short burst of rays where the player pressed. */
export function celebrate(kind: SfxName): void {
  audioEngine.sfx(kind)
  if (typeof document === 'undefined') return
  const burst = document.createElement('div')
  burst.className = 'zorbo-celebrate'
  burst.dataset.kind = kind
  burst.ariaHidden = 'true'
  for (let ray = 0; ray < rays; ray++) {
    const element = document.createElement('i')
    element.style.setProperty('--a', `${(ray * 360) / rays}deg`)
    burst.append(element)
  }
  const container = gameSection()
  if (lastPointerDown && performance.now() - lastPointerDown.t < maxPressAgeMs) {
    const { left, top } = container.getBoundingClientRect()
    burst.style.left = `${lastPointerDown.x - left}px`
    burst.style.top = `${lastPointerDown.y - top}px`
  }
  container.append(burst)
  setTimeout(() => burst.remove(), burstMs)
}
