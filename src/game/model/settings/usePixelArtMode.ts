import { useSyncExternalStore } from 'react'
import { type FxMode, fxEvent, getFxMode, isPixelFx } from './graphics.ts'

/** Whether the game is drawn as pixel art. Whoever uses it draws again when the style changes. */
export function usePixelArtMode(): boolean {
  return useSyncExternalStore(subscribe, isPixelArt, () => false)
}

/** How the game is drawn. Whoever uses it draws again when the style changes. */
export function useFxMode(): FxMode {
  return useSyncExternalStore(subscribe, getFxMode, () => 'off')
}

function isPixelArt(): boolean {
  return isPixelFx(getFxMode())
}

const events = [fxEvent, 'zorbo-prefs-restored', 'storage'] as const

function subscribe(listener: () => void): () => void {
  for (const event of events) window.addEventListener(event, listener)
  return () => {
    for (const event of events) window.removeEventListener(event, listener)
  }
}
