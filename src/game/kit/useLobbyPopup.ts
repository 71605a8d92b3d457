import { useEffect } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'

/**
 * Returns whether a pop-up of the lobby should appear: only if it is `visible` and has news. Also reports this to
 * `onActiveChange`, and plays a sound when the pop-up appears.
 */
export function useLobbyPopup(
  visible: boolean,
  hasNews: boolean,
  onActiveChange?: (isActive: boolean) => void,
): boolean {
  const state = visible && (hasNews ? 'active' : 'idle')
  const isActive = state === 'active'
  useEffect(() => {
    if (isActive) audioEngine.sfx('reward')
  }, [isActive])
  useEffect(() => {
    onActiveChange?.(state === 'active')
  }, [state, onActiveChange])
  return isActive
}
