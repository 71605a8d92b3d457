import { useEffect, useRef } from 'react'

/** Calls `react` after each change of a stage, but not for the one that a page begins or comes back with. */
export function useStageChange(stage: unknown, react: () => void): void {
  const lastStage = useRef(stage)
  useEffect(() => {
    if (Object.is(lastStage.current, stage)) return
    lastStage.current = stage
    react()
  })
}

/**
 * Keeps the focus in a panel whose controls give way to others with each new `stage`. It goes to the control marked
 * `data-next-focus`, else to the panel itself, so that a key still held down presses nothing. Takes the panel's ref.
 */
export function usePanelFocus(stage: unknown) {
  const panel = useRef<HTMLDivElement>(null)
  useStageChange(stage, () => {
    const { activeElement, body } = document
    // A button that has just been disabled loses the focus in a moment, or keeps it in vain.
    const isFree = activeElement === body || activeElement?.matches(':disabled')
    if (!isFree && activeElement !== panel.current) return
    const next = panel.current?.querySelector<HTMLElement>('[data-next-focus]') ?? panel.current
    next?.focus({ preventScroll: true })
  })
  return panel
}
