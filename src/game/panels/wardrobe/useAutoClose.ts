import { useCallback, useEffect, useState } from 'react'

/**
 * The state of a pop-up that closes by itself after `ms` milliseconds: whether it is open, and a function that opens
 * or closes it.
 */
export function useAutoClose(ms: number): [isOpen: boolean, toggle: () => void] {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(() => setIsOpen(false), ms)
    return () => clearTimeout(timer)
  }, [isOpen, ms])
  return [isOpen, useCallback(() => setIsOpen((before) => !before), [])]
}
