import { useCallback, useEffect, useState } from 'react'

/** Something that opens and closes with each call, and closes by itself when it was left alone for so long. */
export function useSelfClosing(ms: number): [isOpen: boolean, toggle: () => void] {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(() => setIsOpen(false), ms)
    return () => clearTimeout(timer)
  }, [isOpen, ms])
  return [isOpen, useCallback(() => setIsOpen((before) => !before), [])]
}
