/**
 * Returns the game's section. Dialogs are rendered inside it, so that they are visible in full screen and get the
 * screen effects.
 */
export function gameSection(from?: Element | null): HTMLElement {
  return (
    from?.closest<HTMLElement>('.zorbo-game') ??
    document.querySelector<HTMLElement>('.zorbo-game') ??
    document.body
  )
}
