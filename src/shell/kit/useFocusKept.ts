import { useEffect, useRef } from 'react'

/**
 * Keeps the focus in a panel whose controls give way to others with each new `stage`. It goes to the control marked
 * `data-next-focus`, else to the panel itself, so that a key still held down presses nothing. Takes the panel's ref.
 */
export function useFocusKept(stage: unknown) {
  const panel = useRef<HTMLDivElement>(null)
  const lastStage = useRef(stage)
  useEffect(() => {
    if (Object.is(lastStage.current, stage)) return
    lastStage.current = stage
    if (document.activeElement !== document.body && document.activeElement !== panel.current) return
    const next = panel.current?.querySelector<HTMLElement>('[data-next-focus]') ?? panel.current
    next?.focus({ preventScroll: true })
  }, [stage])
  return panel
}
