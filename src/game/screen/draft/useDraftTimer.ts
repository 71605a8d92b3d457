import { useEffect, useRef, useState } from 'react'

/**
 * Returns the seconds that are left to pick a card, or 0 if there is no limit. Calls `onEnd` once when they run out.
 * Rerolls don't extend the time.
 */
export function useDraftTimer(limitSeconds: number, onEnd: () => void): number {
  const [left, setLeft] = useState(limitSeconds)
  const end = useRef(onEnd)
  useEffect(() => {
    end.current = onEnd
  })
  useEffect(() => {
    setLeft(limitSeconds)
    if (limitSeconds <= 0) return
    const deadline = Date.now() + limitSeconds * 1000
    const timer = setInterval(() => {
      const seconds = Math.max(0, Math.ceil((deadline - Date.now()) / 1000))
      setLeft(seconds)
      if (seconds > 0) return
      clearInterval(timer)
      end.current()
    }, 250)
    return () => clearInterval(timer)
  }, [limitSeconds])
  return left
}
