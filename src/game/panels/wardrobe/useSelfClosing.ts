import { useCallback, useEffect, useState } from 'react'

/** The open state of something that closes after `ms` milliseconds, or when it is toggled again. */
export function useSelfClosing(ms: number): [isOpen: boolean, toggle: () => void] {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(() => setIsOpen(false), ms)
    return () => clearTimeout(timer)
  }, [isOpen, ms])
  return [isOpen, useCallback(() => setIsOpen((before) => !before), [])]
}
