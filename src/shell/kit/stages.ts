import { useEffect, useRef } from 'react'

/** Calls `react` whenever `stage` changes, but not for its initial value. */
export function useStageChange(stage: unknown, react: () => void): void {
  const lastStage = useRef(stage)
  useEffect(() => {
    if (Object.is(lastStage.current, stage)) return
    lastStage.current = stage
    react()
  })
}

/**
 * Keeps the focus in a panel whose controls are replaced at each new `stage`. Moves the focus to the control marked
 * `data-next-focus`, or else to the panel itself, so that a key still held down doesn't press a new button. Returns the
 * panel's ref.
 */
export function usePanelFocus(stage: unknown) {
  const panel = useRef<HTMLDivElement>(null)
  useStageChange(stage, () => {
    const { activeElement, body } = document
    // A disabled button counts as unfocused: it is about to lose the focus, or keeps the focus but ignores keys.
    const isFree = activeElement === body || activeElement?.matches(':disabled')
    if (!isFree && activeElement !== panel.current) return
    const next = panel.current?.querySelector<HTMLElement>('[data-next-focus]') ?? panel.current
    next?.focus({ preventScroll: true })
  })
  return panel
}
