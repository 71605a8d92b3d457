import { useCallback, useEffect, useState } from 'react'

/** Keeps something open until it is toggled again, or until `ms` have passed. */
export function useSelfClosing(ms: number): [isOpen: boolean, toggle: () => void] {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(() => setIsOpen(false), ms)
    return () => clearTimeout(timer)
  }, [isOpen, ms])
  return [isOpen, useCallback(() => setIsOpen((before) => !before), [])]
}
