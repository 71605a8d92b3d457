import { useEffect } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'

/**
 * A pop-up of the lobby that may show itself answers whether it has something to show. When it has, it is heard.
 */
export function usePopupReport(
  visible: boolean,
  hasNews: boolean,
  onActiveChange?: (isActive: boolean) => void,
): boolean {
  const answer = visible && (hasNews ? 'active' : 'idle')
  const isActive = answer === 'active'
  useEffect(() => {
    if (isActive) audioEngine.sfx('reward')
  }, [isActive])
  useEffect(() => {
    onActiveChange?.(answer === 'active')
  }, [answer, onActiveChange])
  return isActive
}
