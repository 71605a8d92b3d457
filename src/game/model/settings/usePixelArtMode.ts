import { useSyncExternalStore } from 'react'
import { settingsEvents } from '#game/model/announce.ts'
import { onWindow } from '#shell/onWindow.ts'
import { type FxMode, fxEvent, getFxMode, isPixelFx } from './graphics.ts'

/** Returns whether the game is drawn as pixel art. Re-renders when the graphic style changes. */
export function usePixelArtMode(): boolean {
  return useSyncExternalStore(subscribe, isPixelArt, () => false)
}

/** Returns the graphic style. Re-renders when it changes. */
export function useFxMode(): FxMode {
  return useSyncExternalStore(subscribe, getFxMode, () => 'off')
}

function isPixelArt(): boolean {
  return isPixelFx(getFxMode())
}

function subscribe(listener: () => void): () => void {
  return onWindow([fxEvent, ...settingsEvents], listener)
}
